/*
 * Turns the yearly change of club levels into inbox letters: one from the board about the
 * manager's own club, one from the press about others. The own letter is picked from the drift by
 * its event or, without one, by a noticeable growth or decline, and is then fitted to the
 * manager's result. Both letters are independent, so either can be missing.
 */
import { levelMoneyBase } from "../../competitions/club_money.ts";
import type { ClubLevelEvent } from "../../competitions/leagues/level_drift.ts";
import { clubStature } from "../../competitions/leagues/stature.ts";
import { dualWith } from "../../i18n/dual_builders.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { findClub } from "../../model/club_registry.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { type LevelDrift, type OwnDrift, topBaseLevel } from "./club_levels.ts";
import { careerConfederation } from "./league_format.ts";

/** Letters on what happened to our club, and to others. */
export function postClubLevelNews(career: Career, { events, mine }: LevelDrift): void {
  const letter = mine && ownLetter(mine);
  if (letter) {
    const { title, first, last, forItsSize } = letter;
    // The latest history entry is taken as the season the letter speaks of, so it must be recorded
    // before. Without history both values stay undefined.
    const { pos, target } = career.history?.at(-1) ?? {};
    // An unknown target counts as not met. A club that grew while its manager finished 8th with a
    // target of 5 gets the line about its size, and so does one that shrank although he met his
    // target.
    const isMet = pos !== undefined && target !== undefined && pos <= target;
    // the club is measured by its size, the manager by his target
    const isOtherwise = pos !== undefined && isMet !== noticedGrowth(mine) > 0;
    // Letters about investors or a crisis have no line about size, so they keep their first line
    // even when result and growth disagree.
    pushInbox(career, 0, "yonetim", title, [
      (isOtherwise && forItsSize) || first,
      ...newStature(career, mine),
      last,
    ]);
  }
  if (!events.length) return;
  const title = dualText("Kulüplerde para dengeleri", "Money shifts across the clubs");
  pushInbox(career, 0, "basin", title, events.map(eventLine));
}

/**
 * Measured in levels, and the limit itself counts as noticed.
 */
const smallestNews = 0.1;

/** Whether people notice that the club has become larger or smaller. */
export function noticedGrowth({ from, to }: OwnDrift): -1 | 0 | 1 {
  // differences of hundredths are not exact
  const change = Math.round((to - from) * 100) / 100;
  // From 8 to 8.1 the plain difference is slightly below 0.1 in floating point, and without the
  // rounding above it would go unnoticed. A change of 0.05 gives 0.
  return change >= smallestNews ? 1 : change <= -smallestNews ? -1 : 0;
}

function ownLetter(drift: OwnDrift): LevelLetter | undefined {
  // A drift that brings its own budget change is taken at its word. Otherwise the change follows
  // from the money of both levels: a base that goes from 20 to 23 gives 0.15, shown as 15 percent.
  const { from, to, event, budgets = levelMoneyBase(to) / levelMoneyBase(from) - 1 } = drift;
  // The sign is dropped because the wording of the letter already says which way it went.
  const percent = Math.round(Math.abs(budgets) * 100);
  // the greatest earn no more for a little more fame
  const growth = percent > 0 ? noticedGrowth(drift) : 0;
  // An event outranks mere growth or decline and gets its letter even if the percentage rounds to
  // 0.
  const kind = event?.kind ?? (growth > 0 ? "growth" : growth < 0 ? "decline" : undefined);
  // Without a kind there is no letter, and the caller skips the board's message.
  return kind && ownLetters[kind](percent);
}

interface LevelLetter {
  title: DualTextMarker;
  first: DualTextMarker;
  last: DualTextMarker;
  /** instead of the first line, when the target says the opposite */
  forItsSize?: DualTextMarker;
}

/**
 * The key type demands a letter for each kind of event, so a new kind will not compile until its
 * texts exist.
 */
const ownLetters: Record<ClubLevelEvent["kind"] | "growth" | "decline", (pct: number) => LevelLetter> = {
  invest: (pct) => ({
    title: dualText("Kulübe yatırımcı geldi", "Investors arrive at the club"),
    first: dualWith(
      "Hocam müjdeli haber: kulübümüze güçlü bir yatırımcı grubu ortak oldu. Bütçelerimiz yaklaşık %{pct} büyüdü.",
      "Great news, boss: a powerful investment group has bought into the club. Our budgets have grown by about {pct}%.",
      { pct },
    ),
    last: dualText(
      "Yönetim kurulu bu parayla büyük düşünüyor; beklentilerimiz de büyüyecek.",
      "The board is thinking big with this money; our expectations will grow too.",
    ),
  }),
  crisis: (pct) => ({
    title: dualText("Kulüpte mali kriz", "Financial crisis at the club"),
    first: dualWith(
      "Hocam kötü haber: kulübün borçları ağırlaştı, bankalar kapıyı çaldı. Bütçeleri yaklaşık %{pct} kısmak zorundayız.",
      "Bad news, boss: the club's debts have grown and the banks are at the door. We have to cut budgets by about {pct}%.",
      { pct },
    ),
    last: dualText(
      "Bu sezon sabır ve akıl lazım. Senin işine güveniyoruz.",
      "This season calls for patience and good sense. We trust your work.",
    ),
  }),
  growth: (pct) => ({
    title: dualText("Kulübümüz büyüyor", "Our club is growing"),
    first: dualWith(
      "Geçen sezonun başarısı kulübe yaradı: gelir gücümüz yaklaşık %{pct} arttı.",
      "Last season's success has paid off: our earning power is up by about {pct}%.",
      { pct },
    ),
    last: dualText("Maaş bütçen de büyüdü.", "Your wage budget has grown too."),
    forItsSize: dualWith(
      "Büyüklüğümüze göre yukarıda bitirdik: gelir gücümüz yaklaşık %{pct} arttı.",
      "We finished higher than a club of our size usually does: our earning power is up by about {pct}%.",
      { pct },
    ),
  }),
  decline: (pct) => ({
    title: dualText("Kulübün gelir gücü düştü", "The club's earning power has fallen"),
    first: dualWith(
      "Geçen sezon beklentinin gerisinde kaldık: gelir gücümüz yaklaşık %{pct} azaldı.",
      "Last season fell short: our earning power is down by about {pct}%.",
      { pct },
    ),
    last: dualText("Başarı gelirse para da geri gelir.", "When success returns, so will the money."),
    forItsSize: dualWith(
      "Büyüklüğümüze göre aşağıda bitirdik: gelir gücümüz yaklaşık %{pct} azaldı.",
      "We finished lower than a club of our size usually does: our earning power is down by about {pct}%.",
      { pct },
    ),
  }),
};

/** A line when people think of us as another kind of club than before. */
function newStature(career: Career, { from, to }: OwnDrift): DualTextMarker[] {
  // Both levels are held against the same top level and confederation, so a new label can come
  // from the club's own change alone.
  const [before, after] = [from, to].map((level) =>
    clubStature(level, topBaseLevel(career), careerConfederation(career)),
  );
  // The empty list vanishes when it is spread into the letter.
  if (before!.label === after!.label) return [];
  return [dualWith("Artık {phrase} sayılıyoruz.", "We now count as {phrase}.", { phrase: after!.phrase })];
}

function eventLine({ club: id, kind }: ClubLevelEvent): DualTextMarker {
  // A club missing from the registry is shown by its id.
  const club = findClub(id)?.name ?? id;
  // Whatever is not an investment is told as a crisis, so a further kind would need a branch here.
  return kind === "invest"
    ? dualWith(
        "{club} yeni yatırımcısıyla büyük düşünüyor: kulübün bütçesi katlandı, yıldız transferleri bekleniyor.",
        "{club} are thinking big with new investors: the budget has multiplied and star signings are expected.",
        { club },
      )
    : dualWith(
        "{club} mali krizde: kulüp bütçeyi kısmak ve oyuncularını satmak zorunda.",
        "{club} are in financial crisis: the club must cut its budget and sell players.",
        { club },
      );
}
