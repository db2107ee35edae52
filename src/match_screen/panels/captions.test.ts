/*
 * Checks the wording of captions and of the event list in English, without a page. The tests share
 * one match from the fixture, so the score and the listed events that one of them sets are still
 * there for the next. Expected names are read from the match's own teams and players.
 */
import { expect, test } from "vitest";
import { withLanguage } from "../../i18n/language.ts";
import type { StoppageDecision } from "../playback/stoppage.ts";
import { frameAt, newTestMatch, withHistory } from "../testing/match_fixture.ts";
import { decisionCaption, goalCaption, setPieceCaption } from "./captions.ts";
import { eventListMarkup, listEvent } from "./event_list.ts";

const match = withHistory(newTestMatch(3), [frameAt(0)], []);
const [home, away] = match.engine.teams.map(({ name }) => name);
const shortOf = (id: number) => match.engine.who(id)!.name.split(" ").at(-1)!;
const plain = (markup: string) => markup.replace(/<[^>]+>/g, "");

const said = (decision: StoppageDecision) =>
  withLanguage("en", () => {
    // The ! holds because only goal decisions give null, and no test here passes one.
    const caption = decisionCaption(match, decision)!;
    return [caption.title, plain(caption.sub)];
  });

test("captions name the decision, the player and his side", () => {
  const card = { colour: "red", second: true, team: 0, slot: 4, id: 4 } as const;
  expect(said({ kind: "red", team: 0, id: 4, card })).toEqual([
    "Second yellow",
    `${shortOf(4)} · ${home} · sent off`,
  ]);
  // The card is for team 0 though the penalty goes to team 1: the sub text names the booked player
  // and no side.
  expect(said({ kind: "penalty", team: 1, card })[1]).toBe(`Second yellow, red · ${shortOf(4)}`);
  // Player 9 shoots for team 0, and the caption names keeper 11 and the other side.
  const kick = { t: 9000, type: "pen", team: 0, player: 9, other: 11, ok: false, detail: "save" } as const;
  expect(said({ kind: "pen", team: 0, kick })).toEqual(["Saved", `${shortOf(11)} · ${away}`]);
});

test("an own goal names the unlucky player, in the caption and in the list of events", () => {
  const goal = { t: 700, type: "goal", team: 1, other: 3, detail: "own" } as const;
  const caption = withLanguage("en", () => goalCaption(match, goal));
  expect(plain(caption.sub)).toBe(`Own goal · ${shortOf(3)} · 12'`);
  // Must come before listEvent, which stores the score as it stands.
  match.liveScore = [0, 1];
  listEvent(match, goal);
  expect(plain(withLanguage("en", () => eventListMarkup(match)))).toContain(
    `12'${match.engine.who(3)!.name} (own goal) 0-1`,
  );
});

test("a second yellow stands once in the list", () => {
  match.listedEvents = [];
  for (const [t, type] of [
    [800, "yellow"],
    [900, "yellow"],
    [900, "red"],
  ] as const)
    listEvent(match, { t, type, team: 0, player: 4 });
  // Three events, two lines: the yellow at 900 is told by the red at 900.
  expect(eventListMarkup(match).match(/<time/g)).toHaveLength(2);
});

test("only dangerous free kicks tell their distance", () => {
  const freeKick = (x: number) =>
    withLanguage("en", () => setPieceCaption(match, { t: 50, type: "freekick", team: 0, x, y: 34 }));
  expect(plain(freeKick(80).sub)).toBe(`${home} · 25 m from goal`);
  expect(plain(freeKick(60).sub)).toBe(home);
});
