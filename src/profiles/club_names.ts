import type { Career } from "../career/career.ts";
import { findClubByName } from "../media/name_finder.ts";
import { builtInClubs } from "../model/club_registry.ts";
import type { ClubId } from "../model/ids.ts";

const notInWord = "(?<![\\p{L}\\p{N}])";
const wordEnd = "(?![\\p{L}\\p{N}])";
const clubWords = new RegExp(`${notInWord}(?:f\\.?k|s\\.?k|j\\.?k|a\\.?ş|spor kulübü)${wordEnd}\\.?`, "gu");
const leadingWord = /^(?:istanbul|fatih|ankara|mke|çaykur|esenler|bb|büyükşehir belediye)\s+/u;

/** Without what is written now and then left out: "F.K.", the sponsor, the city. */
export function normalizeClubName(name: string): string {
  return name
    .toLocaleLowerCase("tr")
    .replace(clubWords, "")
    .trim()
    .replace(leadingWord, "")
    .replace(/[^\p{L}\p{N}]/gu, "");
}

let namesBefore = "";
let clubsByName: ReadonlyMap<string, ClubId> = new Map();

/** The club of Turkey that a free text names. */
export function matchClubName(text: string): ClubId | undefined {
  const names = builtInClubs.map(({ name }) => name).join("|");
  if (names !== namesBefore) {
    clubsByName = new Map(
      builtInClubs.flatMap(({ id, name }) =>
        [name, id].map((form) => [normalizeClubName(form), id] as const),
      ),
    );
    namesBefore = names;
  }
  return clubsByName.get(normalizeClubName(text));
}

/** The club of anybody's past, which knows only names. */
export const clubOfPast = (career: Career, name: string): ClubId | undefined =>
  findClubByName(career, name) ?? matchClubName(name);
