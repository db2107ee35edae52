import { formatPercent, joinScore } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { punctuate } from "../i18n/typography.ts";
import { clamp } from "../model/clamp.ts";
import { type MatchTeam, nameAmong } from "../model/match_team.ts";
import type { TacticSliders, Tactics } from "../model/tactics.ts";
import { matchMinute, matchPeriod } from "./match_clock.ts";
import type { MatchEvent, MatchState, TeamNumber } from "./match_state.ts";
import { otherTeam } from "./pitch.ts";
import { firstLegLead, menShortAt } from "./queries.ts";
import { type WindowStats, windowStats } from "./statistics.ts";
import { maxSubs, maxSubWindows } from "./substitutions.ts";

export interface AdviceItem {
  /** in the current language, like the button's caption */
  text: string;
  /** no advice, but he has to know it before all else */
  urgent?: true;
  apply?: {
    /** the change of tactics */
    t: Partial<Tactics>;
    label: string;
    button: string;
  };
}

/** Up to three notes of the assistant on the last quarter of an hour. */
export function assistantAdvice(engine: MatchState, team: TeamNumber, at = engine.t): AdviceItem[] {
  const worst = keeperAdvice(engine, team);
  if (at < 480) {
    return [
      ...worst,
      {
        text: translate(
          "Maç yeni başladı; rakibi birkaç dakika izleyip öneri vereceğim.",
          "The game has just started; I'll watch them for a few minutes before advising.",
        ),
      },
    ];
  }
  const from = Math.max(0, at - 900);
  const goals = engine.events.filter(({ type, t }) => type === "goal" && t > from && t <= at);
  const others = otherTeam(team);
  const crossesFaced = countAgainst(engine, team, at, "cross");
  const situation: Situation = {
    tactics: engine.teams[team].tactics,
    window: windowStats(engine, team, from, at),
    xgLead: xgLeadFromPlay(engine, team, from, at),
    shotsFaced: countAgainst(engine, team, at, "shot"),
    crossesFaced,
    areCrossing:
      crossesFromPlay(engine, others, from, at) >= 7 &&
      2 * crossesFromPlay(engine, others, -1, at) > crossesFaced,
    minutes: Math.round((at - from) / 60),
    minute: matchMinute(engine, at),
    lastMinute: matchPeriod(engine, at) >= 3 ? 120 : 90,
    lead: leadAt(engine, team, at),
    aggregate: aggregateSentence(engine, at),
    hasScored: goals.some((goal) => goal.team === team),
    hits: goals.length - 1 - goals.map((goal) => goal.team).lastIndexOf(team),
    menShort: menShortAt(engine, team, at),
    canChange:
      engine.subsMade[team] < maxSubs(engine) && engine.subWindows[team].length < maxSubWindows(engine),
    arePressing: engine.teams[others].tactics.pressing >= 0.4,
    areHigh: engine.teams[others].tactics.line >= 0.4,
  };
  const items = [...worst, ...adviceRules.flatMap((rule) => rule(situation) ?? [])].slice(0, 3);
  return items.length > 0 ? items : [situation.lead < 0 ? concern(situation) : reassurance(situation)];
}

/** Before everything else, and before the match too: who stands in for a goalkeeper. */
export function keeperAdvice(engine: MatchState, team: TeamNumber): AdviceItem[] {
  const inGoal = engine.active[team].find(({ keeper }) => keeper)?.def;
  const text = standInKeeperText(engine.teams[team], inGoal);
  return text ? [{ text, urgent: true }] : [];
}

/** Empty where the side has a goalkeeper. */
export function standInKeeperText(
  { noKeeper, players }: Pick<MatchTeam, "noKeeper" | "players">,
  inGoal = players.find(({ role }) => role === "GK"),
): string {
  if (!noKeeper || !inGoal) return "";
  return translateWith("Kalecimiz yok: kaleye {name} geçiyor.", "We have no keeper: {name} goes in goal.", {
    name: nameAmong(inGoal, players),
  });
}

interface Situation {
  tactics: Tactics;
  window: WindowStats;
  /** expected goals more than theirs in the window: a penalty proves no plan */
  xgLead: number;
  /** in the whole match: the sheet beside the advice has them too */
  shotsFaced: number;
  crossesFaced: number;
  /** whether they often cross from play: closing the flanks doesn't stop a corner */
  areCrossing: boolean;
  /** that the window holds */
  minutes: number;
  minute: number;
  lastMinute: number;
  /** on aggregate */
  lead: number;
  /** empty where the score of the day says who leads */
  aggregate: string;
  /** in the window */
  hasScored: boolean;
  /** goals in the window that were theirs, since our last one */
  hits: number;
  menShort: number;
  /** whether a substitution is left */
  canChange: boolean;
  /** the opponents are told to */
  arePressing: boolean;
  /** nor told since to drop back */
  areHigh: boolean;
}

/** The sheet also counts those that a corner or a free kick was. */
export function crossesFromPlay({ events }: MatchState, team: TeamNumber, from: number, at: number): number {
  let count = 0;
  let kick: MatchEvent | undefined;
  for (const event of events) {
    if (event.t > at) break;
    const isKick = kick !== undefined && event.player === kick.player;
    if (event.type === "cross" && event.team === team && event.t > from && !isKick) count++;
    kick = event.type === "corner" || event.type === "freekick" ? event : undefined;
  }
  return count;
}

const countAgainst = (engine: MatchState, team: TeamNumber, at: number, type: "shot" | "cross"): number =>
  engine.events.filter((event) => event.type === type && event.team !== team && event.t <= at).length;

function xgLeadFromPlay({ events }: MatchState, team: TeamNumber, from: number, at: number): number {
  return events
    .filter(({ type, detail, t }) => type === "shot" && detail !== "penalty" && t >= from && t <= at)
    .reduce((lead, { team: side, xg = 0 }) => lead + (side === team ? xg : -xg), 0);
}

/** The engine runs ahead of what the user sees: only goals up to that time count. */
function leadAt(engine: MatchState, team: TeamNumber, at: number): number {
  let lead = firstLegLead(engine, team);
  for (const event of engine.events) {
    if (event.type === "goal" && event.t <= at) lead += event.team === team ? 1 : -1;
  }
  return lead;
}

/** After a first leg that somebody has won, "behind" is not what the scoreboard shows. */
function aggregateSentence({ events, knockout }: MatchState, at: number): string {
  const [home, away] = knockout?.first ?? [0, 0];
  if (home === away) return "";
  const goals = (team: TeamNumber) =>
    events.filter((event) => event.type === "goal" && event.team === team && event.t <= at).length;
  return translateWith("Toplam skor {aggregate}.", "{aggregate} on aggregate.", {
    aggregate: joinScore(home + goals(0), away + goals(1)),
  });
}

const withAggregate = ({ aggregate }: Situation, text: string): string =>
  aggregate ? punctuate(`${aggregate} ${text}`) : text;

/** Expected goals more than theirs that make a difference to whoever has not scored with them. */
const realChance = 0.15;

/** Expected goals in the window with which a side can hope for one. */
const someHope = 0.25;

/** Whoever is behind must not hear that all is well. */
function concern(situation: Situation): AdviceItem {
  const { window, xgLead, hasScored, hits } = situation;
  // of many shots against none it needs no great one
  const hope = window.shots >= window.shotsAgainst + outshot ? realChance : someHope;
  if (isLost(situation)) {
    return {
      text: translate(
        "Bu maç gitti. Düzenimizi koruyalım, bir tane daha yemeyelim.",
        "This one's gone. Let's keep our shape and not concede another.",
      ),
    };
  }
  // one good chance is no spell
  const isCreating = window.shots > 1 && window.xg >= hope && xgLead > -outplayed;
  return {
    text: withAggregate(
      situation,
      hits < 2 && (hasScored || isCreating)
        ? translate(
            "Gerideyiz ama son bölümde pozisyon buluyoruz. Böyle devam edelim.",
            "We're behind, but we've had chances in the last few minutes. Let's keep at them.",
          )
        : translate("Gerideyiz. Bir şeyleri değiştirmeliyiz.", "We're behind. Something has to change."),
    ),
  };
}

/** Shots and expected goals more than ours in the window, from which on it has not been even. */
const outshot = 3;
const outplayed = 0.4;

function reassurance(situation: Situation): AdviceItem {
  const { window, xgLead, lead, menShort, hasScored, hits } = situation;
  const { shots, shotsAgainst } = window;
  const isOutshot = shotsAgainst >= shots + outshot && xgLead < outplayed;
  // one good chance is no spell, two goals in a row are
  const isOutplayed = xgLead <= -outplayed && shotsAgainst >= Math.max(2, shots);
  if (isOutshot || isOutplayed || hits > 1) {
    return {
      text: translate(
        "Son bölümde rakip daha tehlikeli; dikkatli olalım.",
        "They've been the more dangerous side lately. Let's stay alert.",
      ),
    };
  }
  if (menShort > 0) {
    return {
      text: translate("Eksik oynuyoruz. Düzenimizi koruyalım.", "We're short-handed. Let's keep our shape."),
    };
  }
  const enough = hits > 0 ? outplayed : lead > 0 ? 0 : realChance;
  const isOnTop = hits === 0 && (hasScored || shots >= shotsAgainst + outshot);
  return {
    text:
      isOnTop || xgLead > enough
        ? translate(
            "Son bölümde plan işliyor, böyle devam.",
            "The plan has been working these last few minutes. Keep it up.",
          )
        : translate(
            "Son bölüm dengeli; şimdilik değişikliğe gerek yok.",
            "An even spell; no change needed for now.",
          ),
  };
}

/** The value rounded to the nearest 0.05, halves upward, from 0 to 1. */
export function clampSlider(value: number): number {
  return clamp(Math.round(value * 20) / 20, 0, 1);
}

/** New values of the sliders that a piece of advice moves. */
function moved(tactics: Tactics, steps: Partial<TacticSliders>): Partial<Tactics> {
  const change: Partial<Tactics> = {};
  for (const slider of Object.keys(steps) as (keyof TacticSliders)[]) {
    change[slider] = clampSlider(tactics[slider] + steps[slider]!);
  }
  return change;
}

const easePress = (tactics: Tactics): AdviceItem["apply"] & object => ({
  t: moved(tactics, { pressing: -0.25 }),
  label: "pressing:-",
  button: translate("Presi azalt", "Ease press"),
});

/** Behind near the end nobody saves his legs any more. */
const isChasing = ({ minute, lead }: Situation): boolean => minute > 70 && lead < 0;

/** Minutes that a side needs for one goal more, at the very best. */
const minutesForGoal = 5;

/** With next to no time left he doesn't either. */
const mustSaveLegs = (situation: Situation): boolean =>
  !isChasing(situation) && situation.lastMinute - situation.minute > lastStretch;

const isLost = ({ minute, lastMinute, lead }: Situation): boolean =>
  lead < -1 && lastMinute - minute < minutesForGoal * (-lead - 1);

/** They get too many chances for anybody to think of more courage. */
const isLeaking = ({ xgAgainst, shotsAgainst }: WindowStats): boolean => xgAgainst > 0.9 && shotsAgainst >= 5;

const mustAttack = (situation: Situation): boolean =>
  isChasing(situation) && !isLost(situation) && situation.tactics.mentality < 0.8;

/** Minutes to the end that any legs can bear. */
const lastStretch = 10;

/** Minutes that tire nobody: whoever is tired before came so. */
const firstStretch = 30;

/** The minute from which he would rather keep a goal's lead than add to it. */
const keepLeadFrom = 65;

/** Tested in this order; nothing when a rule does not apply. */
const adviceRules: readonly ((situation: Situation) => AdviceItem | null)[] = [
  (situation) => {
    const { tactics, menShort } = situation;
    if (menShort <= 0 || tactics.pressing <= 0.4 || !mustSaveLegs(situation)) return null;
    return {
      text:
        menShort > 1
          ? translateWith(
              "{menShort} kişi eksiğiz. Presi azaltıp düzenimizi koruyalım, yoksa maçın sonunu getiremeyiz.",
              "We're {menShort} men short. Let's press less and keep our shape, or our legs won't last.",
              { menShort },
            )
          : translate(
              "Bir kişi eksiğiz. Presi azaltıp düzenimizi koruyalım, yoksa maçın sonunu getiremeyiz.",
              "We're a man short. Let's press less and keep our shape, or our legs won't last.",
            ),
      apply: easePress(tactics),
    };
  },
  (situation) => {
    const { tactics, minute, lastMinute } = situation;
    if (!mustAttack(situation)) return null;
    const left = Math.max(1, Math.round(lastMinute - minute));
    return {
      text: withAggregate(
        situation,
        translateWith(
          "Geride kaldık ve {left} dakika var. Oyunu öne açmanın zamanı.",
          "We're behind with {left} {left:minute|minutes} left. Time to open up.",
          { left },
        ),
      ),
      apply: {
        t: moved(tactics, { mentality: 0.3, tempo: 0.2 }),
        label: "mentality:+",
        button: translate("Hücuma geç", "Attack"),
      },
    };
  },
  (situation) => {
    const { tactics, minute, lead } = situation;
    if (minute <= 78 || lead !== 1 || tactics.line <= 0.25) return null;
    return {
      text: withAggregate(
        situation,
        translate(
          "Tek farkla öndeyiz. Hattı geri çekip skoru koruyabiliriz.",
          "We're a goal up. We can drop the line and protect the lead.",
        ),
      ),
      apply: {
        t: moved(tactics, { line: -0.3, mentality: -0.25 }),
        label: "line:-",
        button: translate("Skoru koru", "Protect lead"),
      },
    };
  },
  ({ tactics, window, minutes, arePressing }) => {
    const losses = window.ownThirdLosses;
    if (losses < 6 || tactics.directness >= 0.7 || !arePressing) return null;
    return {
      text: translateWith(
        "Rakip önde basıyor; son {minutes} dakikada kendi bölgemizde {losses} top kaybettik. Uzun toplarla presi aşalım.",
        "They're pressing high; we lost the ball {losses} times in our own third in the last {minutes} minutes. Let's go long over the press.",
        { losses, minutes },
      ),
      apply: {
        t: moved(tactics, { directness: 0.3 }),
        label: "directness:+",
        button: translate("Direkt oyna", "Go direct"),
      },
    };
  },
  ({ tactics, window, areHigh }) => {
    if (window.oppLine <= 40 || !areHigh || tactics.directness >= 0.75) return null;
    return {
      text: translate(
        "Rakip savunması çok önde, arkası boş. Savunmanın arkasına atılacak toplar işe yarar.",
        "Their defence is very high with space behind. Balls in behind will work.",
      ),
      apply: {
        t: moved(tactics, { directness: 0.25, tempo: 0.15 }),
        label: "directness:+",
        button: translate("Arkaya oyna", "Play in behind"),
      },
    };
  },
  ({ tactics, areCrossing, crossesFaced: crosses }) => {
    if (!areCrossing || tactics.width >= 0.75) return null;
    return {
      text: translateWith(
        "Rakip kanatlardan çok orta yapıyor ({crosses} orta). Kanatları kapatalım.",
        "They're crossing a lot from wide ({crosses} crosses). Let's close the flanks.",
        { crosses },
      ),
      apply: {
        t: moved(tactics, { width: 0.25 }),
        label: "width:+",
        button: translate("Kanatları kapat", "Close flanks"),
      },
    };
  },
  (situation) => {
    const { tactics, window, minutes, minute, lead, hasScored, menShort } = situation;
    if (window.possession <= 0.6 || window.shots > 2 || window.xg >= someHope) return null;
    if (tactics.mentality >= 0.85 || isLeaking(window)) return null;
    // a man short, or with a lead to protect, he asks for the opposite
    if (hasScored || menShort > 0 || lead >= (minute > keepLeadFrom ? 1 : 2)) return null;
    if (mustAttack(situation) || isLost(situation)) return null;
    return {
      text: translateWith(
        "Son {minutes} dakikada topla oynama oranımız {share} ama pozisyon üretemiyoruz. Daha cesur olalım.",
        "In the last {minutes} minutes we've had {share} of the ball but hardly a chance. Let's be bolder.",
        { minutes, share: formatPercent(window.possession) },
      ),
      apply: {
        t: moved(tactics, { mentality: 0.2, width: 0.15 }),
        label: "mentality:+",
        button: translate("Cesur ol", "Be bold"),
      },
    };
  },
  (situation) => {
    const { tactics, window, shotsFaced: shots } = situation;
    if (!isLeaking(window) || tactics.line <= 0.3) return null;
    // nobody drops back who has to come forward
    if (isChasing(situation) && !isLost(situation)) return null;
    return {
      text: translateWith(
        "Çok pozisyon veriyoruz ({shots} şut). Hatları geri çekip sıkışık savunalım.",
        "We're giving away too many chances ({shots} shots). Let's drop deeper and stay compact.",
        { shots },
      ),
      apply: {
        t: moved(tactics, { line: -0.25, pressing: -0.15 }),
        label: "line:-",
        button: translate("Kapan", "Sit deep"),
      },
    };
  },
  (situation) => {
    const { tactics, window, minute, menShort, canChange } = situation;
    if (window.stamina >= 0.8 || tactics.pressing <= 0.6 || menShort > 0) return null;
    if (minute < firstStretch || !mustSaveLegs(situation)) return null;
    return {
      text: canChange
        ? translate(
            "Oyuncular yoruldu. Presi biraz azaltalım ya da taze oyuncu sokalım.",
            "The players are tiring. Ease the press or bring on fresh legs.",
          )
        : translate(
            "Oyuncular yoruldu. Presi biraz azaltalım.",
            "The players are tiring. Let's ease the press.",
          ),
      apply: easePress(tactics),
    };
  },
];
