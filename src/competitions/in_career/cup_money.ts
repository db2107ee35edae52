/*
 * Books what a cup game earns the manager's club: gate money when it hosts, then prize money by
 * round or by super cup result. It reads the winner from the tie, so the result must be recorded
 * first. Prizes are scaled to the country's market; ticket income is not.
 */
import type { Career } from "../../career/career.ts";
import { getSuperCupName } from "../../career/cups/own_games.ts";
import { addFinanceEntry } from "../../career/money/accounts.ts";
import { getLatestWeek } from "../../career/pyramid/tier_weeks.ts";
import { dualNumber, dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import type { Money } from "../../model/ids.ts";
import { isDerby } from "../../world_data/derbies.ts";
import { clubFinanceProfile } from "../../world_data/people/club_finances.ts";
import { roundMoneyValue } from "../club_money.ts";
import { cupPrizeMoney, cupRoundWeight, superCupMoney } from "../cups/cup_money.ts";
import { cupStageOfEvent, isNeutralCupVenue } from "../cups/cup_rounds.ts";
import { cupRoundInText } from "../cups/round_names.ts";
import { countCupCrowd } from "./cup_crowd.ts";
import { type CupGame, getCupMatchSeed } from "./cup_match.ts";

/** For who loses the final. */
const finalistPrize: Money = 1;

/** A country's cups pay as its league does. */
export function cupPrize({ world }: Pick<Career, "world">, usual: Money): Money {
  // The floor keeps a small prize in a poor market from being rounded down to nothing. Without a
  // nation in the world, the usual sum is paid as it is.
  return world.nation ? Math.max(0.001, roundMoneyValue(usual * world.nation.market.scale)) : usual;
}

/** What the manager's cup game brings, once its result stands: tickets and prizes. */
export function bookCupMoney(career: Career, game: CupGame): void {
  const { club, cup, superCup } = career;
  const { ev, tie, home } = game;
  const stage = cupStageOfEvent(ev);
  const isWon = tie.winner === club;
  const post = (text: DualTextMarker, amount: Money): void =>
    addFinanceEntry(career, getLatestWeek(career), text, amount, "kupa");
  const pay = (text: DualTextMarker, usual: Money): void => post(text, cupPrize(career, usual));

  if (home === club && !isNeutralCupVenue(ev, cup)) {
    // early rounds fill the ground least
    const pull = stage ? cupRoundWeight[stage] : 1;
    const crowd = countCupCrowd(career, pull, getCupMatchSeed(career, ev), isDerby(home, game.away));
    career.fin.crowd = crowd;
    const text = dualWith("Kupa · bilet · {crowd} seyirci", "Cup · tickets · {crowd} fans", {
      crowd: dualNumber(crowd),
    });
    // Amounts are in millions: 20,000 fans at a price of 150 make 3,000,000, booked as 3.
    post(text, (crowd * clubFinanceProfile(club).ticket) / 1e6);
  }
  if (!stage) {
    const name = { cup: getSuperCupName(career) };
    // Taking part is paid once, at the club's first super cup game: the semi-final, or the final
    // where there are no semi-finals. A club that comes through a semi-final gets nothing more for
    // merely reaching the final.
    if (ev === "ssf" || !superCup?.semis.length) {
      pay(dualWith("{cup} · katılım", "{cup} · participation", name), superCupMoney.play);
    }
    if (ev === "sfinal" && isWon) {
      pay(dualWith("{cup} · şampiyonluk", "{cup} · winners", name), superCupMoney.win);
    }
  } else if (isWon) {
    // A first leg has no winner yet, so it brings no prize even when the club won the match.
    const round = cupRoundInText(stage);
    pay(dualWith("Kupa ödülü · {round}", "Cup prize · {round}", { round }), cupPrizeMoney[stage]);
  } else if (ev === "final") {
    pay(dualText("Kupa ödülü · finalist", "Cup prize · runners-up"), finalistPrize);
  }
}
