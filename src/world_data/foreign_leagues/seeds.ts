import { hashString } from "../../model/hashes.ts";
import type { CountryId } from "../../model/ids.ts";
import { SeededRandom } from "../../model/random.ts";
import type { Abroad, AbroadCountry } from "../records.ts";

/** A country whose year begins at another time than the manager's draws from a seed of its own. */
export const foreignCountrySeed = (
  abroad: Pick<Abroad, "seed">,
  { seed }: Pick<AbroadCountry, "seed">,
): number => seed ?? abroad.seed;

export const foreignYearSeed = ({ seed }: Pick<Abroad, "seed">, country: CountryId, year: number): number =>
  seedFor(seed, `yil:${country}:${year}`);

/** The purpose is part of the stored careers: the same text has to draw the same for ever. */
export const randomForPurpose = (seed: number, purpose: string): SeededRandom =>
  new SeededRandom(seedFor(seed, purpose));

const seedFor = (seed: number, purpose: string): number => (seed ^ hashString(purpose)) >>> 0;
