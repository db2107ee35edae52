/*
 * Holds careerWriter to two promises: its joined pieces equal JSON.stringify of the career, and a
 * change brings only a few new pieces. The sample career has something for each way of cutting:
 * clubs, small fields, one very long text and an archive. Each change is made in place between two
 * calls of the same writer, which remembers the first call.
 */
import { expect, test } from "vitest";
import { careerWriter } from "./career_pieces.ts";

const player = (id: number) => ({ id, name: `Şahin ${id}`, attrs: { pace: id + 0.1234, power: 12 } });
/**
 * Ninety players make about 6000 letters, above the 4000 of a small part, so each club gets a
 * piece of its own.
 */
const squad = (first: number) => ({
  id: `club${first}`,
  players: Array.from({ length: 90 }, (_, i) => player(first + i)),
});

/**
 * An undefined field must be left out as JSON does it. The long text is 40,002 code units, 40,004
 * with its quotes; a cut at 24,000 would split an emoji, so it moves back to 23,999.
 */
const made = () => ({
  format: "marvane-career/1",
  season: 2026,
  sacked: undefined,
  inbox: [{ id: 1, title: 'A "letter"' }] as object[],
  long: "😀".repeat(20_001),
  none: {},
  goals: [1, -1],
  world: {
    season: 2026,
    source: null,
    clubs: { a: squad(100), b: squad(200), c: squad(300) } as Record<string, ReturnType<typeof squad>>,
    coaches: { a: { name: "Ada" } } as Record<string, object>,
    free: [player(9)],
  },
  archive: {
    p: { 7: [{ s: 2025, g: 3 }], 8: [{ s: 2025, g: 4 }] } as Record<number, object[]>,
    c: {},
    done: [2025],
  },
});

type Made = ReturnType<typeof made>;

test("joined, the pieces are the career as JSON, none too long to be stored while the page closes", () => {
  const career = made();
  const pieces = careerWriter()(career);
  expect(pieces.join("")).toBe(JSON.stringify(career));
  // The same number as longestPiece in cutText.
  expect(Math.max(...pieces.map((piece) => piece.length))).toBeLessThanOrEqual(30_000);
  // Each is stored as bytes, which half a letter would not survive
  const stored = pieces.map((piece) => new TextDecoder().decode(new TextEncoder().encode(piece)));
  expect(stored).toEqual(pieces);
});

// The number is the most pieces that may be new. A player who changes clubs costs two, one for
// each club; a club that goes costs none, because the rest keeps its text.
test.each<[string, (career: Made) => void, number]>([
  ["nothing", () => undefined, 0],
  ["a letter was read", ({ inbox }) => Object.assign(inbox[0]!, { read: true }), 1],
  [
    "a player grew by the least there is",
    ({ world }) => void (world.clubs["b"]!.players[60]!.attrs.pace += 1e-4),
    1,
  ],
  [
    "two values changed places",
    ({ world }) => Object.assign(world.clubs["b"]!.players[0]!.attrs, { pace: 12, power: 200.1234 }),
    1,
  ],
  ["two numbers with opposite signs changed places", ({ goals }) => void goals.reverse(), 1],
  ["a name", ({ world }) => void (world.clubs["a"]!.players[3]!.name = "Ada"), 1],
  [
    "a player changed clubs",
    ({ world }) => void world.clubs["a"]!.players.push(world.clubs["b"]!.players.pop()!),
    2,
  ],
  ["the same coach, at another club", ({ world }) => void (world.coaches = { b: world.coaches["a"]! }), 1],
  ["a club went", ({ world }) => void delete world.clubs["b"], 0],
  ["a season was added to the archive", ({ archive }) => void archive.p[8]!.push({ s: 2026, g: 1 }), 1],
  [
    "a player of the archive got a new number",
    ({ archive }) => {
      // The list keeps its length, and rows of the archive aren't gone over, so the changed key
      // alone must give this away.
      archive.p[9] = archive.p[7]!;
      delete archive.p[7];
    },
    1,
  ],
])("a change is always seen, and costs no more than its own pieces: %s", (_, change, most) => {
  // Made anew for each row, as the change alters it in place.
  const career = made();
  // One writer for both calls: a second one would have no old pieces to keep.
  const textOf = careerWriter();
  const before = new Set(textOf(career));
  change(career);
  const pieces = textOf(career);
  expect(pieces.join("")).toBe(JSON.stringify(career));
  // Pieces are compared by their text, wherever they stand in the list.
  expect(pieces.filter((piece) => !before.has(piece)).length).toBeLessThanOrEqual(most);
});
