/*
 * Checks the dressing room through the markup it returns, with no DOM. Each test builds a fresh
 * match, bends the few values it is about and searches the string for them. The room helper fills
 * in the rest of the state and renders in English, so the expected texts are English except where
 * a function is called directly.
 */
import { expect, test } from "vitest";
import { MatchEngine } from "../../engine/match_engine.ts";
import type { MatchOptions } from "../../engine/match_state.ts";
import { pushFrame } from "../../engine/recording.ts";
import { withLanguage } from "../../i18n/language.ts";
import { randomTeam } from "../../model/random_team.ts";
import { dangerBriefing, renderDressingRoom } from "./room.ts";
import type { TalkKind, TalkPhase } from "./talk_tables.ts";

const newMatch = (options: MatchOptions = {}): MatchEngine =>
  new MatchEngine(randomTeam(1, "Ev", 12), randomTeam(2, "Konuk", 12), 1, options);

/**
 * The coach's side is 0, and the score, the time and the reasons are fixed. `why` is empty, which
 * still leaves one empty paragraph in the markup.
 */
function room(
  engine: MatchEngine,
  phase: TalkPhase = "pre",
  talk: string | null = null,
  recommended: TalkKind = "warn",
): string {
  const advice = { id: recommended, why: "" };
  const { stats } = engine;
  const known = { engine, team: 0, phase, stats, score: [0, 0], time: 600, talk, advice } as const;
  return withLanguage("en", () => renderDressingRoom({ ...known, result: null, occasion: null }));
}

test("the shirts tell who can still run, and only those on the pitch hang there", () => {
  const engine = newMatch();
  // These sit on the edges of the grades: 86 is above 85 and so high, 85 is not and falls to mid,
  // and 73 is not above 73 and so low.
  [0.86, 0.85, 0.73].forEach((stamina, i) => {
    engine.players[i]!.stamina = stamina;
  });
  engine.players[5]!.off = true;
  const markup = room(engine);
  expect([...markup.matchAll(/mark (\w+)"><\/i>\d+/g)].slice(0, 3).map(([, grade]) => grade)).toEqual([
    "high",
    "mid",
    "low",
  ]);
  // Eleven less the one who is off; the opponents' shirts don't hang here.
  expect(markup.match(/<figure/g)).toHaveLength(10);
  // he has stood in his goal and got his breath back
  Object.assign(engine.players[0]!.def, { condition: 0.8 });
  expect(room(engine, "half")).toContain('mark mid"></i>80<');
});

test("a small difference makes no favourite, and a goalless first leg is still one", () => {
  const engine = newMatch({ knockout: { first: [0, 0] } });
  for (const { def, team } of engine.players) {
    // The lead of 12.4 over 11.8 is 0.6, no more than favouriteGap, so the sheet must say even.
    for (const key of Object.keys(def.attrs)) Object.assign(def.attrs, { [key]: team === 0 ? 12.4 : 11.8 });
  }
  expect(room(engine)).toMatch(/12\.4<.*Strength \(even\).*11\.8/);
  expect(room(engine)).toContain("<td>0</td><td>First leg</td><td>0</td>");
  expect(room(newMatch())).not.toContain("First leg");
});

test("before the first touch the whole ball is theirs", () => {
  // The opponents get what is left of 100% after the own share, so an own share of nothing gives
  // them everything.
  expect(room(newMatch(), "half")).toContain("<td>0%</td><td>Possession</td><td>100%</td>");
});

test("he does not call for a row and then say that all is well", () => {
  const notes = (id: TalkKind) =>
    room(newMatch(), "half", null, id).match(/<ul class="dr-notes hand">(.*?)<\/ul>/)?.[1];
  // Advice with nothing to apply is kept for a content talk such as calm and dropped for angry.
  expect(notes("calm")).toContain("An even spell");
  expect(notes("angry")).toBe("");
});

test("whom he praises he doesn't ask for more courage on the same sheet", () => {
  const engine = newMatch({ record: true });
  engine.teams[0].tactics.mentality = 0.5;
  // The loop counts in engine.t itself, as pushFrame is given nothing but the engine. It records
  // the 600 steps that the advice then looks back on.
  for (engine.t = 1; engine.t <= 600; engine.t++) pushFrame(engine).poss = 0;
  expect(room(engine, "half", null, "warn")).toContain("Let&#39;s be bolder");
  expect(room(engine, "half", null, "praise")).not.toContain("bolder");
});

test("who stands in for a goalkeeper comes first, and before extra time who is spent", () => {
  const notes = (phase: TalkPhase) => {
    const engine = newMatch();
    engine.teams[0].noKeeper = true;
    engine.active[0].forEach((player, i) => {
      // The first three get 0.5, 0.4 and 0.3. A goes in goal and is left out of the spent, so C at
      // 0.3 comes before B at 0.4.
      player.stamina = i < 3 ? 0.5 - i / 10 : 0.8;
      player.def.name = `Oyuncu ${"ABCDEFGHIJK"[i]}`;
    });
    return room(engine, phase, null, "angry").match(/<p class="hand">.*?<\/ul>/s)?.[0];
  };
  const keeper = '<p class="hand">We have no keeper: A goes in goal.</p><p class="hand"></p>';
  for (const phase of ["pre", "half", "et"] as const) expect(notes(phase)).toContain(keeper);
  expect(notes("half")).toContain('<ul class="dr-notes hand"></ul>');
  expect(notes("et")?.replace(/<.?bdi[^>]*>/g, "")).toContain("<li><b>Out of legs:</b> C, B</li>");
});

test("one talk is recommended; once one is given, only that stands on the board", () => {
  expect(room(newMatch()).match(/class="tk tip[^"]*" data-talk="(\w+)"/)?.[1]).toBe("warn");
  const given = room(newMatch(), "pre", "calm");
  // One of the six talks is given, and the other five are off and disabled with it.
  expect(given.match(/class="tk off" data-talk="\w+" disabled/g)).toHaveLength(5);
  expect(given).toContain('class="tk on" data-talk="calm" disabled');
});

test("whom to fear and whom to run at, by what they are, not where they stand", () => {
  const engine = newMatch();
  const opponents = engine.players.filter(({ team }) => team === 1);
  // A central midfielder is in neither list of roles, so there is nobody to fear or to run at.
  for (const { def } of opponents) def.role = "MC";
  expect(dangerBriefing(engine, 0)).toEqual([]);
  Object.assign(opponents[3]!.def, { role: "DC", name: "A <b>", short: "A <b>" });
  const [note] = dangerBriefing(engine, 0);
  // Called outside the helper, the briefing comes in Turkish. The anchors also prove that no half
  // about a dangerous attacker was joined on.
  expect(note).toMatch(/^<b>Zayıf halka:<\/b> A &lt;b&gt; \(STP\)$/);
});
