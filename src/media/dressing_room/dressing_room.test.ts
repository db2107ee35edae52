/*
 * Checks how the moods, wishes and promises of players develop, from a single week up to the close
 * of a season. The first tests build a bare PeopleState with room, starter and promise and hand it
 * to the weekly update, the season's end or a talk's reply. These change the state in place, so
 * the outcome is read from the very object that was passed in. Later tests take a whole career and
 * go through talks, contracts and transfer offers, which must reach the same minds and words.
 * Where weeks follow one another, each call goes on from what the last one left.
 */
import { expect, test } from "vitest";
import { getLeagueRounds } from "../../career/pyramid/league_format.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { withLanguage } from "../../i18n/language.ts";
import { deriveAttributes } from "../../model/derive_attributes.ts";
import { renewContractAtAsking } from "../../transfers/player_contracts.ts";
import { answerTransferOffer } from "../../transfers/sales.ts";
import { renewTransfersState } from "../../transfers/state.ts";
import { getTransferWindows } from "../../transfers/windows.ts";
import { playerMarketValue } from "../../world_data/people/values.ts";
import { addNewsItem } from "../news/items.ts";
import type { PeopleState, PlayerPromise } from "../records.ts";
import { settlePromisesAtSeasonEnd } from "./exits.ts";
import { type PlayerWeek, updatePeopleWeek } from "./moods.ts";
import { openTalk, type TalkOpening } from "./openings.ts";
import { ensurePeople } from "./people.ts";
import { updatePlayerTalksWeekly } from "./people_week.ts";
import { computeTalkReply, promisedGames, type TalkContext } from "./replies.ts";
import { getPlayerSquadStatus, shownSquadStatus } from "./talk_view.ts";
import { answerPlayerTalk, getPlayerTalkTopic } from "./talks.ts";

/**
 * Week keys are the season times 100 plus the round, so this is round 10 of season 2026, and key +
 * 100 is the same round a year later.
 */
const key = 202610;

/**
 * The defaults give no cause for a wish: he plays, his wage is fair and his contract runs on.
 * Whatever a test sees comes from the fields that it overrides.
 */
const starter = (id: number, more: Partial<PlayerWeek> = {}): PlayerWeek => ({
  id,
  name: `Oyuncu ${id}`,
  role: "ilk11",
  prof: 10,
  form: 6.5,
  age: 25,
  isBorrowed: false,
  fit: true,
  mins: 90,
  left: 3,
  wage: 1,
  ...more,
});

/**
 * The weekly update pulls trust towards 60, so from here it doesn't drift, and a change must come
 * from a settled promise. The next promise to be given gets id 9.
 */
const room = (minds: PeopleState["minds"] = {}, words: PlayerPromise[] = []): PeopleState => ({
  trust: 60,
  minds,
  words,
  nextId: 9,
});

/**
 * Due five rounds after key, hence not overdue unless a test says so. The counters games and
 * played are left out and count as 0.
 */
const promise = (more: Partial<PlayerPromise> = {}): PlayerPromise => ({
  id: 1,
  player: 1,
  name: "Oyuncu 1",
  kind: "minutes",
  at: 202605,
  due: 202615,
  state: "open",
  need: 3,
  of: 6,
  ...more,
});

test("a week on the bench hurts, a game heals, and whoever is hurt waits as he was", () => {
  const benched = { happy: 0, apps: [0, 0, 0] };
  // The three copies share one apps array. That does no harm, as the update puts a new array into
  // the mind instead of changing the old one, which also keeps benched fit for the comparison
  // below.
  const state = room({ 1: { ...benched }, 2: { ...benched }, 3: { ...benched } });
  const players = [starter(1, { mins: 0 }), starter(2, { mins: 0, prof: 20 }), starter(3, { fit: false })];
  updatePeopleWeek(state, { key, result: 0, players });
  const [usual, professional, injured] = [1, 2, 3].map((id) => state.minds[id]!);
  // Four games without a minute give the full loss of 0.05, and the weekly fading leaves 0.05 *
  // 0.98 = 0.049. With prof 20 the sensitivity is 1 - 10 * 0.04 = 0.6, so he loses 0.03 * 0.98,
  // about 0.029.
  expect(usual!.happy).toBe(-0.049);
  expect(professional!.happy).toBe(-0.029);
  expect(injured).toEqual(benched);

  const happier = updatePeopleWeek(room({ 1: { happy: 0, apps: [1, 1, 1] } }), {
    key,
    result: 1,
    players: [starter(1)],
  });
  // The win alone would bring 0.012 of happiness, of which 0.03 is lost in rounding to
  // thousandths. A morale above zero therefore shows that his starts count as well.
  expect(happier.morale.get(1)).toBeGreaterThan(0);
});

test("the most pressing wish comes first, one a week, and patience ends after three", () => {
  const wishes = room({
    1: { happy: -0.7, apps: [] },
    2: { happy: -0.7, apps: [] },
    3: { happy: -0.4, apps: [0, 0, 0, 0, 0] },
  });
  // Urgency plus rank of role decides the order: 30 + 4 for the second player, 30 + 3 for the
  // first, 20 + 3 for the third and 10 + 3 for the fourth, who is underpaid at 0.5.
  const players = [starter(1), starter(2, { role: "yildiz" }), starter(3), starter(4, { wage: 0.5 })];
  // No result is passed, so no appearances are added. With one, the default 90 minutes would give
  // the third player his place, and he would no longer ask for games.
  const asked = [0, 1, 2, 3].map((week) => updatePeopleWeek(wishes, { key: key + week, players }));
  expect(asked.map(({ ask }) => ask)).toEqual([
    { id: 2, kind: "leave" },
    { id: 1, kind: "leave" },
    { id: 3, kind: "minutes" },
    { id: 4, kind: "contract" },
  ]);
  // The wish of week 0 is three weeks old in week 3, which is when patience ends. It is dropped
  // before the new wish is picked, and the cooling-off runs from that week: key + 3 + 6.
  expect(asked[3]).toMatchObject({ ignored: [2], out: [2] });
  expect(wishes.minds[2]).toMatchObject({ out: true, cool: key + 9 });
});

test("who has just won his place doesn't ask for games any more", () => {
  const wishWith = (apps: number[], mins: number) => {
    // At prof 10 a man has had enough below -0.2. Another week on the bench takes -0.5 to -0.539,
    // still above the -0.6 below which he would ask to leave instead.
    const state = room({ 1: { happy: -0.5, apps } });
    return updatePeopleWeek(state, { key, result: 0, players: [starter(1, { mins })] }).ask?.kind;
  };
  expect(wishWith([0, 0, 0, 0, 0], 0)).toBe("minutes");
  expect(wishWith([1, 0, 0, 0, 0], 90)).toBeUndefined();
});

test("nobody asks for a talk after the season's last game", () => {
  const lettersAfter = (weeksLeft: number) => {
    const career = madeCareer();
    const last = getLeagueRounds(career);
    career.people!.minds[getOwnSquad(career)[3]!.id] = { happy: -0.9, apps: [] };
    // The round handed to the update is the one just played, and career.round already stands one
    // further. With 0 weeks left that is one past the last matchday.
    career.round = last + 1 - weeksLeft;
    updatePlayerTalksWeekly(career, last - weeksLeft, [], new Set());
    return career.inbox.filter(({ meet }) => meet !== undefined).length;
  };
  expect([1, 0].map(lettersAfter)).toEqual([1, 0]);
});

test("a player's letter is true of the games that he gets and of his contract", () => {
  const lettersOf = (apps: number[], happy: number, left = 3, wage = 0.001): string =>
    withLanguage("en", () =>
      Array.from({ length: 12 }, (_, letters) => {
        // Each of the twelve letters gets a fresh career that differs only in its count of
        // letters. The texts are joined, so toMatch needs the phrase in at least one of them,
        // while not.toMatch forbids it in all.
        const career = madeCareer();
        const { id } = getOwnSquad(career)[3]!;
        career.people = { ...room({ [id]: { happy, apps } }), letters };
        career.contracts[id] = {
          ...career.contracts[id]!,
          pledge: "yildiz",
          until: career.season + left,
          wage,
        };
        career.status[id]!.form = [8];
        updatePlayerTalksWeekly(career, 11, [], new Set([id]), 0);
        return career.inbox.find(({ meet }) => meet === id)!.body[0];
      }).join(" "),
    );
  const neverPlays = /just not playing|clean as I got it|tracksuit stays on/;
  expect(lettersOf([0, 0, 0, 0, 0], -0.5)).toMatch(neverPlays);
  // He has started once and come on once in these five games, so a letter that says he never plays
  // would be untrue.
  expect(lettersOf([1, 0, 0.5, 0, 0], -0.5)).not.toMatch(neverPlays);
  const endsSoon = /contract doesn't seem to|how long my contract/;
  // One season left and good form are the reason here. The high wage rules out the other one, so
  // no letter may speak of what others earn; the next case turns this round, with three seasons
  // left and a tiny wage.
  expect(lettersOf([1, 1, 1], 0, 1, 9)).toMatch(endsSoon);
  expect(lettersOf([1, 1, 1], 0, 1, 9)).not.toContain("others in this league earn");
  expect(lettersOf([1, 1, 1], 0)).not.toMatch(endsSoon);
});

test("a player on loan with us wants to play, never a contract from us, nor to leave us", () => {
  const guest = { isBorrowed: true, wage: 0.3 };
  const state = room({ 1: { happy: -0.9, apps: [] }, 2: { happy: 0, apps: [] } });
  const players = [starter(1, guest), starter(2, guest)];
  expect(updatePeopleWeek(state, { key, players }).ask).toBeUndefined();

  // Overdue with four games and no start, the promise counts as broken. That can make a player
  // want to leave, but for a borrowed one the weekly update takes it back and doesn't report him.
  const broken = room({ 1: { happy: -0.4, apps: [] } }, [promise({ due: key - 1, games: 4 })]);
  expect(updatePeopleWeek(broken, { key, players }).out).toEqual([]);
  expect(broken.minds[1]!.out).toBeUndefined();
  expect(broken.words[0]!.state).toBe("broken");
});

test("a man with a new contract asks for the next one a year later at the earliest", () => {
  const state = room({ 1: { happy: 0, apps: [], signed: key } });
  const players = [starter(1, { wage: 0.5 })];
  // The keys differ by 9 here and by 100 below. A new contract silences the wish while the
  // difference is under 100, although the wage of 0.5 would justify it both times.
  expect(updatePeopleWeek(state, { key: key + 9, players }).ask).toBeUndefined();
  expect(updatePeopleWeek(state, { key: key + 100, players }).ask).toEqual({ id: 1, kind: "contract" });
});

test("a promise is judged by the games that he could play", () => {
  // The week's game is counted before the verdict: 2 starts in 2 games become 3 in 3, which
  // fulfils the need at once. The 44 minutes count as a game but not as a start, so 2 of 5 becomes
  // 2 of 6 and the chance is gone. Who isn't fit has nothing added.
  const cases: [Partial<PlayerPromise>, Partial<PlayerWeek>, PlayerPromise["state"]][] = [
    [{ games: 2, played: 2 }, {}, "kept"],
    [{ games: 5, played: 2 }, { mins: 44 }, "broken"],
    [{ games: 5, played: 2 }, { fit: false }, "open"],
    [{ games: 1, played: 1, due: key - 1 }, { fit: false }, "lapsed"],
    [{ games: 4, played: 2, due: key - 1 }, { fit: false }, "kept"],
    [{ games: 4, played: 1, due: key - 1 }, { fit: false }, "broken"],
    [{ kind: "contract", due: key }, {}, "open"],
    [{ kind: "contract", due: key - 1 }, {}, "broken"],
    [{ kind: "leave", due: key - 1 }, {}, "lapsed"],
    [{ player: 7, due: key - 1 }, {}, "lapsed"],
  ];
  for (const [given, week, verdict] of cases) {
    const state = room({}, [promise(given)]);
    updatePeopleWeek(state, { key, result: 1, players: [starter(1, week)] });
    expect(state.words[0]!.state, JSON.stringify([given, week])).toBe(verdict);
    // Only kept and broken promises move trust. One that lapses, for instance because the player
    // is no longer in the squad, costs nothing.
    if (verdict === "lapsed" || verdict === "open") expect(state.trust).toBe(60);
  }
});

test("nobody is promised more games than the season still has", () => {
  const seasonEnd = 202634;
  // The parameter key hides the constant of that name. From 202632 up to and including 202634
  // there are three rounds, hence 2 of 3 instead of the usual 3 of 6.
  const promised = [202620, 202632, seasonEnd].map((key) => promisedGames("ilk11", { key, seasonEnd }));
  expect(promised).toEqual([
    { need: 3, of: 6 },
    { need: 2, of: 3 },
    { need: 1, of: 2 },
  ]);
});

test("the season's end counts the share of starts, and calms everybody", () => {
  const end = 202634;
  // Starts are measured against the promised share: 3 of 6 asks for half, so 2 in 4 is enough and
  // 2 in 5 isn't, while 2 of 6 is met by 1 in 3. Two games are too few to judge. A contract due on
  // the last matchday is already broken here, though the weekly check would still wait.
  const cases: [Partial<PlayerPromise>, PlayerPromise["state"]][] = [
    [{ games: 2, played: 0 }, "lapsed"],
    [{ games: 4, played: 2 }, "kept"],
    [{ games: 5, played: 2 }, "broken"],
    [{ games: 3, played: 1, need: 2 }, "kept"],
    [{ kind: "contract", due: end }, "broken"],
    [{ kind: "leave", due: 202704 }, "open"],
  ];
  for (const [given, verdict] of cases) {
    const state = room({}, [promise(given)]);
    settlePromisesAtSeasonEnd(state, end);
    expect(state.words[0]!.state, JSON.stringify(given)).toBe(verdict);
  }
  const state = room({
    1: { happy: -0.5, apps: [1], out: true, ask: { kind: "leave", at: end }, cool: end },
    2: { happy: -0.8, apps: [], out: true },
  });
  settlePromisesAtSeasonEnd(state, end);
  // Halving lifts the first to -0.25, above the -0.3 up to which the wish to leave survives. The
  // second only gets to -0.4 and still wants out.
  expect(state.minds).toEqual({ 1: { happy: -0.25, apps: [] }, 2: { happy: -0.4, apps: [], out: true } });
});

test("whether he believes a promise depends on the word that was kept before", () => {
  // The chance is passed in as rnd, so each reply can be repeated exactly.
  const talk: TalkContext = { key, seasonEnd: 202634, windowEnd: 202621, people: 0, rnd: 0.71 };
  const believed = computeTalkReply(room(), "minutes", "promise", starter(1), talk);
  expect(believed).toMatchObject({ believed: true, mood: "up", word: { need: 3, of: 6, due: key + 10 } });

  const burnt = room({}, [promise({ player: 5, state: "broken" }), promise({ id: 2 })]);
  burnt.trust = 50;
  const doubted = computeTalkReply(burnt, "minutes", "promise", starter(1, { role: "rotasyon" }), talk);
  expect(doubted).toMatchObject({ believed: false, say: "reply.promise.burnt", word: { id: 9, need: 2 } });
  // The new promise goes to the front. It replaces the open one of the same kind to the same
  // player, which lapses, so he never has two promises of games to be judged by.
  expect(burnt.words.map(({ state }) => state)).toEqual(["open", "broken", "lapsed"]);

  // he forgets no word that was given to himself
  const letDown = room({}, [promise({ player: 1, kind: "contract", state: "broken" })]);
  // The broken word was about a contract, yet it also comes up when he is promised games.
  for (const [topic, answer] of [
    ["minutes", "promise"],
    ["contract", "later"],
    ["contract", "talk"],
  ] as const) {
    const { say } = computeTalkReply(letDown, topic, answer, starter(1), { ...talk, rnd: 0 });
    expect(say).toBe("reply.believed.again");
  }

  // The expected cool is what keeps him quiet: the weekly update picks no wish of his before key +
  // 8.
  const leaving = room({ 1: { happy: -0.5, apps: [], out: true } });
  const stays = { ...talk, rnd: 0.58 };
  computeTalkReply(leaving, "leave", "stay", starter(1, { role: "yildiz" }), stays);
  // and doesn't change his mind again a week later
  expect(leaving.minds[1]).toEqual({ happy: -0.2, apps: [], met: key, cool: key + 8 });
});

/**
 * The wish dates from the round before the current one. The people returned are the career's own
 * object, not a copy, so a test can prepare and read the state through either.
 */
function careerWithWish(kind: "contract" | "leave" | "minutes") {
  const career = madeCareer();
  const player = getOwnSquad(career)[3]!;
  career.round = 5;
  career.people!.minds[player.id] = { happy: -0.4, apps: [], ask: { kind, at: 202604 } };
  return { career, player, id: player.id, people: career.people! };
}

test("nobody is told how he has played lately while he is injured", () => {
  const { career, id } = careerWithWish("contract");
  // Without the wish the talk is a mere chat, and only there is praise among the answers.
  delete career.people!.minds[id]!.ask;
  career.status[id]!.form = [7, 8];
  expect(getPlayerTalkTopic(career, id)!.answers).toContain("praise");
  career.status[id]!.inj = { name: "diz", weeks: 9 };
  expect(getPlayerTalkTopic(career, id)!.answers).toEqual(["how"]);
});

test("a talk answers the wish once, and a new contract keeps the word", () => {
  const { career, id, people } = careerWithWish("contract");
  expect(answerPlayerTalk(career, id, "praise")).toHaveProperty("refused");
  expect(answerPlayerTalk(career, id, "talk")).toMatchObject({ renew: true });
  expect(getPlayerTalkTopic(career, id)).toMatchObject({ topic: "chat", ok: false });
  expect(answerPlayerTalk(career, id, "how")).toHaveProperty("refused");
  // This wipes out what the talk did to his mood, so the -0.2 below can only be the floor that
  // signing sets. The promise lives in people.words and outlasts the new mind.
  people.minds[id] = { happy: -0.9, apps: [], out: true };
  renewContractAtAsking(career, id);
  expect(people.minds[id]).toMatchObject({ happy: -0.2, apps: [] });
  expect(people.minds[id]!.out).toBeUndefined();
  expect(people.words[0]).toMatchObject({ kind: "contract", state: "kept" });
  expect(people.trust).toBeCloseTo(64.8);
});

test("nobody is offered on loan who has been promised games", () => {
  const { career, id } = careerWithWish("minutes");
  career.transfers.loanList = [id];
  expect(answerPlayerTalk(career, id, "promise")).toHaveProperty("word");
  expect(career.transfers.loanList).toEqual([]);
});

test("sold at his wish, a promise to let him go is kept and all others lapse; a fair bid refused breaks it", () => {
  for (const accept of [true, false]) {
    const { career, player, id, people } = careerWithWish("leave");
    const minutes = promise({ id: 0, player: id, due: 202634 });
    people.words = [minutes];
    answerPlayerTalk(career, id, "fair");
    // A bid counts as fair from 0.85 of the market value. The full value is thus enough for its
    // refusal to break the promise.
    const fee = playerMarketValue(player, career.season);
    career.transfers.offers = [{ id: 1, player: id, club: "galatasaray", fee, round: 5 }];
    expect(answerTransferOffer(career, 1, accept)).toBeUndefined();
    expect(people.words[0]!.state).toBe(accept ? "kept" : "broken");
    expect(minutes.state).toBe(accept ? "lapsed" : "open");
    expect(people.trust).toBeCloseTo(accept ? 65.6 : 46);
    expect(people.minds[id]?.out).toBe(accept ? undefined : true);
  }
});

test("whoever may go stays on the market's list over the summer, and asks for nothing else meanwhile", () => {
  const { career, id, people } = careerWithWish("leave");
  answerPlayerTalk(career, id, "fair");
  const [lent] = getOwnSquad(career).filter((player) => player.id !== id);
  const sold = career.world.clubs["galatasaray"]!.players[0]!;
  career.transfers.listed!.push(sold.id);
  // The player of the other club stands on both lists, and the renewal must strike him from both
  // while ours stay.
  career.transfers.loanList = [lent!.id, sold.id];
  renewTransfersState(career);
  expect(career.transfers).toMatchObject({ listed: [id], loanList: [lent!.id] });
  // Eight games without a minute and -0.5 are enough to ask for games. The first call proves that,
  // so the silence in the next two comes from the promise and from the loan list.
  const mind = { happy: -0.5, apps: [0, 0, 0, 0, 0, 0, 0, 0] };
  const ask = (words: PlayerPromise[], isUpForLoan = false) => {
    const players = [starter(id, { mins: 0, isUpForLoan })];
    return updatePeopleWeek(room({ [id]: { ...mind } }, words), { key, players }).ask;
  };
  expect(ask([])).toBeDefined();
  expect(ask(people.words)).toBeUndefined();
  expect(ask([], true)).toBeUndefined();
  const unhappy = room({ [id]: { ...mind, happy: -0.8 } });
  const players = [starter(id, { mins: 0, isUpForSale: true })];
  expect(updatePeopleWeek(unhappy, { key, players }).ask).toBeUndefined();
});

test("whoever has been promised a way out can only be asked to stay, and is off the market if he does", () => {
  const { career, id, people } = careerWithWish("leave");
  people.minds[id]!.out = true;
  expect(getPlayerTalkTopic(career, id)!.answers).toEqual(["fair", "stay", "list"]);
  answerPlayerTalk(career, id, "fair");
  career.round += 3;
  expect(getPlayerTalkTopic(career, id)).toMatchObject({ topic: "leave", ok: true, answers: ["stay"] });
  let reply = answerPlayerTalk(career, id, "stay");
  // He may refuse more than once, so he is asked again every second round. The limit of 30 ends
  // the loop, and the expectation after it fails if he has never agreed.
  while ("out" in reply && career.round < 30) {
    expect([people.words[0]!.state, career.transfers.listed]).toEqual(["open", [id]]);
    career.round += 2;
    reply = answerPlayerTalk(career, id, "stay");
  }
  expect(reply).toMatchObject({ say: "reply.stay.yes" });
  expect([people.words[0]!.state, career.transfers.listed]).toEqual(["lapsed", []]);
});

test("on a window's last day a way out is promised for the next one", () => {
  const { career, id, people } = careerWithWish("leave");
  const [summer, winter] = getTransferWindows(career);
  career.round = summer.to;
  answerPlayerTalk(career, id, "fair");
  expect(people.words[0]).toMatchObject({ kind: "leave", due: career.season * 100 + winter.to });
});

test("a contract signed when the season is over keeps its promise on the last matchday", () => {
  const career = madeCareer();
  const { id, name } = getOwnSquad(career)[0]!;
  const last = career.season * 100 + getLeagueRounds(career);
  // One past the last matchday, the current key would lie beyond the due date. The signing is
  // dated back to the last matchday and so still keeps the promise.
  career.round = getLeagueRounds(career) + 1;
  ensurePeople(career).words = [
    { id: 1, player: id, name, kind: "contract", at: 1, due: last, state: "open" },
  ];
  renewContractAtAsking(career, id);
  expect(career.people!.words[0]).toMatchObject({ state: "kept", end: last });
});

test("each asks for a new contract with a reason of his own, and never in the last one's words", () => {
  const career = madeCareer();
  const squad = getOwnSquad(career);
  const [star, veteran] = squad as [(typeof squad)[0], (typeof squad)[0]];
  // Five more seasons for everybody, so that after the next line only the star's contract is about
  // to end.
  for (const { id } of squad) career.contracts[id]!.until = career.season + 5;
  career.contracts[star.id]!.until = career.season + 1;
  veteran.born = career.season - 33;
  const facts = {
    k: "rumour",
    scope: "mine",
    hot: 1,
    clubs: [career.club, "corum"],
    who: [star.name],
  } as const;
  addNewsItem(career, 1, { ...facts, clubs: [...facts.clubs], who: [...facts.who] });
  const said = (id: number): TalkOpening[] =>
    Array.from({ length: 6 }, () => openTalk(career, id, "contract"));
  const ofPaper = { text: "open.contract.club", which: 0, club: "corum" };
  expect(said(star.id)).toContainEqual(ofPaper);
  career.round = 12;
  expect(said(star.id), "nobody quotes an old paper").not.toContainEqual(ofPaper);
  career.status[veteran.id]!.form = [9, 9, 9, 9];
  const ofVeteran = new Set(said(veteran.id).map(({ text }) => text));
  expect(ofVeteran, "four matches are no form").not.toContain("open.contract.form");
  expect(ofVeteran).toContain("open.contract.age");
  expect(ofVeteran).not.toContain("open.contract.loyalty");
  const openings = squad
    .slice(0, 12)
    .flatMap(({ id }) => [id, id])
    .map((id) => JSON.stringify(openTalk(career, id, "contract")));
  // Each man is asked twice in a row, and every opening is compared with the one before it, so
  // neighbours in the squad mustn't sound alike either. The first is compared with undefined and
  // can't match.
  expect(openings.filter((opening, i) => opening === openings[i - 1])).toEqual([]);
});

test("whoever has played all the games is a regular, and a keeper no better than him waits", () => {
  const career = madeCareer("goztepe");
  const squad = getOwnSquad(career);
  const [first, second] = squad.filter(({ roles }) => roles[0] === "GK");
  const attrs = deriveAttributes(first!, career.season);
  // With the same attributes for both keepers, ability can't decide between them. Only the five
  // full games given to the first one below turn the second from a regular into a reserve.
  for (const keeper of [first!, second!]) Object.assign(keeper, { attrs });
  expect(getPlayerSquadStatus(career, second!)).toBe("ilk11");
  const { minds } = ensurePeople(career);
  minds[first!.id] = { happy: 0, apps: [1, 1, 1, 1, 1] };
  expect(shownSquadStatus(career, first!)).toBe("ilk11");
  expect(getPlayerSquadStatus(career, second!)).toBe("yedek");
});
