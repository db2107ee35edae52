/*
 * Holds the yearly awards, keeps them in the career and tells the manager by letter.
 * holdAwardsNight collects candidates, jury and the manager's vote of this season, has the awards
 * built, stores them and passes them to describeNight for the text. The stored awards also close
 * the manager's vote, and listPlayerAwards reads them later to find what one player has won.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { dualWith } from "../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import { getClubName } from "../model/club_registry.ts";
import type { Week } from "../model/ids.ts";
import { associationTable } from "../world_data/rankings/coefficients.ts";
import { listAwardCandidates } from "./award_candidates.ts";
import { buildSeasonAwards } from "./award_votes.ts";
import type { AwardEntry, SeasonAwards } from "./records.ts";

/**
 * With fewer there is no night at all: nothing is stored and no letter is sent. It also makes sure
 * that there is a winner to write about.
 */
const fewestCandidates = 12;
/**
 * The ballot letter names 30 countries in its fixed text, so the two must change together.
 */
const jurors = 30;
const mostSeasons = 12;

/** At the season's end the best of the world are honoured. */
export function holdAwardsNight(career: Career, week: Week): void {
  const { season, worldAwards = [], worldVote, ranks } = career;
  // A second call in the same season must not add awards or send the letter again.
  if (worldAwards.some((awards) => awards.season === season)) return;
  const candidates = listAwardCandidates(career);
  if (candidates.length < fewestCandidates) return;
  const jury = associationTable(ranks)
    .slice(0, jurors)
    .map(({ id }) => id);
  // A vote left from an earlier season is ignored. With an empty list the jury chooses from all
  // candidates.
  const { picks = [], list = [] } = worldVote?.season === season ? worldVote : {};
  const ballot = list.map(({ key }) => key);
  const awards = buildSeasonAwards(season, candidates, jury, getSeasonSeed(career), picks, ballot);
  // Makes a new array in which the oldest season drops out once there are more than twelve.
  career.worldAwards = [...worldAwards, awards].slice(-mostSeasons);
  pushInbox(
    career,
    week,
    "gece",
    dualText("Dünya Futbol Gecesi", "World Football Night"),
    describeNight(career, awards),
    { gala: season },
  );
}

function describeNight(
  career: Career,
  { player, young, xi, voters, ballot }: SeasonAwards,
): DualTextMarker[] {
  // There is a winner whenever holdAwardsNight gets this far, so best is read without a test
  // below. The young list can be empty, and its line is then left out.
  const [best] = player;
  const [talent] = young;
  const isOurs = ({ club }: AwardEntry): boolean => club === career.club;
  const ours = xi.filter(isOurs).map(({ name }) => name);
  // A man the manager voted for may have missed the final list, so the names on his ballot are
  // searched as well; a key in neither gives "?".
  const nameOf = (key: string): string =>
    [...player, ...(career.worldVote?.list ?? [])].find((entry) => entry.key === key)?.name ?? "?";
  return [
    dualWith(
      "Yılın oyuncusu: {name} ({club}). {voters} jüri üyesinin {firsts:poss} onu birinci yazdı; toplam {pts} puan.",
      "Player of the Year: {name} ({club}). {firsts} of the {voters} jurors put him first; {pts} points in total.",
      { name: best!.name, club: getClubName(best!.club), voters, firsts: best!.firsts ?? 0, pts: best!.pts },
    ),
    ...(talent
      ? [
          dualWith("Yılın genç oyuncusu: {name} ({club}).", "Young Player of the Year: {name} ({club}).", {
            name: talent.name,
            club: getClubName(talent.club),
          }),
        ]
      : []),
    ...(isOurs(best!)
      ? [
          dualText(
            "Yılın oyuncusu bizim kulübümüzden! Tebrikler hocam.",
            "The Player of the Year is one of ours! Congratulations, boss.",
          ),
        ]
      : []),
    ...(ours.length
      ? [
          dualWith("Yılın 11'inde kulübümüzden: {names}.", "Ours in the Team of the Year: {names}.", {
            names: ours.join(", "),
          }),
        ]
      : []),
    ...(ballot
      ? [
          dualWith("Senin oyun: {list}.", "Your vote: {list}.", {
            list: ballot.map((key, i) => `${i + 1}. ${nameOf(key)}`).join(", "),
          }),
        ]
      : []),
  ];
}

export interface PlayerAward {
  season: number;
  /** in the team of the year: "xi" */
  what: "player" | "young" | "xi";
}

/** Oldest first. The key is his `awardKey`. */
export function listPlayerAwards(
  { worldAwards = [] }: Pick<Career, "worldAwards">,
  key: string,
): PlayerAward[] {
  // For player and young only the winner counts, not the places behind him, while any place in the
  // team of the year does. One man can thus have up to three awards from a season, in this order.
  return worldAwards.flatMap(({ season, player, young, xi }) => [
    ...(player[0]?.key === key ? [{ season, what: "player" } as const] : []),
    ...(young[0]?.key === key ? [{ season, what: "young" } as const] : []),
    ...(xi.some((entry) => entry.key === key) ? [{ season, what: "xi" } as const] : []),
  ]);
}
