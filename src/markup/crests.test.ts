/*
 * Checks crests from design to finished markup, mostly against the real club tables. A club
 * outside them is supplied by replacing functions on the shared `worldLookup`, which is put back
 * after each test. The store of finished designs is not reset, so a league designed in one test
 * lasts into the next.
 */
import { afterEach, expect, test } from "vitest";
import { secondTierClubs, topTierClubs } from "../model/club_registry.ts";
import { shadeColour } from "../model/colours.ts";
import { type CrestClub, type WorldLookup, worldLookup } from "../model/world_lookup.ts";
import { crestDesignOf, designLeagueCrests, fixedCrestDesigns } from "./crest_design.ts";
import { clubCrestMarkup, crestColours, crestDefs, crestSvg } from "./crest_drawing.ts";

const emptyLookup: WorldLookup = { ...worldLookup };
afterEach(() => void Object.assign(worldLookup, emptyLookup));

/**
 * Equal colours give every pair the highest kit weight, so only shape and pattern can tell these
 * clubs apart.
 */
const league = (size: number, colors: CrestClub["colors"]): CrestClub[] =>
  Array.from({ length: size }, (_, i) => ({ id: `fin.club-${i}`, colors }));

test("a club looks the same in every run, whoever of its league is drawn first", () => {
  // The reversed list shows that the order of the table has no influence on a design.
  expect(crestDesignOf("muglaspor")).toEqual(
    designLeagueCrests([...secondTierClubs].reverse()).get("muglaspor"),
  );
  // These two change only when every crest of the game changes with them.
  expect(crestDesignOf("goztepe")).toEqual({
    shape: "ushield",
    pattern: "chief",
    n: 0,
    charge: "star",
    trim: "gold",
  });
  expect(crestDesignOf("rizespor")).toMatchObject({ shape: "diamond", pattern: "stripes", charge: "rstar" });
  // `toBe` asks for the very object of the table, not for an equal one.
  for (const [id, design] of fixedCrestDesigns) expect(crestDesignOf(id)).toBe(design);
  expect(crestDesignOf("national:TUR")).toEqual(crestDesignOf("national:TUR"));
});

test("clubs of one league in one colour are told apart by shape and pattern", () => {
  const designs = [...designLeagueCrests(league(20, ["#c8102e", "#ffffff"])).values()];
  // Twenty different pairs out of the 9 × 13 = 117 that can be chosen.
  expect(new Set(designs.map(({ shape, pattern }) => `${shape} ${pattern}`)).size).toBe(20);
  expect(new Set(designs.map(({ shape }) => shape)).size).toBe(9);
  for (const { shape, pattern, n, charge } of designs) {
    expect(pattern).not.toBe("cross");
    if (shape !== "round" && shape !== "oval") continue;
    expect(charge).not.toBe("none");
    if (pattern === "hoops") expect(n).toBe(5);
  }
});

test("a large crest has lettering and a star for every five titles, a small one neither", () => {
  // Each star begins with one M in their shared path, and this gold fill belongs to the title
  // stars, so the Ms count the stars.
  const stars = (svg: string) => (/d="([^"]+)" fill="#f2c94c"/.exec(svg)?.[1]?.match(/M/g) ?? []).length;
  const kit = ["#a90432", "#fdb912"] as const;
  // Five stars mean 25 to 29 league titles, so a thirtieth in the club data changes this number.
  expect(stars(crestSvg("galatasaray", kit, "full"))).toBe(5);
  expect(stars(crestSvg("galatasaray", kit, "mini"))).toBe(0);
  expect(stars(crestSvg("basaksehir", kit, "full"))).toBe(0);
  const trabzon = topTierClubs.find((club) => club.id === "trabzonspor")!;
  expect(crestSvg(trabzon.id, trabzon.colors, "full")).toContain(">KAR</text>");
  expect(crestSvg(trabzon.id, trabzon.colors, "mini")).not.toContain("<text");
});

test("what a crest refers to is there", () => {
  const clubs = [...topTierClubs, ...secondTierClubs];
  const drawn = clubs.map(({ id, colors }) => crestSvg(id, colors, "mini")).join("");
  const meant = new Set([...drawn.matchAll(/url\(#([\w-]+)\)/g)].map(([, id]) => id));
  // Keeps the loop below from passing on an empty or nearly empty set.
  expect(meant.size).toBeGreaterThan(8);
  for (const id of meant) expect(crestDefs).toContain(`id="${id}"`);
});

test("colours of a crest stay apart, and shades are in proportion", () => {
  expect(crestColours(["#f4f4f4", "#ffffff"])).toEqual(["#f4f4f4", "#141414"]);
  expect(crestColours(["#0a2d6e", "#14285a"])).toEqual(["#0a2d6e", "#f4f4f4"]);
  // -0.5 takes 128 half way to 0 and 0.5 takes it half way to 255, which gives 64 and 192.
  expect([shadeColour("#808080", -0.5), shadeColour("#808080", 0.5)]).toEqual(["#404040", "#c0c0c0"]);
});

test("a club is shown by its logo, else its crest, else a chip; nothing from outside becomes markup", () => {
  const evil = `x" onload="alert(1)`;
  worldLookup.findWorldClub = (id) =>
    id === "fin.x" ? { ref: { id, short: "<&T>", colors: [evil, "#ffffff"] } } : undefined;
  // `pf-crest` asks for the full size, so the short name is due to be drawn and its brackets have
  // to be gone.
  const crest = clubCrestMarkup("row pf-crest", "fin.x", "#111111", "#ffffff");
  expect(crest).toMatch(/^<svg class="row pf-crest gc"/);
  expect(crest).not.toContain("onload");
  expect(crest).not.toContain("<&");
  // Without a club id the colours passed in are used, and the first, which is not a colour,
  // appears as grey.
  expect(clubCrestMarkup("crest", "", evil, "#ffffff")).toBe(
    '<i class="crest" style="--c:#808080;--c2:#ffffff;--ci:#000000"></i>',
  );
  // The quotes and the space come back percent-encoded, so neither the `url()` nor the attribute
  // ends early.
  worldLookup.clubLogo = () => `data:image/png;base64,AA==');}" onload="x`;
  const logo = clubCrestMarkup("crest", "besiktas", "#111111", "#ffffff");
  expect(logo).toMatch(
    /^<i class="crest logo" style="[^"]*--logo:url\('data:image\/png;base64,AA==%27\);}%22%20onload=%22x'\)"><\/i>$/,
  );
});
