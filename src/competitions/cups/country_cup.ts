import type { ClubId, CountryId } from "../../model/ids.ts";
import type { CupEvent, CupEventCode, CupRoundKey, DomesticCup } from "../records.ts";
import { cupRoundOrder } from "./cup_rounds.ts";

/** How a country's clubs come into its cup; other countries let the weakest begin. */
interface EntryFormat {
  /** ends with the final */
  seq: readonly CupRoundKey[];
  /** tiers whose clubs enter in a round */
  tiers?: Partial<Record<CupRoundKey, readonly number[]>>;
  /** or how many of the best */
  seeds?: Partial<Record<CupRoundKey, number>>;
  /** every round is drawn without seeding */
  open?: true;
}

const entryFormats = new Map<CountryId, EntryFormat>([
  [
    "eng",
    {
      seq: ["q", "r1", "r2", "r3", "r4", "r5", "qf", "sf", "final"],
      tiers: { q: [5, 6], r1: [3, 4], r3: [1, 2] },
      open: true,
    },
  ],
  ["sco", { seq: ["r4", "r5", "qf", "sf", "final"], open: true }],
  ["ger", { seq: ["r1", "r2", "r16", "qf", "sf", "final"] }],
  ["ned", { seq: ["r1", "r2", "r16", "qf", "sf", "final"] }],
  ["ita", { seq: ["r4", "r5", "r16", "qf", "sf", "final"], seeds: { r16: 8 } }],
]);

const twoLegSemiCountries: readonly CountryId[] = ["esp", "ita"];
const fourClubSuperCupCountries: readonly CountryId[] = ["esp"];
const superCupCountries: readonly CountryId[] = [
  ...["eng", "esp", "ger", "ita", "fra", "ned", "por", "bel"],
  ...["rus", "ukr", "pol", "cro", "gre", "rou", "bul", "isr"],
];

type SuperCupKind = "one" | "four" | undefined;
type Entry = DomesticCup["entry"];
type TierOf = (club: ClubId) => number;

/** `clubs` stand tier by tier, the strongest first, without reserve sides; `own` never misses the cup. */
export function buildCountryCup(
  season: number,
  country: CountryId,
  clubs: readonly ClubId[],
  tierOf: TierOf,
  leagueRounds: number,
  holder: ClubId = "",
  own?: ClubId,
): DomesticCup {
  const seed = clubs.includes(holder) ? [holder, ...clubs.filter((club) => club !== holder)] : [...clubs];
  const format = entryFormats.get(country);
  const byFormat =
    format && (format.tiers || format.seeds) && assignCupEntryRounds(seed, tierOf, format, own);
  const isByStrength = !format?.tiers && !format?.seeds;
  const sequence = format && (byFormat || isByStrength) ? format.seq : cupRoundOrder;
  const entry = byFormat || distributeCupEntries(seed, sequence, own);
  const twoLeg = twoLegSemiCountries.includes(country);
  const kind = superCupKind(country);
  return {
    season,
    holder,
    seed,
    entry,
    rounds: [],
    fmt: {
      country,
      cal: buildCupCalendar(entry, leagueRounds, twoLeg, kind, sequence),
      twoLeg,
      super: kind ?? "one",
      ...(format?.open && { open: true }),
    },
  };
}

function superCupKind(country: CountryId): SuperCupKind {
  if (!superCupCountries.includes(country)) return undefined;
  return fourClubSuperCupCountries.includes(country) ? "four" : "one";
}

/** Nothing when the clubs do not fit the format. Counts the places back from the final. */
export function assignCupEntryRounds(
  seed: readonly ClubId[],
  tierOf: TierOf,
  { seq, tiers, seeds }: EntryFormat,
  own?: ClubId,
): Entry | undefined {
  const entry: Entry = {};
  let left = [...seed];
  let places = 2;
  for (let i = seq.length - 1; i >= 0; i--) {
    const stage = seq[i]!;
    const entrants = tiers?.[stage]
      ? left.filter((club) => tiers[stage]!.includes(tierOf(club)))
      : left.slice(0, seeds?.[stage] ?? (i === 0 ? left.length : 0));
    if (i === 0 ? entrants.length < places : entrants.length >= places) return undefined;
    const entering = firstOf(entrants, places, own);
    if (entering.length) entry[stage] = entering;
    left = left.filter((club) => !entrants.includes(club));
    places = 2 * (places - entrants.length);
  }
  return entry;
}

/** The weakest play one round more, so that a power of two is left; the strongest enter after it. */
export function distributeCupEntries(
  seed: readonly ClubId[],
  sequence: readonly CupRoundKey[],
  own?: ClubId,
): Entry {
  let first = sequence.length - 1;
  while (first > 0 && 2 ** (sequence.length - first + 1) <= seed.length) first--;
  const places = 2 ** (sequence.length - first);
  if (seed.length < places) return {};
  if (first === 0) return { [sequence[0]!]: firstOf(seed, places, own) };
  const byes = places - (seed.length - places);
  return {
    ...(byes < places && { [sequence[first - 1]!]: seed.slice(byes) }),
    [sequence[first]!]: seed.slice(0, byes),
  };
}

/** As many as there are places; the own club takes the last rather than none. */
function firstOf(clubs: readonly ClubId[], places: number, own?: ClubId): ClubId[] {
  const entering = clubs.slice(0, places);
  if (own && clubs.indexOf(own) >= places) entering[places - 1] = own;
  return entering;
}

/** From 12 % to 85 % of the league season; the final after its last round. */
export function buildCupCalendar(
  entry: Entry,
  leagueRounds: number,
  twoLeg: boolean,
  superCup: SuperCupKind,
  sequence: readonly CupRoundKey[] = cupRoundOrder,
): CupEvent[] {
  const first = sequence.findIndex((stage) => entry[stage]?.length);
  if (first < 0) return [];
  const events = sequence
    .slice(first, -1)
    .flatMap((stage): CupEventCode[] => (stage === "sf" && twoLeg ? ["sf1", "sf2"] : [stage]));
  const calendar: CupEvent[] = superCup === "one" ? [{ ev: "sfinal", after: 0 }] : [];
  let after = 0;
  events.forEach((ev, k) => {
    const share = 0.12 + (0.73 * k) / Math.max(1, events.length - 1);
    after = Math.min(leagueRounds - 1, Math.max(after + 1, Math.round(leagueRounds * share)));
    calendar.push({ ev, after });
  });
  if (superCup === "four") {
    const half = Math.floor(leagueRounds / 2);
    const middle = calendar.find((event) => event.after >= half)?.after ?? half;
    calendar.push({ ev: "ssf", after: middle }, { ev: "sfinal", after: middle });
  }
  calendar.push({ ev: "final", after: leagueRounds });
  return calendar.sort((a, b) => a.after - b.after);
}
