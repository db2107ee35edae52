import { ordinalIn } from "../../i18n/numbers.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { europeanCupIds } from "../calendar/european_calendar.ts";
import type { EuropeanCupId, EuropeanEntry, EuropeanEntryLists } from "../records.ts";
import { associationSlots, type SlotId } from "./association_places.ts";
import { excludedCountries } from "./first_season.ts";

/** What next season's entries follow from. */
export interface EuropeanEntryContext {
  /** ranked countries that have a table */
  order: readonly CountryId[];
  /** final order of the country's first league, without reserve sides */
  table: (country: CountryId) => readonly ClubId[];
  cup: (country: CountryId) => ClubId | undefined;
  /** countries with one place more in the first cup */
  eps: readonly CountryId[];
  holders: Readonly<Partial<Record<EuropeanCupId, ClubId>>>;
  coef: (club: ClubId) => number;
}

interface Place {
  id: ClubId;
  to: SlotId;
  via: string;
  /** of the country; 0 for a title holder */
  rank: number;
  /** cup winner of a low-ranked country */
  cw?: boolean;
}

/** From this rank on a cup winner goes to the lowest cup. */
const lastRankOfFullPlaces = 32;

const holderRights = {
  ucl: { to: "ucl.lp", via: "TH" },
  uel: { to: "ucl.lp", via: "EL" },
  uecl: { to: "uel.lp", via: "CON" },
} as const satisfies Record<EuropeanCupId, Pick<Place, "to" | "via">>;

/** Who moves up when a holder does not need his right. */
const promotions: Readonly<Record<EuropeanCupId, readonly (readonly [from: SlotId, to: SlotId])[]>> = {
  ucl: [["ucl.ch", "ucl.lp"]],
  uel: [["ucl.path", "ucl.lp"]],
  uecl: [
    ["uel.po", "uel.lp"],
    ["uel.q3", "uel.po"],
    ["uel.q2", "uel.q3"],
    ["uel.q1", "uel.q2"],
  ],
};

export function europeanEntries(context: EuropeanEntryContext): EuropeanEntryLists {
  const { holders, coef } = context;
  const firstPlaces = allocateSlots(context, []);
  const isHeld = (cup: EuropeanCupId): boolean => Boolean(holders[cup]);
  const needsRight = (cup: EuropeanCupId): boolean => {
    const own = firstPlaces.find(({ id }) => id === holders[cup])?.to;
    return slotWorth(own) < slotWorth(holderRights[cup].to);
  };
  const apart = europeanCupIds.filter((cup) => isHeld(cup) && needsRight(cup));
  const places = apart.length
    ? allocateSlots(
        context,
        apart.map((cup) => holders[cup]!),
      )
    : firstPlaces;
  for (const cup of apart) places.unshift({ id: holders[cup]!, ...holderRights[cup], rank: 0 });
  for (const cup of europeanCupIds) {
    if (!isHeld(cup) || apart.includes(cup)) continue;
    for (const [from, to] of promotions[cup]) {
      const [best] = places
        .filter((place) => place.to === from)
        .sort((a, b) => coef(b.id) - coef(a.id) || a.rank - b.rank);
      if (best) best.to = to;
    }
  }
  return entryLists(places.sort((a, b) => a.rank - b.rank));
}

function slotWorth(slot: SlotId | undefined): number {
  if (!slot) return 0;
  const isInPhase = slot.endsWith(".lp");
  if (slot.startsWith("ucl")) return isInPhase ? 6 : 5;
  if (slot.startsWith("uel")) return isInPhase ? 4 : 3;
  return slot === "uecl.po" ? 2 : 1;
}

/** Country by country. The cup winner's place goes to the table when he has a better one. */
function allocateSlots(context: EuropeanEntryContext, excluded: readonly ClubId[]): Place[] {
  const places: Place[] = [];
  const taken = new Set(excluded);
  context.order.forEach((country, i) => {
    const rank = i + 1;
    const table = context.table(country);
    const cupWinner = context.cup(country);
    for (const { to, cup } of associationSlots(rank, context.eps.includes(country))) {
      const isCupWinner = cup && cupWinner !== undefined && !taken.has(cupWinner);
      const id = isCupWinner ? cupWinner : table.find((club) => !taken.has(club));
      if (id === undefined) continue;
      taken.add(id);
      const via = isCupWinner ? "CW" : ordinalIn("en", table.indexOf(id) + 1);
      places.push({ id, to, via, rank, cw: isCupWinner && rank > lastRankOfFullPlaces });
    }
  });
  return places;
}

function entryLists(places: readonly Place[]): EuropeanEntryLists {
  const enter = (
    slots: readonly Place[],
    round: EuropeanEntry["round"],
    path: EuropeanEntry["path"],
  ): EuropeanEntry[] => slots.map(({ id, via }) => ({ round, path, id, via }));
  const inSlot = (slot: SlotId): Place[] => places.filter(({ to }) => to === slot);

  const champions = inSlot("ucl.ch");
  const inPlayOff = Math.min(4, champions.length);
  const inSecond = inPlayOff + Math.max(0, Math.min(champions.length - 4, 52 - champions.length));
  const others = inSlot("ucl.path");
  const inThird = Math.max(0, Math.min(others.length, 16 - others.length));
  const last = inSlot("uecl.q").sort((a, b) => lastCupKey(a) - lastCupKey(b));
  return {
    ucl: [
      ...enter(inSlot("ucl.lp"), "lp", ""),
      ...enter(champions.slice(0, inPlayOff), "po", "ch"),
      ...enter(champions.slice(inPlayOff, inSecond), "q2", "ch"),
      ...enter(champions.slice(inSecond), "q1", "ch"),
      ...enter(others.slice(0, inThird), "q3", "lp"),
      ...enter(others.slice(inThird), "q2", "lp"),
    ],
    uel: [
      ...enter(inSlot("uel.lp"), "lp", ""),
      ...(["po", "q3", "q2", "q1"] as const).flatMap((round) => enter(inSlot(`uel.${round}`), round, "mp")),
    ],
    uecl: [
      ...enter(inSlot("uecl.po"), "po", "mp"),
      ...enter(last.slice(0, 54), "q2", "mp"),
      ...enter(last.slice(54), "q1", "mp"),
    ],
  };
}

/** Clubs of high-ranked countries, then the others' cup winners, then the rest. */
function lastCupKey({ rank, cw }: Place): number {
  if (rank <= lastRankOfFullPlaces) return rank;
  return rank + (cw ? 100 : 200);
}

/** A finished season's clubs that count as the country's in Europe; the cup winner always does. */
export function qualifiedFromCountry(
  country: CountryId,
  table: readonly ClubId[],
  cupWinner: ClubId | undefined,
  places: number,
): ClubId[] {
  if (excludedCountries.includes(country) || places <= 0) return [];
  const clubs = table.slice(0, places);
  if (!cupWinner || clubs.includes(cupWinner)) return clubs;
  return [...clubs.slice(0, places - 1), cupWinner];
}
