/*
 * Draws the page for a manager who has lost his job, in one of two forms. A resignation is
 * answered by a letter alone, which repeats the board's message from the inbox; a dismissal gets a
 * barometer beside a letter with his league record. Both letters are set on the same sheet, which
 * inserts its paragraphs as they are, so text must be escaped before it gets there.
 */
import type { Career } from "../../career/career.ts";
import { resultOf } from "../../career/pyramid/form.ts";
import { getLeaguePosition } from "../../career/pyramid/tables.ts";
import { isOurs } from "../../career/pyramid/tier_weeks.ts";
import { getMyLeagueResults } from "../../career/pyramid/tiers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { instrumentSvg } from "../../markup/instruments.ts";
import { clubNameMarkup, escapeHtml, lineMarkup } from "../../markup/markup.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { weekInMyLeague } from "../frame/week_label.ts";

/** For a manager whom the board has sent away: the glass has fallen to storm, the letter lies beside it. */
export function renderSackedScreen(career: Career): string {
  if (career.quit) return `<div class="cleared alone">${renderResignationLetter(career)}</div>`;
  // Only the own club's games are kept, and the total as well as the wins, draws and losses are
  // counted over this one list.
  const games = getMyLeagueResults(career).filter((game) => isOurs(career, game));
  // The letters are the results as resultOf gives them: G for a win, B for a draw, M for a loss.
  const count = (letter: string): number =>
    games.filter((game) => resultOf(career.club, game) === letter).length;
  const record = translateWith(
    "{manager} döneminde {games} maç: {won} galibiyet, {drawn} beraberlik, {lost} mağlubiyet. Takım {place}. sırada.",
    "Under {manager}: {games} {games:game|games}, {won} won, {drawn} drawn, {lost} lost. The team is {place:th}.",
    {
      manager: escapeHtml(career.manager),
      games: games.length,
      won: count("G"),
      drawn: count("B"),
      lost: count("M"),
      place: getLeaguePosition(career),
    },
  );
  const decision = translate(
    "Yönetim kurulu sonuçları değerlendirdi ve yollarımızı ayırma kararı aldı.",
    "The board has reviewed the results and decided to part ways.",
  );
  return `<div class="cleared">${stormGlass(career)}${boardLetter(
    career,
    translate("Görevine son verildi", "You have been sacked"),
    [decision, record],
  )}</div>`;
}

/**
 * The low end of the dial in degrees. The scale spans 270 from here, so it ends at 135.
 */
const storm = -135;

/** The brass hand keeps what the confidence was before. */
function stormGlass({ board: { prev } }: Career): string {
  // Confidence from 0 to 100 is spread over the dial: 0 gives -135, 50 gives 0 and 100 gives 135.
  // A missing earlier value counts as 0, which puts this hand on the storm as well.
  const before = storm + ((prev ?? 0) / 100) * 270;
  const label = translate("Yönetimin güveni: fırtına", "Board confidence: stormy");
  return `<figure class="instrument" style="--turn:${storm}deg;--before:${before.toFixed(1)}deg">${instrumentSvg("barometer", label)}</figure>`;
}

function renderResignationLetter(career: Career): string {
  // If no such letter is left in the inbox, the sheet carries only the closing paragraph.
  const letter = career.inbox.filter(({ from, tag }) => from === "yonetim" && tag === "quit").at(-1);
  const next = translate(
    "Yeni bir kulüp teklif ettiğinde burada görürsün; bu arada başka bir kariyere de başlayabilirsin.",
    "When a new club makes an offer you'll see it here; meanwhile you can also start another career.",
  );
  return boardLetter(career, translate("İstifan kabul edildi", "Your resignation has been accepted"), [
    ...(letter?.body.map(lineMarkup) ?? []),
    next,
  ]);
}

/** Paragraphs are markup. */
function boardLetter(career: Career, title: string, paragraphs: readonly string[]): string {
  // The date falls back to week 0 where sacked is not set.
  const { club, sacked } = career;
  const sender = translate("Yönetim kurulu", "The board");
  return `<article class="letter card paper scroll" tabindex="0" aria-label="${title}">
    <header>${knownClubCrest("crest", club)}<span><b class="name">${clubNameMarkup(club)}</b><br><span class="small soft">${sender}</span></span><time class="small soft">${weekInMyLeague(career, sacked ?? 0)}</time></header>
    <h2>${title}</h2>
    ${paragraphs.map((text) => `<p>${text}</p>`).join("")}
    <p class="hand">${translate("Saygılarımızla, yönetim kurulu", "Yours sincerely, the board")}</p>
  </article>`;
}
