/*
 * Writes the letters that the week brings to the manager's inbox: from the press, the league, the
 * board and his assistant. Each sender reads the career, chooses its sentences in Turkish and
 * English together, and hands them to pushInbox under the given week. Those on table news, title,
 * derby and expiring contracts decide for themselves whether there is anything to say; the others
 * write whenever they are called, so the caller must pick the right week.
 */
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { hasRecentNews } from "../../media/news/items.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { TierRound, Week } from "../../model/ids.ts";
import { tacticPresetName } from "../../model/tactics.ts";
import { listExpiringPlayers } from "../../transfers/expiring_contracts.ts";
import { isDerby } from "../../world_data/derbies.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { getNextEventDay, nextGame } from "../next_game.ts";
import { getMyRoundDay } from "../pyramid/dates.ts";
import { getRecentLeagueForm } from "../pyramid/form.ts";
import { getLeagueRounds } from "../pyramid/league_format.ts";
import { isPromoted, isRelegated } from "../pyramid/season_outcome.ts";
import { getLeaguePosition, getMyLeagueTable, getTopLeagueTable } from "../pyramid/tables.ts";
import { findNextLeagueFixture } from "../pyramid/tier_weeks.ts";
import { getMyLeagueRounds } from "../pyramid/tiers.ts";
import { takeWording } from "../wordings.ts";

/** Weeks between two letters about the top of the table. */
const topNewsPause = 6;

/** Below it the board's barometer stands on rain. */
const leastTrust = 40;

/** After a round of the manager's league that is not the last; the places are those before and after it. */
export function sendTableNews(
  career: Career,
  week: Week,
  round: TierRound,
  before: number,
  after: number,
): void {
  // After the last round nothing is sent from here, neither on the top nor on defeats.
  if (round >= getMyLeagueRounds(career)) return;
  // Without an earlier letter the pause counts as long over.
  const lastTop = career.inbox.filter(({ tag }) => tag === "top").at(-1)?.round ?? -Infinity;
  // Only a club that has just climbed to the top is news, not one that stays there, and the first
  // two rounds say too little. After a letter in week 3 the next can come in week 9 at the
  // earliest.
  if (after === 1 && before !== 1 && round >= 3 && week - lastTop >= topNewsPause) {
    const [first, second] = getMyLeagueTable(career);
    const values = { n: round, club: getClubName(career.club) };
    const body = [
      // the paper waits until nobody has as many points
      first?.pts === second?.pts
        ? dualWith(
            "{n}. haftanın ardından {club} liderlik koltuğunda.",
            "After week {n}, {club} sit top of the table.",
            values,
          )
        : dualWith(
            "{n}. haftanın ardından {club} liderlik koltuğunda. Gazeteler manşetten verdi.",
            "After week {n}, {club} sit top of the table. It's on every front page.",
            values,
          ),
      dualText("Taraftarın beklentisi yükseliyor.", "The fans' expectations are rising."),
    ];
    // The tag is what the search above goes by; without it the pause would never hold.
    pushInbox(career, week, "basin", dualText("Zirvede", "Top of the table"), body, { tag: "top" });
  }
  // what his predecessor has lost is not his, and a fourth defeat has been expected
  const games = career.stintFrom > 1 ? career.board.recent.length : 4;
  // whom it has warned, the board no longer tells that it trusts him
  if (!career.board.warned && /^MMM(?!M)/.test(getRecentLeagueForm(career, 4).slice(0, games).join(""))) {
    // The pattern wants three defeats at the start of the form and no fourth behind them, so a
    // longer losing run does not bring the same letter every week. For a manager who came during
    // the season the form is first cut to his own games: after two of them it cannot match, and
    // after three a fourth defeat from before his time does not hold the letter back.
    pushInbox(career, week, "yonetim", dualText("Son üç lig maçı", "The last three league games"), [
      takeWording(career, "board.defeats", [0, 1])
        ? dualText(
            "Hocam, son üç lig maçından puan çıkmadı; yönetim kurulunun ilk gündemi buydu.",
            "Boss, there were no points in the last three league games; that was the first thing the board talked about.",
          )
        : dualText(
            "Hocam, ligde üst üste üç mağlubiyet yönetimi rahatsız etti.",
            "Boss, three league defeats in a row have unsettled the board.",
          ),
      career.board.conf < leastTrust
        ? dualText(
            "Güvenimiz azaldı. Önümüzdeki maçlarda toparlanmamız şart.",
            "Our confidence has dropped. We must recover in the coming games.",
          )
        : dualText(
            "Sana güveniyoruz; ama bu gidişin dönmesi gerekiyor.",
            "We trust you, but this run has to turn around.",
          ),
    ]);
  }
}

/** From now on the manager's club meets those of its group alone, in some countries with half its points. */
export function sendSplitLetter(career: Career, week: Week): void {
  // Needs a career whose league has already split, with the manager's club in the top league's
  // table; otherwise the lookups here fail.
  const { top, cut } = career.split!;
  // These points are already halved. The letter gets the old sum by adding back what was cut from
  // the club: 16 left and 17 cut make 33. Adding back is exact, while doubling 16 would give 32.
  const { pts } = getTopLeagueTable(career).find(({ club }) => club === career.club)!;
  const title = top.includes(career.club)
    ? dualText("Şampiyonluk grubundayız", "We're in the championship group")
    : dualText("Küme düşme grubundayız", "We're in the relegation group");
  // The games left are the league's rounds less the week, which holds as long as the week passed
  // in is also the number of rounds played. The sentence on halved points is left out where the
  // split cuts none.
  pushInbox(career, week, "tff", title, [
    dualWith(
      "Lig ikiye ayrıldı: kalan {n} maçın hepsi kendi grubumuzdaki takımlarla.",
      "The league has split in two: the last {n} games are all against clubs from our own group.",
      { n: getLeagueRounds(career) - week },
    ),
    ...(cut
      ? [
          dualWith(
            "Herkesin puanı yarıya indi: {before} puanımız {after} oldu.",
            "Everybody's points have been halved: our {before} are now {after}.",
            { before: pts + cut[career.club]!, after: pts },
          ),
        ]
      : []),
  ]);
}

/** The title may be won weeks before the last game: nobody waits until then. */
export function sendTitleLetter(career: Career, week: Week): void {
  // No points are counted here: the news that the title is decided must already have been written
  // when this is called. Without such news of the manager's own club there is no letter.
  if (!hasRecentNews(career, "clinch", career.club, week, 1)) return;
  pushInbox(career, week, "yonetim", dualText("Şampiyonuz!", "We are the champions!"), [
    dualWith(
      "Hocam, {club} ligin bitmesini beklemedi: şampiyonluğu kimse elimizden alamaz.",
      "Boss, {club} didn't wait for the season to end: nobody can take the title from us now.",
      { club: getClubName(career.club) },
    ),
    dualText(
      "Yönetim kurulu adına tebrikler. Bu gece bütün şehir sokakta.",
      "Congratulations on behalf of the board. Tonight the whole city is out on the streets.",
    ),
  ]);
}

/**
 * Looks at the next league game only. The letter goes out if that is a derby and lies less than
 * seven days after the next event of the calendar: with six days between them it is sent, with
 * seven it is not.
 */
export function sendDerbyWeekMail(career: Career, week: Week): void {
  const fixture = findNextLeagueFixture(career);
  // At the end of the league there is no next game, and so no letter.
  if (!fixture || !isDerby(fixture.home, fixture.away)) return;
  // after the winter break a cup game may come weeks before it
  if (getMyRoundDay(career, fixture.round) - getNextEventDay(career) >= 7) return;
  // The derby may be at home or away, so the rival is whichever side is not ours. He must be among
  // the world's clubs, as his style of play is read from there.
  const rival = fixture.home === career.club ? fixture.away : fixture.home;
  const { style } = career.world.clubs[rival]!;
  const opponent = getClubName(rival);
  const title = dualWith("Derbi haftası: {opponent}", "Derby week: {opponent}", { opponent });
  pushInbox(career, week, "yardimci", title, [
    dualWith(
      "Hocam, ligde sıradaki maç {opponent} ile. Oyuncular bu haftayı bekliyordu.",
      "Boss, next up in the league is {opponent}. The players have been waiting for this week.",
      { opponent },
    ),
    dualWith(
      "Rakibin oyun anlayışı: {style}. Taktiği ona göre kurmak isteyebilirsin.",
      "Their style is {style}. You may want to set up the tactics for it.",
      { style: dualFromFunction(() => tacticPresetName(style)) },
    ),
  ]);
}

/**
 * A smaller place is a better one. With a target of 4, places up to 4 are on course, 5 and 6 are
 * just behind, and from 7 on the board demands a recovery.
 */
export function sendMidSeasonReview(career: Career, week: Week): void {
  const pos = getLeaguePosition(career);
  const { target, text } = career.goal;
  // After three straight defeats the board does not add that he should keep it up, even if the
  // place is still good enough. With fewer than three games played this is false.
  const hasLostThree = getRecentLeagueForm(career, 3).join("") === "MMM";
  pushInbox(career, week, "yonetim", dualText("Devre arası değerlendirmesi", "Mid-season review"), [
    dualWith("İlk yarıyı {pos}. sırada bitirdik.", "We reached the halfway point in {pos:th} place.", {
      pos,
    }),
    pos <= target
      ? hasLostThree
        ? dualWith("Hedefimiz {target}; şu an yolundayız.", "Our target is {target}, and we are on course.", {
            target: text,
          })
        : dualWith(
            "Hedefimiz {target}; şu an yolundayız. Böyle devam.",
            "Our target is {target}, and we are on course. Keep it up.",
            { target: text },
          )
      : pos - target <= 2
        ? dualWith(
            "Hedefimiz {target}; az gerideyiz. İkinci yarıda farkı kapatalım.",
            "Our target is {target}, and we are just behind. Let's close the gap in the second half.",
            { target: text },
          )
        : dualWith(
            "Hedefimiz {target}; şu an gerideyiz. İkinci yarıda toparlanmamız şart.",
            "Our target is {target}, and we are behind. We must recover in the second half.",
            { target: text },
          ),
  ]);
}

/** The manager's own contract ends with the season; a board that trusts him wants to talk. */
export function sendContractLetter(career: Career, week: Week): void {
  const ending = dualText(
    "Hocam, sözleşmen sezonun sonunda bitiyor.",
    "Boss, your contract ends this season.",
  );
  // This line is higher than leastTrust: with a confidence of 45 the board still says after three
  // defeats that it trusts him, but does not offer a new contract here.
  if (career.board.conf < 50) {
    pushInbox(career, week, "yonetim", dualText("Sözleşmen bitiyor", "Your contract is ending"), [
      ending,
      dualText(
        "Yönetim kurulu kararını sezonun sonunda verecek.",
        "The board will decide at the end of the season.",
      ),
    ]);
    return;
  }
  const wish = dualText(
    "Yönetim kurulu seninle devam etmek istiyor. Uygun olduğunda masaya oturalım.",
    "The board wants to carry on with you. Let's sit down when you're ready.",
  );
  const title = dualText("Sözleşmeni uzatalım", "Let's extend your contract");
  // Only this letter carries the renew mark; the cooler one above goes out without it, as it
  // invites nobody to talks.
  pushInbox(career, week, "yonetim", title, [ending, wish], { renew: true });
}

/** One more is named too: he is not "others". */
const mostNames = 6;

/**
 * The list of expiring contracts decides who is named, not the squad alone: a player lent out by
 * the club belongs in the letter, a borrowed one does not.
 */
export function sendExpiringContracts(career: Career, week: Week): void {
  const leaving = listExpiringPlayers(career);
  if (!leaving.length) return;
  // Seven players are all named; with eight, six names are followed by "and others", which then
  // stands for two at least.
  const hasMore = leaving.length > mostNames + 1;
  // The number counts everybody, even where the names are cut short. An undefined end makes slice
  // keep the whole list.
  const values = {
    n: leaving.length,
    names: leaving
      .slice(0, hasMore ? mostNames : undefined)
      .map(({ name }) => name)
      .join(", "),
  };
  // Only the shorter sentence needs a singular in English, since the other starts at eight
  // players.
  pushInbox(career, week, "yardimci", dualText("Sözleşmesi bitenler", "Expiring contracts"), [
    hasMore
      ? dualWith(
          "Hocam, sezon sonunda {n} oyuncunun sözleşmesi bitiyor: {names} ve diğerleri.",
          "Boss, {n} players are out of contract at the end of the season: {names} and others.",
          values,
        )
      : dualWith(
          "Hocam, sezon sonunda {n} oyuncunun sözleşmesi bitiyor: {names}.",
          "Boss, {n} {n:player is|players are} out of contract at the end of the season: {names}.",
          values,
        ),
    dualText(
      "Kalmalarını istediklerinin sözleşmesini uzat (Kadro → oyuncu → Uzat); uzatmadıkların sezon sonunda serbest kalır.",
      "Extend the ones you want to keep (Squad → player → Extend); the rest leave on a free at the end of the season.",
    ),
  ]);
}

/** What followed the last round stands between the place and the verdict. */
export function sendSeasonOverLetter(career: Career, week: Week, playoff: DualTextMarker[] = []): void {
  const pos = getLeaguePosition(career);
  const { target, text } = career.goal;
  // the last game may have won back more than the place has cost
  const { conf, prev = 100 } = career.board;
  // If any game is still to come after the league, only the league is called over.
  const title = nextGame(career)
    ? dualText("Lig bitti", "The league season is over")
    : dualText("Sezon bitti", "The season is over");
  // The order of the verdicts matters. A reached target counts only without relegation, so a club
  // that goes down is never thanked for its place. Promotion comes next and outweighs a missed
  // target: asked for 2nd, a club that goes up from 4th reads that nobody will ask. Only then is a
  // missed target named, with lost trust if confidence is below its previous value. Where no
  // previous value is kept, 100 stands in for it, so anything less reads as a loss.
  pushInbox(career, week, "yonetim", title, [
    pos === 1
      ? dualText(
          "Ligi 1. sırada bitirdik: şampiyonuz! Tebrikler hocam.",
          "We finished top: we are champions! Congratulations, boss.",
        )
      : dualWith("Ligi {pos}. sırada bitirdik.", "We finished the league {pos:th}.", { pos }),
    ...playoff,
    pos <= target && !isRelegated(career)
      ? dualWith(
          "Hedefimizi tutturduk: {target}. Yönetim kurulu adına teşekkür ederim.",
          "Our target was {target} and we achieved it. Thank you on behalf of the board.",
          { target: text },
        )
      : isPromoted(career)
        ? dualWith(
            "Hedefimiz şuydu: {target}. Kaçıncı bitirdiğimizi kimse sormaz: üst lige çıkıyoruz!",
            "Our target was {target}. Nobody will ask where we finished: we're going up!",
            { target: text },
          )
        : conf < prev
          ? dualWith(
              "Hedefimizi tutturamadık: {target}. Yönetimin sana güveni azaldı.",
              "Our target was {target}; we fell short. That has cost you some of the board's trust.",
              { target: text },
            )
          : dualWith("Hedefimizi tutturamadık: {target}.", "Our target was {target}; we fell short.", {
              target: text,
            }),
  ]);
}
