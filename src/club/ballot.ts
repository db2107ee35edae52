/*
 * Lets the manager take part in the vote for player of the year. openAwardBallot draws up the list
 * once a season, stores it with no picks and sends the letter; castAwardVote then fills the picks
 * one at a time. The list is later the field for the whole jury, so whoever is missing here cannot
 * win.
 */
import type { Career } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { getCareerCountry } from "../career/pyramid/league_format.ts";
import { dualText } from "../i18n/markers.ts";
import type { Week } from "../model/ids.ts";
import { listAwardCandidates, mostGoalsAtHome } from "./award_candidates.ts";
import { awardEntry, mostBallotPicks, topByAwardScore } from "./award_votes.ts";

/* The manager's own vote for the player of the year. */

const fewestOnBallot = 3;

export function openAwardBallot(career: Career, week: Week): void {
  const { season, worldVote } = career;
  // Opening again would throw away the picks already made.
  if (worldVote?.season === season) return;
  const candidates = listAwardCandidates(career);
  const best = topByAwardScore(candidates);
  // nobody would leave out the man of whom the manager's league talks every week
  const most = mostGoalsAtHome(career);
  // The man with most goals may be missing from the candidates because his level is too low; then
  // nobody takes his place. The test for more than 0 keeps a league without goals from having a
  // top scorer.
  const scorer = candidates.find(
    ({ country, goals }) => country === getCareerCountry(career) && most > 0 && goals === most,
  );
  // He replaces the last of the list instead of being added, so its length stays the same.
  if (scorer && !best.includes(scorer)) best.splice(-1, 1, scorer);
  if (best.length < fewestOnBallot) return;
  career.worldVote = { season, list: best.map((candidate) => awardEntry(candidate, 0)), picks: [] };
  const title = dualText("Yılın oyuncusu: oy pusulan", "Player of the Year: your ballot");
  // The letter repeats the 6, 4 and 3 points and the top five as plain text, so changes to
  // awardBallotPoints must be made here too.
  pushInbox(
    career,
    week,
    "gece",
    title,
    [
      dualText(
        "Hocam, Dünya Futbol Gecesi'nin jürisinde 30 ülkenin futbol yazarlarının yanında sen de varsın.",
        "Boss, alongside football writers from 30 countries, you also sit on the World Football Night jury.",
      ),
      dualText(
        "Yılın oyuncusu için ilk üçünü seç: birincine 6, ikincine 4, üçüncüne 3 puan (jüri üyeleri ilk beşini yazar). Oylar ligin bitiminde sayılır; tören sezonun sonunda.",
        "Pick your top three for Player of the Year: 6 points for first, 4 for second, 3 for third (jurors list a top five). Votes are counted when the league ends; the ceremony is at the end of the season.",
      ),
    ],
    { ballot: season },
  );
}

/** The next of his three; without a player he begins again. Once the votes are counted nothing changes. */
export function castAwardVote({ season, worldVote, worldAwards = [] }: Career, key?: string): void {
  if (worldVote?.season !== season || worldAwards.some((awards) => awards.season === season)) return;
  const { picks, list } = worldVote;
  if (key === undefined) worldVote.picks = [];
  else if (
    picks.length < mostBallotPicks &&
    !picks.includes(key) &&
    list.some((entry) => entry.key === key)
  ) {
    // The order of the calls is the order of the vote: the first key gets 6 points, the third 3.
    picks.push(key);
  }
}
