/*
 * Runs the manager's second job with a national team: who offers it, what is expected, how his
 * name helps the side and how the job ends. Offers arrive as inbox letters and become natJob when
 * accepted in time; withNationalCoach then wraps the matches and adds to the job's record. On
 * leaving, the job moves to natPast, where the next round of offers looks to keep the last
 * federation from asking again in the same season. Expectations and the reputation required both
 * follow from the world rank.
 */
import { type Career, getSeasonSeed } from "../../career/career.ts";
import { isInboxItemActionable, pushInbox } from "../../career/inbox.ts";
import { changeReputation } from "../../club/manager/reputation.ts";
import { countryName } from "../../i18n/countries.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { clamp } from "../../model/clamp.ts";
import { SeededRandom } from "../../model/random.ts";
import { type NationResult, nationRank, nationRankingTable } from "../rankings/national_teams.ts";
import { tournamentStages } from "../rankings/tournaments.ts";
import type { Rankings, TournamentId, TournamentReach } from "../records.ts";

/* The manager of a club may lead a national team as well. */

/** What a nation of this rank asks of its manager. */
export const nationalTeamRepNeeded = (rank: number): number => clamp(85 - 0.6 * rank, 12, 82);

/** How far a nation of this rank has to come. */
export function tournamentStageForRank(rank: number, id: TournamentId): TournamentReach {
  // The worst ranks that are still expected to reach the quarter-finals, the last 16 and the last
  // 32. Rank 10 has to reach the last 16 at the \"wc\" but the quarter-finals elsewhere. The 0
  // matches no rank, so outside the \"wc\" a nation below 40 is only expected to play the group.
  const [quarter, sixteen, thirtyTwo] = id === "wc" ? [8, 20, 40] : [15, 40, 0];
  if (rank <= quarter!) return "qf";
  if (rank <= sixteen!) return "ko16";
  return rank <= thirtyTwo! ? "ko32" : "g";
}

/** Of the manager's reputation. */
export function tournamentRepChange(id: TournamentId, reach: TournamentReach): number {
  // Other tournaments count half, and Math.round takes halves upwards: 5 becomes 3, but -3 becomes
  // -1 and not -2.
  const atWorldChampionship = { g: -3, ko32: 0, ko16: 1, qf: 3, sf: 5, f: 8, c: 14 }[reach];
  return id === "wc" ? atWorldChampionship : Math.round(atWorldChampionship / 2) || 0;
}

/** Whether the federation parts with him: a stage less than expected is forgiven. */
export function isFailure(rank: number, id: TournamentId, reach: TournamentReach): boolean {
  // Rank 10 at the \"wc\" is expected in the last 16: going out in the last 32 is forgiven, going
  // out in the group is not. This relies on tournamentStages running from the earliest stage to
  // the title.
  const expected = tournamentStageForRank(rank, id);
  return tournamentStages.indexOf(reach) < tournamentStages.indexOf(expected) - 1;
}

/** Elo points that his name is worth. */
export const repScore = (reputation: number): number => Math.round(15 + 0.3 * Math.min(100, reputation));

export interface NationalRecord {
  won: number;
  drawn: number;
  lost: number;
}

/** What the manager's national team plays, it plays with him. Tells how it did; nothing without a match. */
export function withNationalCoach(
  { natJob, ranks, rep }: Career,
  play: () => readonly NationResult[],
): NationalRecord | undefined {
  // Without a job, or with a nation that is not in the rankings, the matches are still played,
  // only without bonus or record.
  const team = natJob && ranks.nations[natJob.nat];
  if (!team) {
    play();
    return undefined;
  }
  // Kept in a constant so that exactly the same amount is taken off again. A reputation of 50
  // gives 30 points, which are there only while play runs; what the matches themselves win or lose
  // stays in elo.
  const bonus = repScore(rep);
  team.elo += bonus;
  // The score is seen from the home side: 1 for a win, 0.5 for a draw, 0 for a defeat. Away from
  // home it is turned round, so a 0 becomes a win for the manager's team.
  const scores = play().flatMap(([home, away, score]) =>
    home === natJob.nat ? [score] : away === natJob.nat ? [1 - score] : [],
  );
  team.elo -= bonus;
  const count = (wanted: number): number => scores.filter((score) => score === wanted).length;
  const record = { won: count(1), drawn: count(0.5), lost: count(0) };
  natJob.w += record.won;
  natJob.d += record.drawn;
  natJob.l += record.lost;
  return scores.length ? record : undefined;
}

/** The nation that asks him: his own, if it is among those that would have him. */
export function nationalJobOffer(
  rankings: Rankings,
  reputation: number,
  own: string | undefined,
  disappointed: ReadonlySet<string>,
  barred: string | undefined,
  random: SeededRandom,
): string | undefined {
  // A draw above 0.6 ends it before a single nation is looked at.
  if (random.next() > 0.6) return undefined;
  const keen = nationRankingTable(rankings).filter(({ code, rank }) => {
    // Drawn for each nation before the other conditions, so reputation or a barred federation does
    // not shift the numbers the later nations get.
    const isInterested = random.next() < (disappointed.has(code) ? 0.35 : 0.1);
    return (
      isInterested &&
      code !== barred &&
      nationalTeamRepNeeded(rank) - (code === own ? 12 : 0) <= reputation + 4
    );
  });
  // If his own nation is not keen, the first in table order gets him. Rank 50 needs a reputation
  // of 55: with 40 he falls short even with the 4 points of tolerance, but his own nation asks 12
  // less, and 43 is within 44.
  return (keen.find(({ code }) => code === own) ?? keen[0])?.code;
}

/** Before a season, to a manager who has only his club; not from the federation that he has just parted with. */
export function offerNationalTeam(career: Career): void {
  // Nobody is asked while he has a national team, so an accepted job is not overwritten by a later
  // offer.
  const { natJob, natPast = [], ranks, rep, nat, season, summer } = career;
  if (natJob) return;
  const random = new SeededRandom((getSeasonSeed(career) ^ 371998) >>> 0);
  // Teams that got no further than the group in this year's tournaments; they are likelier to look
  // for a manager. Results of another year do not count.
  const disappointed = new Set(
    summer?.year !== season
      ? []
      : summer.results.flatMap(({ teams, games }) => {
          // Stages that begin with \"g\" are group games, so this collects the teams that played
          // at least one knockout match.
          const wentOn = new Set(games.flatMap(({ s, a, b }) => (s.startsWith("g") ? [] : [a, b])));
          return teams.filter((code) => !wentOn.has(code));
        }),
  );
  const left = natPast.at(-1);
  // Only the latest job counts, and only if it ended in this season; a year later the same
  // federation may ask again.
  const barred = left?.until === season ? left.nat : undefined;
  const code = nationalJobOffer(ranks, rep, nat, disappointed, barred, random);
  if (!code) return;
  const values = { country: countryName(code), rank: nationRank(ranks, code)! };
  const title = dualWith(
    "{country} milli takımı seni istiyor",
    "{country} want you as national team manager",
    values,
  );
  const body = [
    dualWith(
      "{country} federasyonu (dünya sıralamasında {rank}.) yeni teknik direktörünü arıyor; listesinin başında sen varsın.",
      "The {country} federation ({rank:th} in the world ranking) is looking for a new manager and you are their first choice.",
      values,
    ),
    dualText(
      "Görev kulübündeki işinle birlikte yürür: milli aralarda ve yazın turnuvalarda takımın başındasın. Başarı itibarını büyütür; beklentinin çok altında kalırsan federasyon yollarını ayırır.",
      "The job runs alongside your club role: you lead the side in international breaks and summer tournaments. Success grows your reputation; fall far short of expectations and the federation will part ways with you.",
    ),
  ];
  // The season goes with the offer, so the letter keeps the year it was meant for.
  pushInbox(career, 0, "tff", title, body, { natOffer: { nat: code, season } });
}

/** Why not, or nothing. */
export function answerNationalTeamOffer(
  career: Career,
  letterId: number,
  isAccepted: boolean,
): DualTextMarker | undefined {
  const letter = career.inbox.find(({ id }) => id === letterId);
  // A letter that has a verdict is treated as gone, so an offer can be answered just once.
  if (!letter?.natOffer || letter.verdict) return dualText("Teklif bulunamadı.", "Offer not found.");
  if (!isInboxItemActionable(career, letter)) {
    // Marked as expired on the attempt to answer; further attempts then find no open offer.
    letter.verdict = "expired";
    return dualText("Bu teklifin süresi geçti.", "This offer has expired.");
  }
  letter.verdict = isAccepted ? "accepted" : "rejected";
  if (isAccepted) {
    // The record starts from zero even if he has led this nation before; the earlier spell stays
    // in natPast.
    career.natJob = { nat: letter.natOffer.nat, since: career.season, w: 0, d: 0, l: 0 };
    changeReputation(career, 2);
  }
  return undefined;
}

export function leaveNationalTeamJob(career: Career, reason: "quit" | "sacked" = "quit"): void {
  const { natJob, natPast = [], round, season } = career;
  if (!natJob) return;
  // A new array with a copy of the job, its last season added. This has to happen before natJob is
  // deleted; the letter below still reads the local reference.
  career.natPast = [...natPast, { ...natJob, until: season }];
  delete career.natJob;
  const { nat, w, d, l } = natJob;
  const values = { nation: countryName(nat), w, d, l };
  const isOwnWish = reason === "quit";
  const title = isOwnWish
    ? dualWith("{nation} görevinden ayrıldın", "You have left the {nation} job", values)
    : dualWith("{nation} federasyonu yollarını ayırdı", "{nation} have parted ways with you", values);
  pushInbox(career, Math.max(0, round - 1), "tff", title, [
    dualWith(
      "Görev süren: {w} galibiyet, {d} beraberlik, {l} yenilgi.",
      "Your record: won {w}, drawn {d}, lost {l}.",
      values,
    ),
    isOwnWish
      ? dualText("Federasyon emeğin için teşekkür ediyor.", "The federation thanks you for your work.")
      : dualText(
          "Turnuvadaki sonuç federasyonun beklentisinin çok altında kaldı.",
          "The tournament result fell well short of the federation's expectations.",
        ),
  ]);
}
