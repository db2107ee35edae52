import { beforeAll, expect, test, vi } from "vitest";
import { MatchEngine } from "../engine/match_engine.ts";
import { loadDictionary } from "../i18n/dictionary/index.ts";
import { type UiLanguage, uiLanguages, withLanguage } from "../i18n/language.ts";
import { randomTeam } from "../model/random_team.ts";
import { loadCommentaryBanks } from "./banks/index.ts";
import { createMatchCommentary } from "./composer.ts";

beforeAll(async () => {
  for (const language of ["tr", "en"] as const) await withLanguage(language, loadCommentaryBanks);
});

test.each<[number, UiLanguage]>([
  [3, "tr"],
  [61, "en"],
])("match %i is told alike however often the commentary is called", (seed, language) => {
  withLanguage(language, () => {
    const teams = [randomTeam(2 * seed, "Ulus Gençlik", 12), randomTeam(2 * seed + 1, "Rovers", 12)] as const;
    const engine = new MatchEngine(...teams, seed, { record: true, knockout: { first: [1, 1] } });
    const [everyTick, inSlices, atTheEnd] = [0, 1, 2].map(() =>
      createMatchCommentary(engine, { derby: true }),
    );
    for (let tick = 1; !engine.finished; tick++) {
      engine.step();
      if (engine.finished) break;
      everyTick!.update(engine.t - 2.5);
      if (tick % 230 === 0) inSlices!.update(engine.t - 2);
    }
    for (const commentary of [everyTick, inSlices, atTheEnd]) commentary!.update(Infinity);
    const { lines } = everyTick!;
    expect(inSlices!.lines).toEqual(lines);
    expect(atTheEnd!.lines).toEqual(lines);

    for (let i = 1; i < lines.length; i++) expect(lines[i]!.t).toBeGreaterThanOrEqual(lines[i - 1]!.t);
    const told = (kind: string) => lines.filter((line) => line.kind === kind).length;
    const logged = (type: string) => engine.events.filter((event) => event.type === type).length;
    expect(told("goal")).toBe(logged("goal"));
    expect(told("save")).toBe(logged("save"));
    expect(told("pen")).toBe(logged("pen"));
    expect(lines.every(({ text }) => /^[^{}[\]<>|]+[.!?…]$/.test(text))).toBe(true);
  });
});

test("the next match of an evening begins in other words", () => {
  const heard = new Map<string, number>();
  const teams = [randomTeam(2, "Ulus Gençlik", 12), randomTeam(3, "Rovers", 12)] as const;
  const engine = new MatchEngine(...teams, 5, { record: true });
  for (let tick = 0; tick < 100; tick++) engine.step();
  const openings = [1, 2, 3, 4].map(() => {
    const commentary = createMatchCommentary(engine, {}, heard);
    commentary.update(5);
    return commentary.lines[0]!.text;
  });
  expect(new Set(openings).size).toBe(4);
});

test("what was heard outlasts a restart", async () => {
  const store = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => store.get(key) ?? null,
    setItem: (key: string, text: string) => store.set(key, text),
  });
  const started = async () => {
    vi.resetModules();
    return import("./heard_templates.ts");
  };
  const evening = await started();
  const heard = evening.templatesHeardLately();
  for (const template of ["{who} shoots.", "Corner."]) evening.noteHeard(heard, template);
  evening.storeHeardTemplates(heard);
  const marks = [...(await started()).templatesHeardLately()];
  vi.unstubAllGlobals();
  expect(marks).toEqual([...heard]);
  expect(marks).toHaveLength(2);
});

test("every language tells a whole match, and nothing of it in English", async () => {
  const teams = [randomTeam(122, "Ulus Gençlik", 12), randomTeam(123, "Rovers", 12)] as const;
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
    const faulty = lines.filter((text) =>
      /[{}[\]<>|]|\b(the|and|his|they|with)\b|[^.!?…。！？」]$/i.test(text),
    );
    expect(faulty, language).toEqual([]);
  }
});
