import type { Career } from "../../career/career.ts";
import { hashString } from "../../model/hashes.ts";
import type { ClubId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import { drawLocalName } from "../../world_data/people/newcomers.ts";
import type { Chairman, ChairmanTrait, ChairmanVow, ChairmanVowKind } from "../records.ts";

/** What chairmen of each temperament promise, the dearest to them first. */
export const traitVows: Readonly<Record<ChairmanTrait, readonly ChairmanVowKind[]>> = {
  spender: ["budget", "star", "title"],
  prudent: ["debt", "academy", "budget"],
  builder: ["stadium", "academy", "budget"],
  populist: ["star", "title", "coach"],
};
export const chairmanTraits = Object.keys(traitVows) as readonly ChairmanTrait[];

const termSeasons = 3;

/** A chairman comes into being when somebody first asks for him. */
export function getChairman(career: Career, club: ClubId): Chairman {
  const { season, seed, world } = career;
  const chairs = (career.chairs ??= {});
  const known = chairs[club];
  const chairman = known
    ? rollChairmanTerm(known, season)
    : generateChairman(club, season, seed, (random) => drawLocalName(world.people, random));
  chairs[club] = chairman;
  return chairman;
}

export function generateChairman(
  club: ClubId,
  season: number,
  seed: number,
  drawName: (random: SeededRandom) => string,
): Chairman {
  const random = new SeededRandom((hashString(`baskan:${club}`) ^ Math.imul(seed + 1, 0x9e3779b1)) >>> 0);
  const until = season + ((hashString(`donem:${club}`) + (seed >>> 0)) % termSeasons);
  const since = until - termSeasons + 1;
  const trait = random.pick(chairmanTraits)!;
  const [first, second] = traitVows[trait];
  const vows = [pastVow(first!, true), pastVow(second!, random.next() < 0.6)];
  const name = drawName(random);
  return { name, since, from: since, until, trait, vows, terms: 1 + Math.floor(random.next() * 2) };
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
