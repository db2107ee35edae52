import type { CountryId, Money } from "../../model/ids.ts";
import type { ContinentalCupId, EuropeanCupId } from "../records.ts";

export interface ContinentalConfig {
  /** clubs of each country */
  quota: readonly (readonly [country: CountryId, clubs: number])[];
  /** of a knock-out tie; the final has one */
  legs: 1 | 2;
  /** of the group games, as shares of the cup's season */
  days: readonly number[];
  koDays: readonly number[];
  prize: Readonly<Record<"group" | "win" | "draw" | "qf" | "sf" | "final" | "champion", Money>>;
  /** what the title is worth to the board, and to the manager's reputation */
  title: Readonly<Record<"board" | "rep", number>>;
}

export const continentalCupIds: readonly ContinentalCupId[] = ["sam", "asi"];

/** Among the cups abroad: one of Europe's is not. */
export const isContinentalCup = (cup: EuropeanCupId | ContinentalCupId): cup is ContinentalCupId =>
  cup === "sam" || cup === "asi";

export const continentalCupConfigs: Readonly<Record<ContinentalCupId, ContinentalConfig>> = {
  sam: {
    quota: [
      ["bra", 4],
      ["arg", 4],
      ["col", 3],
      ["chi", 3],
      ["uru", 2],
    ],
    legs: 2,
    days: [0.173, 0.223, 0.27, 0.297, 0.322, 0.346],
    koDays: [0.742, 0.767, 0.866, 0.89, 1],
    prize: { group: 2.75, win: 0.3, draw: 0, qf: 2.7, sf: 2.1, final: 6.4, champion: 15.6 },
    title: { board: 10, rep: 12 },
  },
  asi: {
    quota: [
      ["ksa", 3],
      ["jpn", 3],
      ["kor", 2],
    ],
    legs: 1,
    days: [0.004, 0.06, 0.144, 0.2, 0.284, 0.34],
    koDays: [0.872, 0.888],
    prize: { group: 0.75, win: 0.09, draw: 0.04, qf: 1, sf: 1.4, final: 3.7, champion: 5.5 },
    title: { board: 8, rep: 9 },
  },
};

/** The cup outside Europe for which a country's league qualifies, and how many places lead there. */
export function continentalPlacesOf(
  country: CountryId,
): { cup: ContinentalCupId; places: number } | undefined {
  for (const cup of continentalCupIds) {
    const entry = continentalCupConfigs[cup].quota.find(([id]) => id === country);
    if (entry) return { cup, places: entry[1] };
  }
  return undefined;
}
