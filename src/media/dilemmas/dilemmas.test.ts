/*
 * Checks the whole life of a dilemma on made-up careers: who it can be about, how the letter reads
 * in both languages, what an answer changes at once, and what comes back weeks later. The helpers
 * set up a career with a letter already posted or with a player bought in the summer; the tests
 * then change squad, form or coaches and call answerDilemma and maybePostDilemma by hand. Weeks
 * follow one pattern, with career.round standing one ahead of the week just played. The last tests
 * run whole seasons over several seeds, since there the draw decides what turns up.
 */
import { expect, test } from "vitest";
import { pushInbox } from "../../career/inbox.ts";
import { applyLeagueMatchAftermath } from "../../career/squad/aftermath.ts";
import { buildClubTeam, getU19Ids } from "../../career/squad/match_teams.ts";
import { madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { withLanguage } from "../../i18n/language.ts";
import { getClubName } from "../../model/club_registry.ts";
import { SeededRandom } from "../../model/random.ts";
import { answerDilemma, listDilemmaChoices } from "./answers.ts";
import { maybePostDilemma } from "./dilemma_week.ts";
import { dilemmaEvents } from "./events.ts";
import { episodes } from "./follow_ups.ts";
import { dilemmaTextContext, findDilemmaSubject } from "./subjects.ts";
import { dilemmaText, storyKey } from "./texts.ts";

/**
 * Posts the letter directly instead of waiting for a draw. It belongs to week 7 while the career
 * stands at round 8, so follow-ups fall due counting from 8. The returned player is only
 * meaningful for events that are about one.
 */
function careerWithLetter(id: string) {
  const career = madeCareer();
  career.round = 8;
  const { need } = dilemmaEvents.find((event) => event.id === id)!;
  const subject = findDilemmaSubject(career, need)!;
  const letter = pushInbox(career, 7, "basin", "", [], { dilemma: { id, ...subject } });
  return { career, letter, player: subject.player! };
}

/** One of ours was bought in the summer. */
function careerWithNewcomer() {
  const career = madeCareer();
  career.round = 8;
  // A birth year before 2000 puts him safely over the minimum age of 23 for an event about a
  // family.
  const player = getOwnSquad(career).find(({ born }) => born! < 2000)!;
  const { id, name } = player;
  // Bought in round 0 and now in round 8, he has been here for more than the 5 weeks that a family
  // needs before it can complain.
  career.transfers.moves = [{ player: id, name, from: "goztepe", to: career.club, fee: 2, round: 0 }];
  return { career, player };
}

// Needs a career with a newcomer, as otherwise the event about the star would have no subject to
// write about.
test("every event has its letter and its answers, every follow-up its story", () => {
  const { career } = careerWithNewcomer();
  for (const language of ["tr", "en"] as const) {
    withLanguage(language, () => {
      const texts = dilemmaEvents.flatMap(({ id, need }) => {
        const subject = findDilemmaSubject(career, need)!;
        const context = dilemmaTextContext(career, subject);
        // Both stories of each event are checked, the first being the one without a story field.
        return [{ id }, { id, story: 2 as const }].flatMap((story) => {
          const letter = pushInbox(career, 1, "basin", "", [], { dilemma: { ...story, ...subject } });
          const answers = listDilemmaChoices(career, letter).flatMap(({ label, out }) => [label, out]);
          const key = storyKey(story);
          return [dilemmaText(`${key}.title`, context), dilemmaText(`${key}.body.1`, context), ...answers];
        });
      });
      // One context with both a player and a rival serves all episodes, whichever of the two they
      // name.
      const context = dilemmaTextContext(career, {
        player: getOwnSquad(career)[0]!.id,
        rival: "galatasaray",
      });
      for (const key of Object.keys(episodes)) {
        texts.push(dilemmaText(`${key}.title`, context), dilemmaText(`${key}.body`, context));
      }
      // A brace left over is a placeholder that was not filled, and "undefined" is a value that
      // was missing. A key that does not exist at all would already have thrown above.
      expect(texts.filter((text) => /[{}]|undefined/.test(text))).toEqual([]);
    });
  }
  // Without values the player becomes "the player", and since he opens a sentence here he must get
  // a capital letter.
  expect(withLanguage("en", () => dilemmaText("night.B.out"))).toContain("The player knows");
});

test("the youngster who knocks at the first team's door doesn't play there yet", () => {
  const career = madeCareer();
  const best = findDilemmaSubject(career, "young")!.player!;
  // 20 games is well over the 5 from which a youngster counts as a regular, so the next best has
  // to be chosen instead.
  career.status[best]!.apps = 20;
  expect(findDilemmaSubject(career, "young")?.player).not.toBe(best);
});

test("a captain who never plays isn't left out for a game", () => {
  const career = madeCareer();
  const captain = findDilemmaSubject(career, "captain")!.player!;
  // The others must have played: as long as nobody in the squad has a game, a captain without one
  // is still accepted.
  for (const { id } of getOwnSquad(career)) career.status[id]!.apps = id === captain ? 0 : 9;
  expect(findDilemmaSubject(career, "captain")).toBeUndefined();
});

test("only a newcomer's family can't settle, and nobody who is injured or borrowed makes a scene", () => {
  // A fresh career has no purchases, so there is no newcomer to be the star.
  expect(findDilemmaSubject(madeCareer(), "star")).toBeUndefined();
  const { career, player } = careerWithNewcomer();
  // Making the newcomer captain lets one player stand for both needs, so that his injury has to
  // rule out both.
  career.captain = player.id;
  for (const need of ["star", "captain"] as const) {
    expect(findDilemmaSubject(career, need)).toEqual({ player: player.id });
  }
  career.status[player.id]!.inj = { name: "Kas sakatlığı", weeks: 3 };
  expect(findDilemmaSubject(career, "star")).toBeUndefined();
  expect(findDilemmaSubject(career, "captain")).toBeUndefined();
  // The injury has to go first, or the loan below would prove nothing.
  delete career.status[player.id]!.inj;
  const loan = { span: "season", share: 1, fee: 0, option: 0, season: 2026, round: 0 } as const;
  career.loans = [{ ...loan, player: player.id, from: "goztepe", to: career.club }];
  expect(findDilemmaSubject(career, "star")).toBeUndefined();
});

test("the youngster who is to have a place has one in the first team", () => {
  // Both answers promote him; they differ in how soon he is to play.
  for (const pick of [0, 1]) {
    const { career, letter, player } = careerWithLetter("youth");
    expect(getU19Ids(career).has(player)).toBe(true);
    answerDilemma(career, letter.id, pick);
    expect(getU19Ids(career).has(player)).toBe(false);
  }
});

test("a youngster who is to be patient sits on the bench for a while, however good he is", () => {
  const { career, letter, player } = careerWithLetter("youth");
  const boy = getOwnSquad(career).find(({ id }) => id === player)!;
  // With every attribute at 19 he would be picked on ability, so only the answer can explain his
  // place on the bench.
  for (const name of Object.keys(boy.attrs) as (keyof typeof boy.attrs)[]) boy.attrs[name] = 19;
  answerDilemma(career, letter.id, 1);
  // The team is built anew on each call, so it reflects the round of the moment. Indexes 0 to 10
  // are the first eleven, and 11 onwards the bench.
  const placeOf = () => buildClubTeam(career, career.club).players.findIndex(({ id }) => id === player);
  expect(placeOf()).toBeGreaterThan(10);
  // By seven rounds later the wait is over, and his ability decides again.
  career.round += 7;
  expect(placeOf()).toBeLessThan(11);
});

test("an answer counts once, and only for the manager whom the letter was written to", () => {
  const { career, letter, player } = careerWithLetter("night");
  // Addressed to another club's manager, the letter must refuse the answer; without the address it
  // accepts it.
  letter.to = "galatasaray";
  expect(answerDilemma(career, letter.id, 0)).toBe(false);
  delete letter.to;
  // Set before the answer, so that the one-game punishment meets a longer ban that is already
  // running.
  career.status[player]!.ban = 2;
  const { trust } = career.people!;
  expect(answerDilemma(career, letter.id, 0)).toBe(true);
  // The first answer stands, and a second is refused, even a different one.
  expect(answerDilemma(career, letter.id, 1)).toBe(false);
  expect(career.people!.trust).toBe(trust + 4);
  // The punishment of one game neither shortens the ban of two nor adds to it.
  expect(career.status[player]!.ban).toBe(2);
  expect(career.media).toBe(1);
  // Due in week 11: answered in round 8, with a follow-up set 3 weeks later.
  expect(career.echoes).toEqual([{ id: "night", pick: 0, player, due: 11, season: 2026 }]);
});

test("an old answer comes back when it is due, unless the player has left", () => {
  for (const hasLeft of [false, true]) {
    const { career, letter, player } = careerWithLetter("night");
    answerDilemma(career, letter.id, 0);
    career.round = 12;
    // Set after answering, because the answer changes morale too. Anything below -0.1 leads to the
    // sulking episode, which costs 1 trust; otherwise the apology would add 3.
    career.status[player]!.morale = -0.5;
    if (hasLeft)
      career.world.clubs[career.club]!.players = getOwnSquad(career).filter(({ id }) => id !== player);
    // Read after the answer, so that only the effect of the echo is measured.
    const { trust } = career.people!;
    // One week too early: nothing may happen yet, whether he has left or not.
    maybePostDilemma(career, 10);
    expect(career.people!.trust).toBe(trust);
    maybePostDilemma(career, 11);
    expect(career.people!.trust).toBe(hasLeft ? trust : trust - 1);
    // The echo is used up in both cases; for a player who has left it is dropped without a letter.
    expect(career.echoes).toBeUndefined();
  }
});

test("the stands sing of a youngster who has played well, not of one who has only played", () => {
  // Morale and games are enough for praise in both runs, so the rating alone decides. An average
  // of 7.1 clears the 6.7 needed for the song, while 6 misses it and, being below 7 in the last
  // game too, brings the grumbling.
  const titles = [7.1, 6].map((rating) => {
    const { career, letter, player } = careerWithLetter("youth");
    answerDilemma(career, letter.id, 0);
    Object.assign(career.status[player]!, { morale: 0.5, apps: 5, rsum: 5 * rating, form: [rating] });
    career.round = 15;
    maybePostDilemma(career, 14);
    // Week 14 is round 8 plus the 6 weeks of this follow-up. Letters with a dilemma are passed
    // over because a new one may be posted in the same week.
    return career.inbox.find(({ round, dilemma }) => round === 14 && !dilemma)!.title;
  });
  expect(titles[0]).toContain("kendini kanıtlıyor");
  expect(titles[1]).toContain("için zor günler");
});

test("what comes of an answer waits until the player is back in training", () => {
  const { career, letter, player } = careerWithLetter("night");
  answerDilemma(career, letter.id, 0);
  career.round = 12;
  career.status[player]!.inj = { name: "Kas sakatlığı", weeks: 2 };
  const letters = career.inbox.length;
  // Week 11 is when the echo falls due, but the injury holds it back.
  maybePostDilemma(career, 11);
  expect(career.echoes).toHaveLength(1);
  delete career.status[player]!.inj;
  // Fit again a week later, he gets the overdue episode at once.
  maybePostDilemma(career, 12);
  expect(career.echoes).toBeUndefined();
  expect(career.inbox.length).toBeGreaterThan(letters);
});

test("a rival's coach who has lost his job since is not on television as theirs", () => {
  const titles = [false, true].map((isGone) => {
    const { career, letter } = careerWithLetter("rival");
    const { rival } = letter.dilemma!;
    answerDilemma(career, letter.id, 0);
    const game = { round: 1, home: career.club, away: "goztepe", goals: [] };
    // Three defeats meet the condition for the lost episode, which is the one that names the
    // rival's coach. They date from before the answer, so none of them counts as a reply on the
    // pitch.
    career.results = [1, 2, 3].map((round) => ({ ...game, round, score: [0, 1] }));
    career.round = 12;
    // A coach who took over in round 10 of this season came after the remark, so the body has to
    // do without the club's name.
    if (isGone) Object.assign(career.world.coaches[rival!]!, { since: career.season, at: 10 });
    maybePostDilemma(career, 11);
    const { body } = career.inbox.find(({ round, dilemma }) => round === 11 && !dilemma)!;
    return String(body[0]).includes(getClubName(rival!));
  });
  expect(titles).toEqual([true, false]);
});

test("whoever is sent home to his family is on leave, not banned, for one league game", () => {
  const { career, player } = careerWithNewcomer();
  const letter = pushInbox(career, 7, "yardimci", "", [], { dilemma: { id: "family", player: player.id } });
  answerDilemma(career, letter.id, 1);
  // nor does anybody ask again, not next season either
  expect(findDilemmaSubject(career, "star")).toBeUndefined();
  const status = career.status[player.id]!;
  expect(status).toMatchObject({ ban: 1, leave: true });
  // One league round without any games of note is enough to run down the ban, and the leave must
  // end together with it.
  applyLeagueMatchAftermath(career.status, [], new Map(), () => undefined, new SeededRandom(1));
  expect(status.ban).toBe(0);
  expect(status.leave).toBeUndefined();
});

test("over a season each event happens once at most, and never before its time", () => {
  for (const seed of [1, 2, 3, 4, 5]) {
    const career = madeCareer("besiktas", seed);
    // Starts at week 1, before the first week allowed, so that a letter that comes too early would
    // show up.
    for (let week = 1; week < 34; week++) {
      career.round = week + 1;
      maybePostDilemma(career, week);
      const letter = career.inbox.at(-1)!;
      // Answered at once, as an open letter would keep the next ones away and leave less to check.
      if (letter.dilemma && letter.round === week) answerDilemma(career, letter.id, 1);
    }
    const letters = career.inbox.filter(({ dilemma }) => dilemma);
    const ids = letters.map(({ dilemma }) => dilemma!.id);
    expect(new Set(ids).size).toBe(ids.length);
    // The record on the career has to match the letters posted, in the same order.
    expect(career.lived!.ids).toEqual(ids);
    for (const { dilemma, round } of letters) {
      // The default of 3 repeats the first week that applies to events without a min.
      const { min = 3 } = dilemmaEvents.find(({ id }) => id === dilemma!.id)!;
      expect(round).toBeGreaterThanOrEqual(min);
    }
  }
});

test.each([
  [[2, 0], ["agent"], ["ultras", "referee"]],
  [[0, 1], ["ultras", "referee"], ["agent"]],
  [[0, 2], ["ultras"], ["agent", "referee"]],
] as const)("after a game that ended %j people come with what fits it", (score, some, none) => {
  const told = new Set<string>();
  // Each career gets only a few letters, so 30 seeds are pooled to make every expected event turn
  // up.
  for (let seed = 1; seed <= 30; seed++) {
    const career = madeCareer("besiktas", seed);
    // With a target of 1 only the leader is admired. The 2-0 win puts the team there, which suits
    // the agent, while a defeat leaves it below target and sour.
    career.goal.target = 1;
    // This stays the only result all along, so the mood is the same in each week. A margin of 1
    // counts as close and lets the referee event in; a margin of 2 does not.
    career.results = [{ round: 1, home: career.club, away: "goztepe", score: [...score], goals: [] }];
    // The first week tried is 11, past the min of all events, so that only mood can keep one away.
    for (career.round = 12; career.round < 34; career.round++) maybePostDilemma(career, career.round - 1);
    for (const { dilemma } of career.inbox) if (dilemma) told.add(dilemma.id);
  }
  expect([...told]).toEqual(expect.arrayContaining([...some]));
  // One wrong letter over all seeds is enough to fail, whereas the expected ones need to appear
  // just once.
  expect(none.filter((id) => told.has(id))).toEqual([]);
});

test("the next time an event is told as its other story, and each letter ends as it began", () => {
  const career = madeCareer();
  const told: Record<string, string[]> = {};
  // The career itself moves on through ten seasons. The events lived are reset with each, but the
  // memory of the last story stays, and that is what is tested.
  for (career.season = 2026; career.season < 2036; career.season++) {
    // Emptied each season, so that a letter with the same week number from the year before cannot
    // be taken for a new one.
    career.inbox = [];
    for (let week = 3; week < 34; week++) {
      career.round = week + 1;
      maybePostDilemma(career, week);
      const letter = career.inbox.at(-1);
      // Skips the weeks in which nothing new was posted.
      if (!letter?.dilemma || letter.round !== week) continue;
      const { id, story } = letter.dilemma;
      (told[id] ??= []).push(letter.title);
      const { out } = listDilemmaChoices(career, letter)[0]!;
      const context = dilemmaTextContext(career, letter.dilemma);
      // The outcome has to come from the same story as the letter: a second story ends with
      // "night.2.A.out", not with "night.A.out".
      expect(out).toBe(dilemmaText(story ? `${id}.2.A.out` : `${id}.A.out`, context));
      expect(letter.title).toBe(dilemmaText(story ? `${id}.2.title` : `${id}.title`, context));
      answerDilemma(career, letter.id, 1);
    }
  }
  // Guards against a run with so few events that the comparison below would prove little.
  expect(Object.keys(told).length).toBeGreaterThan(8);
  for (const titles of Object.values(told)) {
    // Compares each title with the one before it for the same event. The first has no predecessor
    // and passes.
    expect(titles.filter((title, i) => title === titles[i - 1])).toEqual([]);
  }
});
