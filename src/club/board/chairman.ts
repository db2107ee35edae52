import type { Career } from "../../career/career.ts";
import { makeTranslatedObject } from "../../i18n/translate.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { findSquad } from "../../world_data/packs/pack_store.ts";
import { bestFacility, getClubWorks } from "../facilities.ts";
import { localPersonName } from "../person_name.ts";
import type { Chairman, ChairmanTrait, ChairmanVow, ChairmanVowKind } from "../records.ts";

export const chairmanVowLabels = makeTranslatedObject<ChairmanVowKind>(
  {
    budget: "Transfer bütçesini büyütmek",
    stadium: "Stadı büyütmek",
    academy: "Altyapıya yeni tesis",
    title: "Şampiyonluk",
    coach: "Yeni teknik direktör",
    debt: "Borçları kapatmak",
    star: "Yıldız transferi için para",
  },
  {
    budget: "A bigger transfer budget",
    stadium: "A bigger stadium",
    academy: "A new academy facility",
    title: "The title",
    coach: "A new head coach",
    debt: "Paying off the debts",
    star: "Money for a star signing",
  },
);

export const chairmanTraitLabels = makeTranslatedObject<ChairmanTrait>(
  {
    spender: "harcamayı sever",
    prudent: "tutumlu",
    builder: "kalıcı yatırım ister",
    populist: "tribünü dinler",
  },
  {
    spender: "loves to spend",
    prudent: "prudent",
    builder: "wants lasting investment",
    populist: "listens to the stands",
  },
);

/** What chairmen of each temperament promise, the dearest to them first. */
export const traitVows: Readonly<Record<ChairmanTrait, readonly ChairmanVowKind[]>> = {
  spender: ["budget", "star", "title"],
  prudent: ["debt", "academy", "budget"],
  builder: ["stadium", "academy", "budget"],
  populist: ["star", "title", "coach"],
};
export const chairmanTraits = Object.keys(traitVows) as readonly ChairmanTrait[];

const termSeasons = 3;

/** He comes into being when somebody first asks for him. Of a club without players nobody keeps him in mind. */
export function getChairman(career: Career, club: ClubId): Chairman {
  const { season, seed, world } = career;
  const known = career.chairs?.[club];
  const chairman = known
    ? rollChairmanTerm(known, season)
    : generateChairman(club, season, seed, (random) => localPersonName(career, random));
  if (world.clubs[club]) seatChairman(career, club, chairman);
  // there is nothing better to build
  const academy = chairman.vows.find(({ vow }) => vow === "academy");
  if (academy && !academy.broken && getClubWorks(career, club).youth >= bestFacility) academy.kept = true;
  return chairman;
}

/** The clubs of a world that has just come up: data packs and the world's files name their chairmen. */
export function seatKnownChairmen(career: Career): void {
  for (const club of Object.keys(career.world.clubs)) {
    const name = findSquad(club)?.president;
    if (name && !career.chairs?.[club]) getChairman(career, club).name = name;
  }
}

export function seatChairman(career: Pick<Career, "chairs">, club: ClubId, chairman: Chairman): void {
  (career.chairs ??= {})[club] = chairman;
}

export function generateChairman(
  club: ClubId,
  season: number,
  seed: number,
  drawName: (random: SeededRandom) => string,
): Chairman {
  const random = new SeededRandom((hashString(`baskan:${club}`) ^ Math.imul(seed + 1, 0x9e3779b1)) >>> 0);
  const until = season + ((hashString(`donem:${club}`) + (seed >>> 0)) % termSeasons);
  const from = until - termSeasons + 1;
  const trait = random.pick(chairmanTraits)!;
  const [first, second] = traitVows[trait];
  const isSecondKept = random.next() < 0.6;
  const vows =
    from === season
      ? [{ vow: first! }, { vow: second! }]
      : [pastVow(first!, true), pastVow(second!, isSecondKept)];
  const name = drawName(random);
  const terms = 1 + Math.floor(random.next() * 2);
  return { name, since: from - (terms - 1) * termSeasons, from, until, trait, vows, terms };
}

/** What has become of a promise by the middle of a term. */
function pastVow(vow: ChairmanVowKind, isDone: boolean): ChairmanVow {
  if (vow === "title") return { vow };
  if (isDone) return { vow, kept: true };
  return vow === "budget" || vow === "star" ? { vow, broken: true } : { vow };
}

/** Elected again, as often as it takes to reach the season. */
export function rollChairmanTerm(chairman: Chairman, season: number): Chairman {
  const { until, terms, trait } = chairman;
  if (until >= season) return chairman;
  const added = Math.ceil((season - until) / termSeasons);
  return {
    ...chairman,
    from: until + 1 + (added - 1) * termSeasons,
    until: until + termSeasons * added,
    terms: terms + added,
    vows: traitVows[trait].slice(0, 2).map((vow) => ({ vow })),
  };
}

/** A broken promise stays broken. */
export function keepVow({ vows }: Chairman, kind: ChairmanVowKind): void {
  for (const promise of vows) if (promise.vow === kind && !promise.broken) promise.kept = true;
}

/** At the end of a term. */
export function breakOpenVows({ vows }: Chairman): void {
  for (const promise of vows) if (!promise.kept) promise.broken = true;
}

/** What has become of a chairman's open promises that nobody watched; a manager who has just come is one of them. */
export function settleChairmanVows(career: Career, club: ClubId, newJob: boolean): void {
  const { season, seed } = career;
  const chairman = getChairman(career, club);
  const random = new SeededRandom((hashString(`vaat:${club}:${season}`) ^ seed) >>> 0);
  const isLaterTerm = (chairman.from ?? chairman.since) > season;
  for (const promise of chairman.vows) {
    const { vow, kept, broken } = promise;
    if (kept || broken || vow === "title") continue;
    if (vow === "coach") {
      if (newJob || random.next() < 0.5) promise.kept = true;
      continue;
    }
    const isOpen = newJob && (isLaterTerm || (vow !== "budget" && vow !== "star"));
    if (!isOpen && random.next() < 0.65) promise.kept = true;
  }
}
