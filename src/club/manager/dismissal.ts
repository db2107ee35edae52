/*
 * Ends a manager's time at his club, by dismissal or by his own resignation. Both ways mark the
 * career as out of office, drop the contract and open talks, send a letter, write the season into
 * the history and lower the reputation. A dismissal also pays the compensation due, while a
 * resignation can be refused. During the season, offers from other clubs are then gathered; the
 * club itself stays set in the career, and letters and history rely on that.
 */
import { type Career, isUnemployed } from "../../career/career.ts";
import { pushInbox } from "../../career/inbox.ts";
import { addFinanceEntry, round3 } from "../../career/money/accounts.ts";
import { getLeagueRounds, isSeasonOver } from "../../career/pyramid/league_format.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { targetVerdict } from "../../career/pyramid/targets.ts";
import { getMyLeagueResults } from "../../career/pyramid/tiers.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import { competitionName } from "../../i18n/competitions.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText, markMoney } from "../../i18n/markers.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { Money, Week } from "../../model/ids.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import { getChairman } from "../board/chairman.ts";
import { compensationNow } from "./contract.ts";
import { recordSeasonHistory } from "./history.ts";
import { pickJobOffersAfterExit } from "./job_offers.ts";
import { changeReputation, clampReputation, reputationFloor, updateManagerReputation } from "./reputation.ts";

/** The board has lost its trust, a new chairman promised another manager, or the club went down. */
export type DismissalReason = "conf" | "election" | "relegated";

export function sackManager(career: Career, week: Week, reason: DismissalReason): void {
  const { goal, rep, club } = career;
  // Has to be worked out first, since leaving office deletes the contract it is based on.
  const compensation = compensationNow(career, week);
  if (compensation > 0) {
    const text = dualText("Teknik direktöre tazminat", "Compensation to the manager");
    // The amount is negative as it leaves the club's account; the same sum is added to what the
    // manager has earned.
    addFinanceEntry(career, week, text, -compensation, "hoca");
    career.earned = round3(career.earned + compensation);
  }
  leaveOffice(career, week);
  sendDismissal(career, week, reason, compensation);

  // From the league's last week on, the season counts as complete and the target can be judged.
  const isSeasonsEnd = week >= getLeagueRounds(career);
  const verdict = targetVerdict(getLeaguePosition(career), goal.target);
  // The verdict goes in only at the season's end. It also keeps an entry that would otherwise be
  // skipped for having no games and no trophies.
  recordSeasonHistory(career, week, {
    sacked: true,
    ...(isSeasonsEnd && { verdict }),
    ...(reason === "relegated" && { relegated: true }),
  });
  // At the season's end the result is weighed first, but only a loss carries over. From 16, a rise
  // to 20 still counts as 16 and the exit takes it to 8; a floor of 20 lifts that to 12, and a
  // floor of 30 would give 22 but is held at 16.
  const after = isSeasonsEnd ? updateManagerReputation(rep, clubReputation(club), verdict, false) : rep;
  // a great club's name helps nobody whom it has thrown out
  career.rep = Math.min(
    rep,
    Math.max(clampReputation(Math.min(rep, after) - 8), reputationFloor(career) - 8),
  );
  // After the last week the list of jobs is left as it is.
  if (!isSeasonsEnd) receiveOffers(career);
}

/** Gives the reason when he cannot go now. */
export function resignJob(career: Career): DualTextMarker | undefined {
  // Someone without a squad of his own is treated like someone out of work. This comes before the
  // check on the season, so he gets this answer even when the season is over.
  if (isUnemployed(career) || !getOwnSquad(career).length) {
    return dualText("Görevde değilsin.", "You are not in a job.");
  }
  if (isSeasonOver(career)) {
    return dualText("Sezon bitti; istifa için artık geç.", "The season is over. It's too late to resign.");
  }
  // The last week played is one before the current round: round 10 gives week 9. In round 1 it
  // stays at 1.
  const week = Math.max(1, career.round - 1);
  leaveOffice(career, week);
  // Both exits set the week of leaving, so this flag is what tells a resignation from a dismissal.
  career.quit = true;
  sendResignation(career, week);
  // Without a verdict, nothing is recorded if he had neither a league game nor a trophy.
  recordSeasonHistory(career, week, { sacked: true, quit: true });
  // Half of the 8 points that a dismissal takes.
  changeReputation(career, -4);
  receiveOffers(career);
  return undefined;
}

function leaveOffice(career: Career, week: Week): void {
  // Holds the week he left, not just a yes or no.
  career.sacked = week;
  delete career.deal;
  delete career.offices;
}

/** Who had asked for him already still wants him, and can wait now. */
function receiveOffers(career: Career): void {
  // Only club and round are carried over, so anything else attached to the earlier offer is
  // dropped.
  const earlier = (career.jobs ?? []).map(({ club, round }) => ({ club, round }));
  // A club that had already asked isn't listed twice; its earlier offer, with the earlier round,
  // wins.
  const others = pickJobOffersAfterExit(career).filter(({ club }) =>
    earlier.every((offer) => offer.club !== club),
  );
  // With no offers at all the field is removed rather than left as an empty list.
  if (earlier.length + others.length) career.jobs = [...earlier, ...others];
  else delete career.jobs;
}

function sendDismissal(career: Career, week: Week, reason: DismissalReason, compensation: Money): void {
  // Written after he has left office, so the letters may use club, goal and table but not the
  // contract.
  const { title, body } = dismissalLetters[reason](career);
  const paid = dualWith(
    "Sözleşmendeki tazminat ({amount}) hesabına yatırıldı.",
    "The compensation in your contract ({amount}) has been paid into your account.",
    { amount: markMoney(compensation) },
  );
  // The line on compensation appears only when something was paid. Relegation has its own tag; the
  // other two reasons share one.
  pushInbox(career, week, "yonetim", title, [...body, ...(compensation > 0 ? [paid] : []), farewell()], {
    tag: reason === "relegated" ? "relegated" : "sacked",
  });
}

interface Letter {
  title: DualTextMarker;
  body: DualTextMarker[];
}

/**
 * Each letter is a function, so positions and names are read when it is sent. The record type
 * demands an entry for each reason, so a new one won't compile without its letter.
 */
const dismissalLetters: Readonly<Record<DismissalReason, (career: Career) => Letter>> = {
  // The table position is mentioned only when it misses the target: 12th against a target of 9 is,
  // 9th isn't, since it would contradict the decision.
  conf: (career) => ({
    title: dualText("Görevine son verildi", "You have been sacked"),
    body: [
      dualText(
        "Hocam, yönetim kurulu olarak sonuçları değerlendirdik ve yollarımızı ayırma kararı aldık.",
        "Boss, the board has reviewed the results and decided to part ways.",
      ),
      ...(getLeaguePosition(career) > career.goal.target
        ? [
            dualWith(
              "{club} {pos}. sırada; oysa hedefimiz şuydu: {target}.",
              "{club} are {pos:th}; our target was {target}.",
              { ...standing(career), target: career.goal.text },
            ),
          ]
        : []),
    ],
  }),
  election: (career) => ({
    title: dualText("Yeni yönetimin kararı", "The new board's decision"),
    body: [
      dualWith(
        "Hocam, başkanımız {chairman} seçimde yeni bir teknik direktörle yola çıkma sözü vermişti.",
        "Boss, our chairman {chairman} promised during the election to start afresh with a new manager.",
        { chairman: getChairman(career, career.club).name },
      ),
      dualText(
        "Yönetim kurulu bu sözü tutma kararı aldı; yollarımızı ayırıyoruz.",
        "The board has decided to keep that promise; we are parting ways.",
      ),
    ],
  }),
  // In a career with a nation world the letter leaves out the name of the league below; otherwise
  // it names the second Turkish tier.
  relegated: (career) => ({
    title: dualText("Küme düştük", "We have been relegated"),
    body: [
      career.world.nation
        ? dualWith(
            "Hocam, {club} sezonu {pos}. sırada bitirdi ve küme düştü.",
            "Boss, {club} finished {pos:th} and have been relegated.",
            standing(career),
          )
        : dualWith(
            "Hocam, {club} sezonu {pos}. sırada bitirdi ve {league:dat} düştü.",
            "Boss, {club} finished {pos:th} and have been relegated.",
            { ...standing(career), league: competitionName("tur2") },
          ),
      dualText(
        "Yönetim kurulu olarak yeni bir sayfa açma kararı aldık; yollarımızı ayırıyoruz.",
        "The board has decided to turn a new page; we are parting ways.",
      ),
    ],
  }),
};

function sendResignation(career: Career, week: Week): void {
  const title = dualText("İstifan kabul edildi", "Your resignation has been accepted");
  // Before the league has any result a position would mean nothing, so the letter then speaks only
  // of the compensation.
  const body = [
    dualText(
      "Hocam, istifa mektubunu yönetim kurulu olarak aldık. Kararına saygı duyuyoruz.",
      "Boss, the board has received your letter of resignation. We respect your decision.",
    ),
    getMyLeagueResults(career).length === 0
      ? dualText(
          "Sözleşmeyi sen bozduğun için tazminat ödenmeyecek.",
          "As you are ending the contract, no compensation will be paid.",
        )
      : dualWith(
          "{club} şu an {pos}. sırada. Sözleşmeyi sen bozduğun için tazminat ödenmeyecek.",
          "{club} are currently {pos:th}. As you are ending the contract, no compensation will be paid.",
          standing(career),
        ),
    farewell(),
  ];
  pushInbox(career, week, "yonetim", title, body, { tag: "quit" });
}

/**
 * Still works after he has left, because leaving office doesn't clear the club.
 */
const standing = (career: Career) => ({ club: getClubName(career.club), pos: getLeaguePosition(career) });

const farewell = (): DualTextMarker =>
  dualText(
    "Emeğin için teşekkür ederiz. Sana yeni yolunda başarılar dileriz.",
    "Thank you for your work. We wish you every success in what comes next.",
  );
