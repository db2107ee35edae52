/*
 * Tellers for European nights, leagues abroad, sponsors and club money. Each unpacks an item's
 * positional clubs and numbers and its code w, then returns text keys with the values to fill
 * them; no wording is chosen here. The order inside those arrays is therefore a contract with
 * whatever stores the items, and defaults cover short ones. The helpers at the end read sponsor
 * slots and calendar codes.
 */
import { sponsorSectorName } from "../../../career/money/sponsor_deals.ts";
import { type EuropeanEvent, europeanCalendar } from "../../../competitions/calendar/european_calendar.ts";
import { isQualifyingStage } from "../../../competitions/europe/season.ts";
import { europeanStageNames } from "../../../competitions/europe/stage_names.ts";
import type { EuropeanStage } from "../../../competitions/records.ts";
import { competitionName } from "../../../i18n/competitions.ts";
import { dualWith } from "../../../i18n/dual_builders.ts";
import { capitalised, joinList, seasonLabel } from "../../../i18n/labels.ts";
import { type DualTextMarker, markMoney, resolveDualText } from "../../../i18n/markers.ts";
import { joinScore } from "../../../i18n/numbers.ts";
import { getClubName } from "../../../model/club_registry.ts";
import { squadCountry } from "../../../world_data/world_queries.ts";
import type { NewsKind } from "../../records.ts";
import { outcomeOf, pointGap, type Teller } from "./league_stories.ts";
import { topLeagueOf } from "./names.ts";

/** Nobody calls a 1-7 a bruise. */
const highMargin = 4;

/**
 * A margin of four or more gets its own headline: 1-7 differs by 6 and is high, 2-5 by 3 is not.
 * The drawn check also keeps a drawn.high key out of the type.
 */
function nightOf(ours: number, theirs: number) {
  const outcome = outcomeOf(ours, theirs);
  const isHigh = Math.abs(ours - theirs) >= highMargin;
  return isHigh && outcome !== "drawn" ? (`${outcome}.high` as const) : outcome;
}

export const worldStories = {
  euro: ({ clubs, n, w = "ucl:lp", own, who }) => {
    // Numbers run home first: goals, totals over the tie, then shootout kicks. [2, 1, 3, 3, 4, 2]
    // is a 2-1 match, 3-3 in total and 4-2 on kicks. Without totals the match score stands in for
    // them.
    const [a = 0, b = 0, total = a, otherTotal = b, ...kicks] = n;
    const [home = "", away = "", winner] = clubs;
    // Turns the match to our side's view. If our club is away in a 1-3, score reads 3-1, while
    // result, total and kicks stay home first.
    const [club, opponent, ours, theirs] = own === away ? [away, home, b, a] : [home, away, a, b];
    const [cup = "", stage = ""] = w.split(":");
    const isFinal = stage === "final" && winner !== undefined;
    // whoever fails to qualify for one cup tries the next
    const isLast = cup === "uecl" || !isQualifyingStage(stage as EuropeanStage);
    // Losing in qualifying means dropped, except in uecl, where no cup is left to try; a loss at a
    // later stage means out.
    const fate = winner === club ? "through" : isLast ? "out" : "dropped";
    // With no winner named the fate is discarded and the headline falls back to the match outcome.
    const end = isFinal ? "champion" : winner === undefined ? undefined : fate;
    const values = {
      club: getClubName(isFinal ? winner : club),
      opponent: getClubName(opponent),
      home: getClubName(home),
      away: getClubName(away),
      cup: competitionName(cup) ?? cup,
      stage: [competitionName(cup) ?? cup, europeanStageNames[stage as EuropeanStage]]
        .filter(Boolean)
        .join(", "),
      score: joinScore(ours, theirs),
      result: joinScore(a, b),
      total: joinScore(total, otherTotal),
      kicks: joinScore(kicks[0] ?? 0, kicks[1] ?? 0),
      who: joinList(who),
    };
    // A total that differs from the match score means an earlier leg counted, so the text that
    // covers both legs is used.
    const text = total === a && otherTotal === b ? "euro.text" : "euro.text.legs";
    const title =
      end === "champion" ? (cup === "ucl" ? "final" : "final.other") : (end ?? nightOf(ours, theirs));
    // No scorers gives false, which the writer skips like an undefined sentence.
    const scorers = who.length > 1 ? "euro.then.scorers" : who.length > 0 && "euro.then.scorer";
    // Only the closing sentence changes for a won semi-final; the headline still says through.
    const then = end === "through" && stage === "sf" ? "finalist" : end;
    const shootout = kicks.length > 0 ? "euro.then.pens" : undefined;
    return {
      title: `euro.title.${title}`,
      body: [[text, scorers, shootout, then && `euro.then.${then}`]],
      values,
    };
  },

  eurodigest: ({ clubs, n, w = "" }) => {
    const games = Math.floor(clubs.length / 2);
    // Goals for all games come first, then one away flag per game. With two games the goals fill
    // n[0] to n[3] and the flags are n[4] and n[5]. A flagged 1-2 is printed opponent first, as
    // 2-1.
    const lines = Array.from({ length: games }, (_, i) => {
      const [ours = 0, theirs = 0] = n.slice(2 * i);
      const [club = "", opponent = ""] = clubs.slice(2 * i).map(getClubName);
      // after all goals: whose games were away
      const text = n[2 * games + i]
        ? `${opponent} ${joinScore(theirs, ours)} ${club}`
        : `${club} ${joinScore(ours, theirs)} ${opponent}`;
      // Read again as ids, because the pair above already holds names and the country lookup takes
      // ids.
      const [own = "", other = ""] = clubs.slice(2 * i);
      return { club, isWon: ours > theirs, isOurs: squadCountry(own) === squadCountry(other), text };
    });
    // Keeps the order of the games, so best is the first winner listed, not the one with the
    // widest margin.
    const won = lines.filter(({ isWon }) => isWon);
    const stage = resolveDualText(eveningName(w));
    return {
      // of two clubs from here one always loses: nobody counts that evening's wins
      title: lines.some(({ isOurs }) => isOurs)
        ? "eurodigest.title.own"
        : `eurodigest.title.${won.length > 1 ? "many" : won.length ? "one" : "none"}`,
      body: [["eurodigest.text"]],
      values: {
        games,
        n: won.length,
        best: won[0]?.club ?? "",
        stage,
        evening: capitalised(stage),
        list: lines.map(({ text }) => text).join("; "),
      },
    };
  },

  abroad: ({ clubs: [club = "", second = ""], n: [points = 0, points2 = 0, week = 0], w = "" }) => ({
    title: points === points2 ? "abroad.title.level" : "abroad.title",
    body: [[points === points2 ? "abroad.text.level" : "abroad.text"]],
    values: {
      ...topLeagueOf(w),
      club: getClubName(club),
      second: getClubName(second),
      points,
      points2,
      week,
    },
  }),

  "abroad-champ": ({ clubs: [club = "", second = ""], n: [points = 0, n = 0], w = "" }) => ({
    title: "abroad-champ.title",
    body: [["abroad-champ.text", `abroad-champ.then.${pointGap(n)}`]],
    values: { ...topLeagueOf(w), club: getClubName(club), second: getClubName(second), points, n },
  }),

  sponsor: ({ clubs: [club = ""], n: [fee = 0, until = 0], who: [who = ""], w = "" }) => {
    // The code is slot and sector, split by a colon. A missing or unknown slot is told as a shirt
    // deal.
    const [slot, sector = ""] = w.split(":");
    const kind = isSponsorSlot(slot) ? slot : "shirt";
    return {
      title: `sponsor.title.${kind}`,
      body: [[`sponsor.text.${kind}`]],
      values: {
        club: getClubName(club),
        who,
        fee: markMoney(fee),
        season: seasonLabel(until),
        sector: sponsorSectorName(sector),
      },
    };
  },

  money: ({ clubs: [club = ""], w, scope }) => {
    // Any code other than invest is told as a crisis. The scope changes only the headline, not the
    // text.
    const kind = w === "invest" ? "invest" : "crisis";
    return {
      title: scope === "mine" ? `money.title.${kind}-own` : `money.title.${kind}`,
      body: [[`money.text.${kind}`]],
      values: { club: getClubName(club) },
    };
  },
} satisfies Partial<Record<NewsKind, Teller>>;

/**
 * Narrows the slot so that the title and text keys built from it are checked by the compiler.
 * Being a const below the tellers, it can be used only once the module has loaded, which holds
 * because they call it when run.
 */
const isSponsorSlot = (slot: string | undefined): slot is "kit" | "sleeve" | "stadium" | "training" =>
  ["kit", "sleeve", "stadium", "training"].includes(slot!);

/** "League phase, day 3", by the event's code or, in older careers, its stage alone. */
function eveningName(code: string): DualTextMarker {
  // Takes the first calendar event that matches. A bare stage code therefore lands on some event
  // of that stage, whose day or leg says nothing about the evening, so only an exact code may show
  // them. No match gives an empty name.
  const event = europeanCalendar.find(({ ev, stage }) => ev === code || stage === code);
  return event ? describeEvening(event, event.ev === code) : "";
}

function describeEvening({ stage, day, leg }: EuropeanEvent, isExact: boolean): DualTextMarker {
  const name = europeanStageNames[stage];
  // Past this line a missing day means there is a leg, which is what makes the leg assertion below
  // hold.
  if (!isExact || (!day && !leg)) return name;
  return day
    ? dualWith("{stage}, {day}. hafta", "{stage}, matchday {day}", { stage: name, day })
    : dualWith("{stage}, {leg}. maçlar", "{stage}, leg {leg}", { stage: name, leg: leg! });
}
