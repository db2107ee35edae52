/*
 * Builds the letters that greet a manager at the start of a career and pushes them to his inbox,
 * two from the board and one from his assistant. A letter is a title and a list of paragraphs in
 * Turkish and English, and a paragraph that applies only sometimes is spread in from an array that
 * may be empty. Wording that must be worked out, such as a date or a list of names, is handed over
 * as a function. The code only reads the career, so club, contract, fixtures, finances, squads and
 * tactics must be in place before the letters are sent.
 */
import { describeManagerContract } from "../../club/manager/contract.ts";
import { hardBargainNote } from "../../club/manager/contract_talks.ts";
import { calendarYearLeague } from "../../competitions/calendar/country_calendars.ts";
import { formatDayInWords } from "../../competitions/calendar/day_texts.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { joinList } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText, makeDualTextObject, markMoney } from "../../i18n/markers.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { rateMainRole } from "../../model/ability.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { tacticPresetName } from "../../model/tactics.ts";
import { wageBudgetRoom } from "../../transfers/wage_room.ts";
import { getTransferWindowDays } from "../../transfers/windows.ts";
import { lines, meanOfStarters } from "../../world_data/people/lines.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { clubReputation } from "../../world_data/people/values.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { wageBill } from "../money/wage_bill.ts";
import { getCareerCountry } from "../pyramid/league_format.ts";
import { findFirstFixture } from "../pyramid/tier_weeks.ts";
import { getMyLeagueClubs } from "../pyramid/tiers.ts";
import { getOwnSquad } from "../whereabouts.ts";

/** From the board, on the manager's first day. */
export function sendWelcome(career: Career, penalty: number, walkedOut: boolean): void {
  // The contract must already be on the career: deal is asserted, and the second paragraph
  // describes it.
  const { club, goal, deal } = career;
  // Paragraphs appear in the order written here. The newcomer's paragraph needs a start of "zero",
  // the one about inexperience a penalty above 0, and the bargaining note a true walkedOut. None
  // of them excludes another, so the letter has between three and six paragraphs and ends with the
  // first match.
  pushInbox(career, 0, "yonetim", dualText("Hoş geldin hocam", "Welcome, boss"), [
    dualWith(
      "{club} ailesine hoş geldin. Sözleşmeni imzaladığın gün sana güvenimizi söyledik, yine söylüyoruz.",
      "Welcome to the {club} family. We told you we trusted you the day you signed, and we say it again.",
      { club: getClubName(club) },
    ),
    dualWith(
      "Bu sezon senden beklentimiz: {goal}. Sözleşmen {contract}.",
      "What we expect this season: {goal}. Your contract {contract}.",
      { goal: goal.text, contract: describeManagerContract(deal!) },
    ),
    ...(career.start === "zero" ? [welcomeNewcomer(career)] : []),
    ...(penalty > 0
      ? [
          dualText(
            "Basında tecrübesizliğin konuşuluyor. Yönetim kurulu sana güveniyor, ama sabrımız sınırsız değil.",
            "The press is talking about your lack of experience. The board trusts you, but our patience has limits.",
          ),
        ]
      : []),
    ...(walkedOut ? [hardBargainNote()] : []),
    announceFirstMatch(career),
  ]);
}

/**
 * Chooses between two versions of the same encouragement by whether the manager's past is known
 * here.
 */
function welcomeNewcomer({ rep, club, past }: Career): DualTextMarker {
  // A past of "pro" or "intl" is enough at whatever club, while "amateur" also needs a reputation
  // at least equal to the club's. An amateur with 40 is known at a club of 40 but not at one of
  // 41. Another past, or none, counts as unknown however high the reputation.
  const isKnown = past === "pro" || past === "intl" || (past === "amateur" && rep >= clubReputation(club));
  return !isKnown
    ? dualText(
        "Bu ligde seni pek tanıyan yok; biz sana şans verdik. Başarı gelirse büyük kulüpler de kapını çalar.",
        "Few people in this league know you; we gave you a chance. Bring success and the big clubs will come knocking.",
      )
    : dualText(
        "Futbol geçmişin bize güven verdi. Başarı gelirse büyük kulüpler de kapını çalar.",
        "Your playing career gave us confidence. Bring success and the big clubs will come knocking.",
      );
}

/**
 * Names the other side of the first league fixture and says where it is played. The result of
 * findFirstFixture is asserted, so the fixture list has to exist before this is called.
 */
export function announceFirstMatch(career: Career): DualTextMarker {
  const { home, away } = findFirstFixture(career)!;
  // Only the home side is compared. The other branch takes it that the club plays away, which
  // holds as long as the fixture is one of its own.
  return home === career.club
    ? dualWith(
        "Ligde ilk maçımız evimizde {opponent} ile. Kolay gelsin.",
        "Our first league game is at home to {opponent}. Good luck.",
        { opponent: getClubName(away) },
      )
    : dualWith(
        "Ligde ilk maçımız deplasmanda {opponent} ile. Kolay gelsin.",
        "Our first league game is away at {opponent}. Good luck.",
        { opponent: getClubName(home) },
      );
}

/** Of the wage budget. */
const tightRoom = 0.08;

/** From the board: what he can spend, and until when. */
export function sendWindowLetter(career: Career): void {
  const { fin } = career;
  // Only the last day is needed, so the first element of the pair is skipped.
  const [, lastDay] = getTransferWindowDays(career, 0);
  // The calendar of the league changes the title alone; the paragraphs below are the same for both
  // kinds.
  const title = calendarYearLeague(getCareerCountry(career))
    ? dualText("Sezon öncesi transfer dönemi açık", "The pre-season window is open")
    : dualText("Yaz transfer dönemi açık", "The summer window is open");
  // The warning about wages comes when the room left is below 8% of the wage budget. With a budget
  // of 10,000,000 the limit is 800,000: room of 700,000 adds the paragraph and room of 900,000
  // does not. Negative room adds it too, as long as the budget itself is not negative.
  pushInbox(career, 0, "yonetim", title, [
    dualWith(
      "Transfer dönemi {date} tarihine kadar açık. Bütçen {transfer}; maaşlar için yıllık {wages}.",
      "The window is open until {date}. Your budget is {transfer}, with {wages} a year for wages.",
      {
        date: dualFromFunction(() => formatDayInWords(lastDay)),
        transfer: markMoney(fin.transferBudget),
        wages: markMoney(fin.wageBudget),
      },
    ),
    ...(wageBudgetRoom(career) < tightRoom * fin.wageBudget
      ? [
          dualWith(
            "Bunun {bill} kadarı sözleşmelere gidiyor: iyi maaşlı birini almak için önce sat, kiraya ver ya da Finans'ta transfer bütçesinden maaşlara aktar.",
            "Our current contracts take up {bill} of that: to sign anyone on a good wage, first sell, loan out, or move transfer money to wages in Finances.",
            { bill: markMoney(wageBill(career)) },
          ),
        ]
      : []),
    dualText(
      "Kadroyu güçlendirmek istersen Transfer'den teklif yap. Serbest oyuncuları dönem dışında da alabilirsin.",
      "To strengthen the squad, make offers from Transfers. Free agents can be signed outside the window too.",
    ),
  ]);
}

/** From his assistant: how the team will play. */
export function sendSquadReport(career: Career): void {
  const { world, club, coach, tactics } = career;
  const { source } = world;
  const own = coach?.style;
  // The manager's own style wins, and the club's is the fallback when there is no coach record or
  // it holds no style. The club must exist in the world for that fallback.
  const style = own ?? world.clubs[club]!.style;
  // The opening line has three forms, tried in this order: a world with a nation says nothing of
  // where the squads come from, one with a source names its title, and one with neither calls the
  // players fictional. A nation therefore hides a source that is also set.
  pushInbox(career, 0, "yardimci", dualText("Kadro hazır", "The squad is ready"), [
    // elsewhere the squads come with the country, from no pack
    world.nation
      ? dualText("Hocam, kadroyu inceledim.", "Boss, I've gone through the squad.")
      : source
        ? dualWith(
            "Hocam, kadroyu inceledim. Kadrolar: {source}.",
            "Boss, I've gone through the squad. Squads: {source}.",
            { source: source.title },
          )
        : dualText(
            "Hocam, kadroyu inceledim. Oyuncular kurgusal (veri paketleri Modlar'da).",
            "Boss, I've gone through the squad. The players are fictional (data packs are in Mods).",
          ),
    ...describeSquad(career),
    dualFromFunction(() => {
      // The preset's name is looked up inside the function because tacticPresetName is given no
      // language, only the style. The formation goes in as it stands.
      const values = { style: tacticPresetName(style), formation: tactics.formation };
      // Tests own and not style, because style is also filled from the club and could not tell
      // whose idea it was.
      return own
        ? translateWith(
            "Senin oyun anlayışınla başlıyoruz: {style}, {formation}. İlk 11'i bu dizilişe göre kurdum.",
            "We start with your style: {style}, {formation}. I've picked the XI for that shape.",
            values,
          )
        : translateWith(
            "Geçen sezonki oyun anlayışımızı koruyorum: {style}, {formation}. İlk 11'i bu dizilişe göre kurdum.",
            "I'm keeping last season's style: {style}, {formation}. I've picked the XI for that shape.",
            values,
          );
    }),
    dualText(
      "Değiştirmek istersen maç öncesi taktik tahtası senin.",
      "If you want to change it, the tactics board is yours before kick-off.",
    ),
  ]);
}

/**
 * One sentence for each position group, so whatever findWeakSpot returns has its text. A new group
 * would need an entry in both languages.
 */
const weakSpots: Readonly<Record<PositionGroup, DualTextMarker>> = makeDualTextObject(
  {
    GK: "Rakiplerimize göre en zayıf yerimiz kale.",
    DF: "Rakiplerimize göre en zayıf yerimiz savunma.",
    MF: "Rakiplerimize göre en zayıf yerimiz orta saha.",
    FW: "Rakiplerimize göre en zayıf yerimiz forvet hattı.",
  },
  {
    GK: "Compared with our rivals we are weakest in goal.",
    DF: "Compared with our rivals we are weakest at the back.",
    MF: "Compared with our rivals we are weakest in midfield.",
    FW: "Compared with our rivals we are weakest up front.",
  },
);

/** The best men, and where somebody is wanted first. */
function describeSquad(career: Career): DualTextMarker[] {
  // Sorting works in place, so a copy is sorted and the list that getOwnSquad returned keeps its
  // order.
  const squad = [...getOwnSquad(career)];
  // Highest rating first: 70, 82, 75 and 78 give 82, 78 and 75. Equal ratings keep their squad
  // order, and a squad of fewer than three gives everybody it has.
  const best = squad.sort((a, b) => rateMainRole(b) - rateMainRole(a)).slice(0, 3);
  const names = dualFromFunction(() => joinList(best.map(({ name }) => name)));
  return [
    dualWith("En iyi oyuncularımız {names}.", "Our best players are {names}.", { names }),
    weakSpots[findWeakSpot(career)],
  ];
}

/** By the same measure as the best men, or one of them could stand in the weakest place. */
function findWeakSpot(career: Career): PositionGroup {
  // Compares the club with its league line by line and returns the line where it falls furthest
  // behind, or leads by least if it is ahead everywhere.
  const { world, club } = career;
  // An id without a club in the world adds nothing to the list instead of leaving an undefined
  // entry.
  const squads = getMyLeagueClubs(career).flatMap((id) => world.clubs[id] ?? []);
  const abilityOf = (player: CareerPlayer): number => rateMainRole(player);
  // The club's mean in a line minus the average of the league's means. If the clubs have 70, 72
  // and 77 in defence, the usual is 73, and a club with 70 gets -3.
  const strengthIn = (line: PositionGroup): number => {
    // Means that are not finite are dropped first, since a single NaN would turn the whole sum
    // into NaN.
    const means = squads
      .map(({ players }) => meanOfStarters(players, line, abilityOf))
      .filter(Number.isFinite);
    const usual = means.reduce((sum, mean) => sum + mean, 0) / means.length;
    return meanOfStarters(world.clubs[club]!.players, line, abilityOf) - usual;
  };
  // The search starts from the first entry of lines, and only a strictly lower value replaces it.
  // With +1, -3, -3 and 0 the earlier of the two at -3 is returned. Comparisons with NaN are
  // false, so a line without a usable mean cannot displace an earlier one.
  return lines.reduce((weakest, line) => (strengthIn(line) < strengthIn(weakest) ? line : weakest));
}
