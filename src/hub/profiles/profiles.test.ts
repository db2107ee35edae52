/*
 * Tests the profile pages through their real actions and the markup they produce. Each test makes
 * a fresh career and hub, changes the career's data directly to set up a case, then presses keys
 * or shows an entry and reads the English page. Table rows are compared as plain text, so changes
 * in styling leave them alone. The last test covers the linking of names in texts, which works
 * without a page.
 */
import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import { closeSeasonIfDone } from "../../career/flow/close_season.ts";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import type { SeasonAwards } from "../../club/records.ts";
import { withLanguage } from "../../i18n/language.ts";
import { getClubName } from "../../model/club_registry.ts";
import { releasePlayer } from "../../world_data/people/player_places.ts";
import type { HubPort, HubTarget } from "../page.ts";
import { goTo, type HubPlace, newHubState, type ProfileEntry } from "../state.ts";
import { linkNames } from "./links.ts";
import { profileLinks, profilePage } from "./profile_page.ts";

function openHub() {
  const career = madeCareer();
  const hub = newHubState();
  // The port holds nothing but the hub, so an action that needs more of it cannot be run through
  // this helper.
  const go = { hub } as HubPort;
  // Does what the hub would do after a click: it finds the action among the links first, then
  // among the page's own, and goes where the outcome leads. The outcome is returned so that a test
  // can also check a refusal.
  const press = (action: string, value: string | number = "") => {
    const run = (profileLinks[action] ?? profilePage.actions[action])!;
    const outcome = run(career, String(value), go);
    if (outcome?.open) goTo(hub, outcome.open as Extract<HubTarget, Partial<HubPlace>>);
    return outcome;
  };
  const page = (): string => withLanguage("en", () => profilePage.render(career, hub));
  // Replaces the whole stack with this one entry, so earlier pages of a test have no influence.
  const show = (entry: ProfileEntry): string => {
    goTo(hub, { profiles: [entry] });
    return page();
  };
  return { career, hub, press, page, show };
}

/** Cells and headings, without their tags. */
const rowsOf = (html: string): string[] =>
  [...html.matchAll(/<tr.*?<\/tr>/gs)].map(([row]) =>
    row
      .replace(/<svg.*?<\/svg>/gs, "")
      .replace(/<\/t[dh]>/g, " | ")
      .replace(/<[^>]+>/g, "")
      .trim(),
  );

test("pages lie over each other, twelve at most, and none over itself", () => {
  const { career, hub, press } = openHub();
  goTo(hub, { tab: "league", view: "table" });
  press("pc", "galatasaray");
  press("cpart", "sezonlar");
  // The club is already on top, so this adds no second page and the part chosen before stays.
  press("pc", "galatasaray");
  expect(hub.place).toEqual({
    tab: "league",
    view: "table",
    profiles: [{ k: "c", id: "galatasaray", part: "sezonlar" }],
  });
  // Twelve players over the club make thirteen pages, and the oldest, the club's, is cut off.
  const players = getOwnSquad(career).slice(0, 12);
  for (const { id } of players) press("pp", id);
  expect(hub.place.profiles).toHaveLength(12);
  expect(hub.place.profiles[0]!.k, "the club has gone").toBe("p");
  // Twelve steps back empty the stack. The tab and view beneath have been carried along unchanged.
  for (const _ of players) press("prof-back");
  expect(hub.place).toEqual({ tab: "league", view: "table", profiles: [] });
});

test("the back of a card has his seasons, those before the career too", () => {
  const { career, show } = openHub();
  const player = getOwnSquad(career)[3]!;
  const { id } = player;
  const [own, other] = [getClubName(career.club), getClubName("galatasaray")];
  // With 2028 running, his rows come from three sources: the status for this season, the archive
  // for 2027, and his earlier career for the years before.
  career.season = 2028;
  career.archive.done = [2026, 2027];
  career.archive.p[id] = [{ s: 2027, c: "galatasaray", a: 30, g: 4, as: 5, r: 712, l: 1 }];
  player.career = [
    { y: "2019–2025", c: "A club nobody knows", a: 80 },
    { y: "2025–", c: other, a: 12, g: 1 },
    { y: "2026–", c: own },
  ];
  // The average is the sum of ratings over the games: 28 over 4 gives 7.00. The archive above
  // holds it times a hundred, so 712 shows as 7.12.
  const status = { ...career.status[id]!, apps: 4, goals: 2, assists: 1, rsum: 28 };
  career.status[id] = status;
  const back = { k: "p", id, side: "back" } as const;
  // Newest first. The open entry "2025–" comes out closed as 2025–2026, the one from 2026 at his
  // own club adds no row, and numbers that were not recorded show as dashes.
  expect(rowsOf(show(back))).toEqual([
    "Season | Club | Apps | Gls | Ast | Avg |",
    `2028-29in progress | ${own} | 4 | 2 | 1 | 7.00 |`,
    `2027-28 | ${other}loan | 30 | 4 | 5 | 7.12 |`,
    `2025–2026 | ${other} | 12 | 1 | – | – |`,
    "2019–2025 | A club nobody knows | 80 | – | – | – |",
  ]);

  const award = { key: `w${id}` } as SeasonAwards["xi"][number];
  // The lists for the single awards stay empty on purpose: they must neither fail nor add a line.
  career.worldAwards = [2026, 2027].map((season) => ({
    season,
    player: [],
    young: [],
    xi: [award],
    voters: 9,
  }));
  expect(show(back)).toContain("Team of the year 2026-27, 2027-28<");

  // Once released he is still found, but without a club: his number becomes a dash and the
  // contract says that he is free.
  releasePlayer(career.world, id, career.season);
  expect(show(back)).toMatch(/class="number">–<.*Free agent.*Contract<\/dt><dd>Free agent/s);
  // The list of free players was the last place that held him, so now the notice takes over.
  career.world.free = [];
  expect(show(back)).toMatch(/data-prof-back.*retired/s);
});

test("a season that has ended stands once in the books", () => {
  const { career, show } = openHub();
  const { id } = getOwnSquad(career)[0]!;
  // Some games are needed for the season to show in his own book.
  career.status[id]!.apps = 3;
  endLeagues(career);
  closeSeasonIfDone(career);
  // The season is closed but the next has not begun. Its figures could be read both as finished
  // and as running, so each book must show 2026-27 exactly once.
  expect(career.close).toBeDefined();
  const books = [show({ k: "c", id: career.club, part: "sezonlar" }), show({ k: "p", id, side: "back" })];
  for (const book of books) expect(rowsOf(book).filter((row) => row.startsWith("2026-27"))).toHaveLength(1);
});

test("a yearbook tells whom the club has, and whether its bench is free", () => {
  const { career, press, page, show } = openHub();
  const own = show({ k: "c", id: career.club });
  expect(own).toMatch(/data-pt="besiktas"><bdi lang="tr">Deneme Hoca<\/bdi><\/u> <small>\(you\)/);
  expect(own).not.toContain("data-apply");
  // The career still names his old club after the dismissal, so the page must not go by that
  // alone.
  career.sacked = 3;
  expect(show({ k: "c", id: career.club }), "his old club").not.toContain("(you)");
  delete career.sacked;

  // Without a coach the bench is vacant, and only then does the key to apply appear.
  delete career.world.coaches["galatasaray"];
  expect(show({ k: "c", id: "galatasaray" })).toMatch(
    /Head coach<\/dt><dd>–.*job vacant.*data-apply="galatasaray"/s,
  );
  press("apply", "galatasaray");
  expect(career.applied).toHaveLength(1);
  // Either answer will do; what counts is that the page tells one.
  expect(page()).toMatch(/application (accepted|turned down)/);

  // The id must be read now, since the squad is deleted below.
  const { id } = career.world.clubs["galatasaray"]!.players[0]!;
  expect(show({ k: "c", id: "galatasaray", part: "kadro" })).toContain(`data-pp="${id}"`);
  delete career.world.clubs["galatasaray"];
  const without = show({ k: "c", id: "galatasaray", part: "kadro" });
  // The squad part is asked for but no longer exists. The pattern demands that its tab is nowhere
  // on the page and that another tab is selected instead.
  expect(without, "no squad, no page for it").toMatch(/^((?!data-cpart="kadro").)*class="tab on"[^>]*kunye/s);
});

test("a museum adds the career's cups to those before it", () => {
  const { career, show } = openHub();
  // Reads each shelf as its count and label, such as "1 Champions Cup in your career: 2027-28".
  const museum = (): string[] =>
    [...show({ k: "c", id: "galatasaray", part: "muze" }).matchAll(/<b>(\d+)<\/b><span>(.*?)<\/span>/g)].map(
      ([, count, label]) => `${count} ${label!.replace(/<[^>]+>/g, " ").trim()}`,
    );
  // Must be read before the career gains any cups, because later counts are compared with it.
  const before = museum();
  const final = { home: "besiktas", away: "galatasaray", winner: "galatasaray" };
  career.superCup = { season: 2026, semis: [], final };
  expect(museum()[2], "the running season's").toContain("Opening Cup in your career: 2026-27");
  // Only 2026 adds a league title: first place in 2027 was in the second tier. Likewise the cup
  // counts for "Şampiyon" and not for a lost final, while the 2027 mark adds the super cup.
  career.archive.c["galatasaray"] = [
    { s: 2026, lig: 1, pos: 1, cup: "Şampiyon" },
    { s: 2027, lig: 2, pos: 1, cup: "Final", sup: true },
  ];
  // The winner stands first in each pair, so the 2027 final is won and the 2026 one is lost.
  career.archive.eu = [
    { s: 2026, f: { uecl: ["besiktas", "galatasaray"] } },
    { s: 2027, f: { ucl: ["galatasaray", "besiktas"] } },
  ];
  // The shelves begin with their count, so parsing the text gives the number from before the
  // career.
  const [league, cup] = before.map((shelf) => Number.parseInt(shelf, 10));
  expect(museum().slice(0, 4)).toEqual([
    `${league! + 1} Türkiye League titles in your career: 2026-27`,
    `${cup! + 1} Federation Cup in your career: 2026-27`,
    expect.stringContaining("in your career: 2027-28"),
    "1 Champions Cup in your career: 2027-28",
  ]);
  // The career still runs in 2026 while the archive holds that season too, which must not give two
  // rows.
  const seasons = show({ k: "c", id: "galatasaray", part: "sezonlar" });
  expect(seasons.match(/<td>2026-27/g), "a season that is over does not go on").toHaveLength(1);
  // The story must reach the same totals as the museum.
  const story = show({ k: "c", id: "galatasaray", part: "kultur" });
  expect(story).toContain(`${league! + 1} league titles, ${cup! + 1} × Federation Cup`);
});

test("only of a club whose board trusts youth does its page say so", () => {
  const { career, show } = openHub();
  // The two values lie on either side of the limit at which the page mentions it.
  const said = [0.6, 0.2].map((youth) => {
    career.cultures = { samsunspor: { play: "attack", youth, stars: 0.5 } };
    return show({ k: "c", id: "samsunspor", part: "kultur" }).includes("trust in young players");
  });
  expect(said).toEqual([true, false]);
});

test("transfers are counted for the club whose book it is", () => {
  const { career, show } = openHub();
  const move = { player: -1, name: "Ali Veli", round: 2, season: 2025 };
  // Seen from galatasaray these are two departures and two arrivals. The two arrivals cost nothing
  // but differ in origin: "serbest" is a free agent, while an empty club reads as abroad with an
  // unknown fee.
  career.xfers = [
    { ...move, from: "galatasaray", to: "besiktas", fee: 3 },
    { ...move, from: "serbest", to: "galatasaray", fee: 0 },
    { ...move, from: "", to: "galatasaray", fee: 0 },
    { ...move, from: "galatasaray", to: "trabzonspor", fee: 0.5, loan: true, season: 2026 },
  ];
  const html = show({ k: "c", id: "galatasaray", part: "transfer" });
  // Fees are in millions: 3 for the sale and 0.5 for the loan make 3.5 received, with nothing
  // spent.
  expect(html).toMatch(/All time<.*Spent <b>€0.*Received <b>€3.5M.*\+€3.5M/s);
  // Header rows are filtered out. The newer season's loan comes first, then the season before with
  // its arrivals above its departures.
  expect(rowsOf(html).filter((row) => !row.includes("Player"))).toEqual([
    "Departures · 1 |",
    `▼ | Ali Veli | ${getClubName("trabzonspor")} | loan · €500K |`,
    "Arrivals · 2 |",
    "▲ | Ali Veli | free agent | free |",
    "▲ | Ali Veli | abroad | – |",
    "Departures · 1 |",
    `▼ | Ali Veli | ${getClubName("besiktas")} | €3M |`,
  ]);
});

test("what the club has played without him is not his record", () => {
  const { career, show } = openHub();
  const { club } = career;
  const game = { home: club, away: "goztepe", goals: [] };
  // Round 1 is lost 0-3 and round 2 won 2-0. His stint starts with round 2, so his record is one
  // win and no defeat.
  career.results.push({ ...game, round: 1, score: [0, 3] }, { ...game, round: 2, score: [2, 0] });
  Object.assign(career, { stintFrom: 2, round: 3 });
  expect(rowsOf(show({ k: "t", id: club })).join()).toContain("| 1-0-0 |");
  // With the season closed, the rounds before his time must not turn into a row of his.
  career.close = {} as Career["close"];
  expect(rowsOf(show({ k: "t", id: club })), "who has come after the season").toEqual([]);
});

test("a manager spends the points of a new licence one by one", () => {
  const { career, press, show } = openHub();
  // Attack stands one below its limit of 20, so the first point fits and the second must be
  // refused.
  const skills = { hucum: 19, savunma: 7, kondisyon: 7, kaleci: 7, genc: 7, motivasyon: 7, insan: 7, goz: 4 };
  career.coach = { born: "2005-09-01", licence: "b", skills, spare: 2 };
  const report = () => show({ k: "t", id: career.club, part: "dosya" });
  expect(report()).toMatch(/2 points to spend.*Next up: <b>A licence<\/b>, from age 23\./s);
  expect(press("cspend", "hucum")).toEqual({ changed: true });
  expect(press("cspend", "hucum"), "he cannot be better").toBeUndefined();
  // The refused press has cost nothing: one of the two points is left.
  expect(report()).toMatch(/1 point to spend/);
  expect(report()).not.toContain('data-cspend="hucum"');
  press("cspend", "goz");
  // With the last point spent, no skill offers a key any more.
  expect(report()).not.toContain("data-cspend");
});

test("names in a text lead to their pages, and what the text holds stays text", () => {
  const { career } = openHub();
  const [player] = getOwnSquad(career);
  player!.name = "Ömer <b>Faruk</b>";
  // The tag at the start belongs to the text and must come out escaped. The Turkish ending stays
  // outside the link, and the score gets its own mark.
  const html = linkNames(career, `<i>${getClubName("galatasaray")}'ın 2-1 yendiği Deneme Hoca`);
  expect(html).toBe(
    `&lt;i&gt;<u role="link" tabindex="0" data-pc="galatasaray">${getClubName("galatasaray")}</u>&#39;ın <span class="score">2-1</span> yendiği <u role="link" tabindex="0" data-pt="besiktas">Deneme Hoca</u>`,
  );
  // A player's own name may hold tags as well, so it must be escaped even when it is found.
  expect(linkNames(career, "Ömer <b>Faruk</b>")).not.toContain("<b>");
});
