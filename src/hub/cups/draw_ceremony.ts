/*
 * Plays the draw of a league phase on a page that is already rendered. The opponents are known
 * from the start; the ceremony only reveals them, with a light jumping over the pot, a text on the
 * LED board and a slip that gets filled in. All steps are set up at once as timers counted from
 * the start, and the function returned cancels those still waiting, so it has to be called when
 * the page goes. The elements it looks for, such as .slip and data-pot-club, come from
 * draw_page.ts.
 */
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import { leaguePhaseOpponents, type PhaseOpponent } from "../../competitions/europe/standing.ts";
import type { LeaguePhase } from "../../competitions/records.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { redrawAs } from "../../markup/redraw.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { prefersReducedMotion } from "../../platform/device.ts";
import { after, cancelTimer, type Timer } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import { opponentSlip, potLabel } from "./draw_parts.ts";

/* Milliseconds. */
const introduction = 300;
/**
 * Later than the introduction, which leaves its text 850 ms on the board before the first pot is
 * announced.
 */
const firstOpponent = 1150;
/**
 * Has to stay longer than reveal: at 1121 against 861, a result stands for 260 ms before the next
 * announcement replaces it.
 */
const eachOpponent = 1121;
/** The light jumps over the pot, ever more slowly. */
const flashes: readonly number[] = [0, 38, 81, 139, 222, 340, 503];
/**
 * Has to come after the last flash at 503, so that the light has settled on the opponent before
 * the slip is filled in.
 */
const reveal = 861;

export const ceremonyOver = (): string =>
  translate("Kura tamamlandı: dört torbadan sekiz rakip", "Draw complete: eight opponents from four pots");

/**
 * Draws the opponents that are still in the pots, one by one. `tell` hears how many are out; with the last one the page
 * is to be drawn again. Returns what ends it.
 */
export function playCeremony(
  root: HTMLElement,
  phase: LeaguePhase,
  me: ClubId,
  drawn: number,
  tell: (drawn: number) => void,
): () => void {
  // Shows the text that the page was rendered with, also when the draw is over and no timer will
  // follow.
  say(root, root.querySelector<HTMLElement>("[data-ticker]")!.dataset["ticker"]!);
  const opponents = leaguePhaseOpponents(phase, me);
  if (drawn === opponents.length) return () => undefined;
  const timers: Timer[] = [];
  const at = (time: number, work: () => void) => timers.push(after(time, work));
  const end = () => {
    for (const timer of timers) cancelTimer(timer);
  };
  if (prefersReducedMotion()) {
    // Goes through a timer even at 0, so that the caller has received the function that ends the
    // ceremony before tell makes it redraw the page.
    at(0, () => tell(opponents.length));
    return end;
  }

  if (!drawn) at(introduction, () => say(root, introduce(me)));
  // A ceremony that is resumed skips the introduction and starts sooner. From the beginning the
  // opponents start at 1150, 2271 and so on up to 8997 for the eighth; resumed after three, the
  // fourth starts at 300 and the fifth at 1421.
  const start = drawn ? introduction : firstOpponent;
  opponents.slice(drawn).forEach((opponent, i) => {
    const begin = start + i * eachOpponent;
    // Counts the opponents from earlier showings too, so a resumed ceremony does not light up a
    // club that is already out.
    const before = opponents.slice(0, drawn + i).map(({ club }) => club);
    // Only clubs that could still come out are lit: not ours, none from our country and none drawn
    // before. The real opponent is left out as well, so that the light does not give it away
    // early.
    const candidates = phase.pots[opponent.pot]!.filter(
      (club) =>
        club !== me &&
        club !== opponent.club &&
        countryOfForeignClubId(club) !== countryOfForeignClubId(me) &&
        !before.includes(club),
    );
    at(begin, () => say(root, announce(opponent)));
    flashes.forEach((delay, n) => {
      // The last flash gets an empty list, which makes light fall back to the opponent.
      at(begin + delay, () => light(root, n < flashes.length - 1 ? candidates : [], opponent.club));
    });
    at(begin + reveal, () => {
      // The slip is filled in before tell is called, because the call for the last opponent has
      // the whole page drawn again.
      show(root, opponent, drawn + i);
      tell(drawn + i + 1);
    });
  });
  return end;
}

const introduce = (club: ClubId): string =>
  translateWith(
    "{club} kurada · rakipleri dört torbadan çekiliyor",
    "{club} in the draw · opponents drawn from four pots",
    { club: getClubName(club) },
  );

const announce = ({ pot, home }: PhaseOpponent): string =>
  translateWith("{n}. torbadan {venue} oynayacağımız rakip...", "From pot {n}, our opponent {venue}...", {
    n: pot + 1,
    venue: venueOf(home),
  });

const venueOf = (home: boolean): string =>
  home ? translate("evimizde", "at home") : translate("deplasmanda", "away");

/**
 * The id stands inside a selector, so it is escaped; a quote in it would otherwise break the
 * query.
 */
const inPot = (root: HTMLElement, club: ClubId): Element | null =>
  root.querySelector(`[data-pot-club="${CSS.escape(club)}"]`);

/** One of the candidates, never the same twice; in the end, or without any, the opponent. */
function light(root: HTMLElement, candidates: readonly ClubId[], opponent: ClubId): void {
  // The lit entry is remembered only by its class in the page, which is how the previous club is
  // found and passed over.
  const last = root.querySelector<HTMLElement>(".pot .hot");
  last?.classList.remove("hot");
  const others = candidates.filter((club) => club !== last?.dataset["potClub"]);
  // With an empty list the index is 0 and finds undefined, so the opponent is taken.
  const club = others[Math.floor(Math.random() * others.length)] ?? opponent;
  inPot(root, club)?.classList.add("hot");
}

/**
 * The place is an index into the slips, which therefore have to be rendered in the order of
 * leaguePhaseOpponents.
 */
function show(root: HTMLElement, opponent: PhaseOpponent, place: number): void {
  const { club, pot, home, day } = opponent;
  const entry = inPot(root, club);
  entry?.classList.remove("hot");
  entry?.classList.add("taken");
  redrawAs(root.querySelectorAll(".slip")[place]!, opponentSlip(opponent, true));
  const text = translateWith("{pot}: {club} {venue} ({n}. maç)", "{pot}: {club} {venue} (matchday {n})", {
    pot: potLabel(pot),
    club: getClubName(club),
    venue: venueOf(home),
    n: day,
  });
  say(root, text);
}

/** As large as the board allows. */
function say(root: HTMLElement, text: string): void {
  const board = root.querySelector<HTMLElement>("footer > .led")!;
  const canvas = board.querySelector("canvas")!;
  // The text is drawn on a canvas, where a screen reader cannot find it, so the label carries it
  // as well.
  board.setAttribute("aria-label", text);
  const room = board.clientWidth - 24;
  // Long texts shrink to fit and short ones stop at 2.4. With 40 characters and a room of 496 the
  // size is 496 / 248 = 2.
  drawLedText(canvas, text, Math.min(2.4, room / (6.2 * text.length)), colours.ledTicker);
}
