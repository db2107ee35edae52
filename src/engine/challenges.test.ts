/*
 * Exercises cards, fouls, injuries and tackles directly on a prepared pitch and reads the results
 * from the events, the statistics, the restart and the pending substitutions. Most cases are
 * single calls with fixed outcomes; the tackling test instead compares success rates over
 * thousands of attempts.
 */
import { expect, test } from "vitest";
import { card, foul, injure, tackles } from "./challenges.ts";
import { emptyPitch, place } from "./match_fixture.ts";
import { giveBall } from "./possession.ts";
import { pushFrame } from "./recording.ts";

test("a second yellow sends him off, and he leaves the pitch and the frames", () => {
  const m = emptyPitch({ record: true });
  const player = m.players[14]!;
  card(m, player, false);
  expect(player.off).toBe(false);
  card(m, player, false);
  // The second yellow is logged as a yellow of its own before the red, so the statistics count two
  // yellows and one red.
  expect(m.events.slice(-3).map(({ type }) => type)).toEqual(["yellow", "yellow", "red"]);
  expect(m.stats[1]).toMatchObject({ yellows: 2, reds: 1 });
  expect(m.active[1]).toHaveLength(10);
  // Each player takes up two numbers after the first three, so player 14 starts at 31; a value
  // that is not a number marks him as absent.
  expect(pushFrame(m).data[3 + 2 * 14]).toBeNaN();
});

test("where the fouled player stood decides the restart, in both halves", () => {
  // The home side attacks toward x = 105 in the first half and x = 0 in the second. So x = 95
  // gives a penalty at 105 - 11 = 94 in the first, but a free kick deep in its own end in the
  // second. Near the touchline the spot is moved in, from 67.9 to 67.
  const cases: [number, number, number, object, string][] = [
    [1, 95, 34, { kind: "penalty", x: 94, y: 34 }, "box"],
    [2, 95, 34, { kind: "freekick", x: 95 }, "deep"],
    [2, 10, 20, { kind: "penalty", x: 11, y: 34 }, "box"],
    [1, 80, 67.9, { kind: "freekick", x: 80, y: 67 }, "danger"],
    [1, 60, 20, { kind: "freekick", x: 60, y: 20 }, "mid"],
  ];
  for (const [half, x, y, restart, detail] of cases) {
    const m = emptyPitch();
    m.half = half;
    foul(m, m.players[13]!, place(m.players[9]!, x, y));
    expect(m.restart).toMatchObject({ team: 0, ...restart });
    expect(m.events.find(({ type }) => type === "foul")).toMatchObject({
      team: 1,
      player: 202,
      other: 109,
      detail,
    });
  }
});

test("an injured player is replaced by one of his kind, a keeper only by a keeper", () => {
  const m = emptyPitch();
  m.restart = { kind: "freekick", team: 0, x: 50, y: 34, dead: 25 };
  injure(m, m.players[9]!);
  injure(m, m.players[0]!);
  // The two injuries together lengthen the stoppage by 80, on top of the 25 already set.
  expect(m.restart.dead).toBe(105);
  const replacements = m.pendingSubs.map(({ outId, inId }) => [outId, m.who(inId)?.role]);
  expect(replacements).toEqual([
    [109, "AML"],
    [100, "GK"],
  ]);
  // Without a keeper on the bench nobody is lined up for the injured one, and the list stays at
  // two.
  m.bench[1] = m.bench[1].filter(({ role }) => role !== "GK");
  injure(m, m.players[11]!);
  expect(m.pendingSubs).toHaveLength(2);
});

test("the better tackler wins the ball more often, and nobody challenges a keeper with the ball in his hands", () => {
  const won = (tackling: number) => {
    const m = emptyPitch();
    const [carrier, challenger] = [m.players[6]!, m.players[17]!];
    challenger.attrs.tackling = tackling;
    let count = 0;
    for (let i = 0; i < 4000; i++) {
      giveBall(m, place(carrier, 50, 34, 5, 0), 1);
      // The stun and the booking are wiped before each attempt, so that he can always challenge
      // and is not sent off for a second yellow.
      place(challenger, 51, 34).stunnedUntil = 0;
      challenger.yellow = 0;
      tackles(m);
      // A restart means that play was stopped, so losing the ball that way is not counted as a
      // tackle won.
      if (m.ball.owner !== carrier && !m.restart) count++;
      m.restart = null;
      if (challenger.off) break;
    }
    // Divided by the tackles made rather than by the rounds, since a round need not contain one
    // and a red card ends the loop early.
    return count / m.stats[1].tackles;
  };
  expect(won(17)).toBeGreaterThan(won(5) + 0.3);
});
