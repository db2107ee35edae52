/*
 * Plays whole matches and checks that the told text depends on the match alone, not on when or how
 * often the commentary is asked for. A commentary is created on an engine and collects its lines
 * as update is given a time, with Infinity closing it once the match is over. The first two tests
 * compare the lines of differently driven commentaries with each other. The last tells one
 * finished match in the remaining languages.
 */
import { beforeAll, expect, test } from "vitest";
import { MatchEngine } from "../engine/match_engine.ts";
import { repeatOrders } from "../engine/repeat_orders.ts";
import { loadDictionary } from "../i18n/dictionary/index.ts";
import { type UiLanguage, uiLanguages, withLanguage } from "../i18n/language.ts";
import { randomTeam } from "../model/random_team.ts";
import { loadCommentaryBanks } from "./banks/index.ts";
import { createMatchCommentary } from "./composer.ts";

// The Turkish and English banks must be there before a test creates a commentary; each load is
// awaited inside its own language.
beforeAll(async () => {
  for (const language of ["tr", "en"] as const) await withLanguage(language, loadCommentaryBanks);
});

test.each<[number, UiLanguage]>([
  [3, "tr"],
  [61, "en"],
])("match %i is told alike however often the commentary is called", (seed, language) => {
  withLanguage(language, () => {
    // Doubling the seed keeps the teams of one case apart from those of another: 3 gives teams 6
    // and 7, 61 gives 122 and 123.
    const teams = [randomTeam(2 * seed, "Ulus Gençlik", 12), randomTeam(2 * seed + 1, "Rovers", 12)] as const;
    const engine = new MatchEngine(...teams, seed, { record: true, knockout: { first: [1, 1] } });
    // Three commentaries on one engine, all created before the first step, so they differ just in
    // their calls to update.
    const [everyTick, inSlices, atTheEnd] = [0, 1, 2].map(() =>
      createMatchCommentary(engine, { derby: true }),
    );
    for (let tick = 1; !engine.finished; tick++) {
      engine.step();
      // Leaves before a last update with a finite time; the closing call with Infinity below is
      // the same for all three.
      if (engine.finished) break;
      everyTick!.update(engine.t - 2.5);
      if (tick % 230 === 0) inSlices!.update(engine.t - 2);
    }
    // For atTheEnd this is the first and sole update, so the whole match is told in one go.
    for (const commentary of [everyTick, inSlices, atTheEnd]) commentary!.update(Infinity);
    const { lines } = everyTick!;
    expect(inSlices!.lines).toEqual(lines);
    expect(atTheEnd!.lines).toEqual(lines);

    // Equal times are allowed, since one moment may have several lines.
    for (let i = 1; i < lines.length; i++) expect(lines[i]!.t).toBeGreaterThanOrEqual(lines[i - 1]!.t);
    const told = (kind: string) => lines.filter((line) => line.kind === kind).length;
    const logged = (type: string) => engine.events.filter((event) => event.type === type).length;
    expect(told("goal")).toBe(logged("goal"));
    expect(told("save")).toBe(logged("save"));
    expect(told("pen")).toBe(logged("pen"));
    const headers = engine.events.filter(
      ({ type, tech }) => tech === "header" && ["miss", "save", "block"].includes(type),
    );
    const toldHeaders = lines.filter(
      ({ t, kind }) => (kind === "chance" || kind === "save") && headers.some((header) => header.t === t),
    );
    // Without a told header the next expectation would pass on an empty list and prove nothing.
    expect(toldHeaders.length).toBeGreaterThan(0);
    expect(toldHeaders.filter(({ text }) => /shoots|shot|şut/i.test(text))).toEqual([]);
    // Brackets or a bar would be the remains of an unfilled template, and a line must close with a
    // sentence mark.
    expect(lines.every(({ text }) => /^[^{}[\]<>|]+[.!?…]$/.test(text))).toBe(true);
  });
});

test("the same match told twice is told word for word alike, also when it goes on after a restart", () => {
  withLanguage("tr", () => {
    const teams = [randomTeam(2, "Ulus Gençlik", 12), randomTeam(3, "Rovers", 12)] as const;
    const begin = () => {
      const engine = new MatchEngine(...teams, 5, { record: true });
      return { engine, commentary: createMatchCommentary(engine, { derby: true }) };
    };
    const watched = begin();
    const { engine } = watched;
    // Updates after each step, and with Infinity after the step that ends the match.
    // playTo(Infinity) therefore plays to the end and closes the commentary.
    const playTo = (t: number) => {
      while (engine.t < t && !engine.finished) {
        engine.step();
        watched.commentary.update(engine.finished ? Infinity : engine.t - 2.5);
      }
    };
    // Given before the first step, because the opening line is expected to name both shapes.
    engine.setTactics(0, { formation: "3-5-2", dshape: "5-3-2" });
    playTo(1500);
    engine.setTactics(0, { formation: "4-3-3" }, "formation:4-3-3");
    playTo(3300);
    engine.requestSub(0, engine.players[9]!.def.id, engine.bench[0][5]!.id);
    playTo(Infinity);

    const resumed = begin();
    // The second engine gets the orders the first one collected. Its commentary is then updated
    // just twice, against once per step for the watched one.
    repeatOrders(resumed.engine, engine.orders);
    resumed.commentary.update(resumed.engine.t - 2.5);
    resumed.engine.run();
    resumed.commentary.update(Infinity);
    expect(watched.commentary.lines[0]!.text).toContain("Ulus Gençlik 3-5-2 (savunmada 5-3-2)");
    expect(resumed.commentary.lines).toEqual(watched.commentary.lines);
  });
});

test("every language tells a whole match, and nothing of it in English", async () => {
  const teams = [randomTeam(122, "Ulus Gençlik", 12), randomTeam(123, "Rovers", 12)] as const;
  // Played once and told afterwards: each language gets a fresh commentary on the same finished
  // engine.
  const engine = new MatchEngine(...teams, 61, { record: true, knockout: { first: [1, 1] } }).run();
  for (const language of uiLanguages) {
    if (language === "tr" || language === "en") continue;
    await loadDictionary(language, "match");
    const lines = withLanguage(language, () => {
      const commentary = createMatchCommentary(engine, { derby: true, form: ["GGGG", "MMM"] });
      commentary.update(Infinity);
      return commentary.lines.map(({ text }) => text);
    });
    expect(lines.length).toBeGreaterThan(100);
    // Catches a left-over template sign, a lone English word, or an ending that is no sentence
    // mark, Japanese and Chinese marks included.
    const faulty = lines.filter((text) =>
      /[{}[\]<>|]|\b(the|and|his|they|with)\b|[^.!?…。！？」]$/i.test(text),
    );
    expect(faulty, language).toEqual([]);
  }
});
