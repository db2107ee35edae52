/*
 * Holds the table of player roles and picks or checks roles against it. `makeRole` builds each
 * entry from neutral defaults plus the role's own modifiers, and `positionRoles` says where a role
 * may be played and, by its order, which one is the default. `autoRole` scores a position's
 * candidates with `roleFit`, the style's preferences and a bonus for the default, while
 * `explicitSlotRole` accepts a role fixed by the tactics only if the position lists it.
 * `remapSlotRoles` carries fixed roles to a new formation by position and closeness. The tables
 * are built once, when the module loads, and every caller shares them.
 */
import { translate } from "../i18n/translate.ts";
import type { AttributeName, Attributes } from "../model/attributes.ts";
import type { FormationSlot } from "../model/formations.ts";
import type { PositionCode } from "../model/positions.ts";
import type { TacticPresetKey, Tactics } from "../model/tactics.ts";

/** What a role changes in how a player moves and decides. */
export interface RoleModifiers {
  /** metres added to his depth while his side has the ball */
  push: number;
  /** factor on his distance from the middle while his side has the ball */
  wide: number;
  /** metres added to his depth while the other side has the ball */
  back: number;
  /** factor on the chance of a forward run; 0: he never runs */
  runs: number;
  /** he runs although his position does not */
  runner: boolean;
  /** deepest attacking x of a run's first phase */
  runTo: number;
  /**
   * Neutral at 1; the library goes from 0.85 for playmaking roles to 1.15 for those that live off
   * goals.
   */
  shot: number;
  /** factor on long-range shots */
  long: number;
  /**
   * Neutral at 1, like `shot`; from 0.6 for a full-back who steps inside to 1.3 for roles that
   * work the flank.
   */
  cross: number;
  /**
   * Neutral at 0, not 1, and so are the next two; a negative value makes the role less inclined,
   * as -2 does for `tm`.
   */
  dribble: number;
  through: number;
  hold: number;
  /** weight of high balls aimed at him */
  target: number;
  /** weight of ground passes to him from his own half */
  demand: number;
  /**
   * Neutral at 0; negative for a role that keeps it short, such as `sweeper` with -3.
   */
  longPass: number;
  /**
   * Neutral at 1; below it the role clears less, as `bpd` does with 0.55.
   */
  clear: number;
  /** metres taken off his distance when his side picks who presses */
  press: number;
  /**
   * Neutral at 1, and raised only for the roles that also have a positive `press`.
   */
  tackle: number;
  /** a goalkeeper who stands further out */
  sweep: boolean;
  /** cost in the automatic choice, unless it is the position's first role */
  pull: number;
}

/**
 * `roleLibrary` is a full record over this union, so a new id does not compile until it has an
 * entry there. Nothing forces it into `positionRoles`, though, and a role that no position lists
 * can be neither chosen nor fixed; the tests check for that.
 */
export type RoleId =
  | "gk"
  | "sweeper"
  | "cb"
  | "bpd"
  | "fb"
  | "wb"
  | "dfb"
  | "ifb"
  | "anchor"
  | "dlp"
  | "bwm"
  | "cm"
  | "b2b"
  | "ap"
  | "wm"
  | "wf"
  | "winger"
  | "invw"
  | "if"
  | "am"
  | "ss"
  | "cf"
  | "tm"
  | "f9"
  | "poach"
  | "pf";

/**
 * An attribute left out has no influence on the fit; it does not count as a zero rating.
 */
type FitWeights = Partial<Record<AttributeName, number>>;

/**
 * The modifiers lie flat beside the texts and the weights, so a reader takes `role.push` directly
 * and finds a value for each of them, default or not.
 */
export interface RoleDefinition extends Readonly<RoleModifiers> {
  /**
   * Given separately from the key in `roleLibrary`. The types only require that both are some
   * `RoleId`, so keep the two equal by hand.
   */
  readonly id: RoleId;
  /** in the current language, like `tag` and `note` */
  readonly name: string;
  readonly tag: string;
  readonly note: string;
  /** attribute weights that sum to 1 */
  readonly fit: FitWeights;
}

/**
 * The values that change nothing: 0 where a modifier is added, 1 where it multiplies. A new
 * modifier needs its neutral value here, or the roles that do not mention it would have none.
 */
const roleDefaults: Readonly<RoleModifiers> = {
  push: 0,
  wide: 1,
  back: 0,
  runs: 1,
  runner: false,
  runTo: 100,
  shot: 1,
  long: 1,
  cross: 1,
  dribble: 0,
  through: 0,
  hold: 0,
  target: 0,
  demand: 0,
  longPass: 0,
  clear: 1,
  press: 0,
  tackle: 1,
  sweep: false,
  pull: 0,
};

/** The texts are asked for at each read, so they follow the language. */
function makeRole(
  id: RoleId,
  name: () => string,
  tag: () => string,
  note: () => string,
  fit: FitWeights,
  modifiers: Partial<RoleModifiers> = {},
): RoleDefinition {
  // The order of the spreads matters: a role's own modifiers must come after the defaults to
  // replace them. `bwm`, for example, ends up with `press` 4 and `tackle` 1.3 and keeps the
  // default for everything else.
  return {
    ...roleDefaults,
    ...modifiers,
    id,
    // A getter rather than a value: the library is built once, and a plain string would stay in
    // the language that was set at that moment. Spreading or copying a definition reads the
    // getters and fixes the texts in the same way.
    get name() {
      return name();
    },
    get tag() {
      return tag();
    },
    get note() {
      return note();
    },
    fit,
  };
}

/**
 * The first role of each position passes no modifiers, so it plays exactly on `roleDefaults`, and
 * the other roles are departures from it. The order of entries here has no effect on the automatic
 * choice, which follows `positionRoles`. Weights in a `fit` should add up to 1, and changing them
 * shifts who is given the role by `autoRole`.
 */
export const roleLibrary: Readonly<Record<RoleId, RoleDefinition>> = {
  gk: makeRole(
    "gk",
    () => translate("Kaleci", "Goalkeeper"),
    () => translate("KL", "GK"),
    () =>
      translate(
        "Çizgisinde kalır, işi topu kaleye sokmamaktır.",
        "Stays on his line and keeps the ball out.",
      ),
    { reflexes: 0.3, handling: 0.25, oneOnOnes: 0.2, aerial: 0.15, kicking: 0.1 },
  ),
  sweeper: makeRole(
    "sweeper",
    () => translate("Libero kaleci", "Sweeper keeper"),
    () => translate("LK", "SK"),
    () =>
      translate(
        "Kalesinden çıkıp savunmanın arkasını süpürür, oyunu kısa pasla başlatır.",
        "Comes off his line to sweep behind the defence and plays it short.",
      ),
    { oneOnOnes: 0.2, kicking: 0.2, acceleration: 0.15, anticipation: 0.15, reflexes: 0.15, composure: 0.15 },
    { sweep: true, longPass: -3 },
  ),
  cb: makeRole(
    "cb",
    () => translate("Stoper", "Centre-back"),
    () => translate("STP", "CB"),
    () =>
      translate(
        "Adamını tutar, hava toplarını alır, tehlikeyi uzaklaştırır.",
        "Marks his man, wins the headers and clears the danger.",
      ),
    { tackling: 0.2, marking: 0.2, heading: 0.2, positioning: 0.2, strength: 0.2 },
  ),
  bpd: makeRole(
    "bpd",
    () => translate("Oyun kuran stoper", "Ball-playing defender"),
    () => translate("OKS", "BPD"),
    () =>
      translate(
        "Topu uzaklaştırmak yerine ayağa verir, hatlar arasına uzun pas arar.",
        "Would rather pass than clear, and looks for the long ball between the lines.",
      ),
    { passing: 0.25, tackling: 0.2, positioning: 0.2, composure: 0.15, vision: 0.1, marking: 0.1 },
    { clear: 0.55, longPass: 3, dribble: 1, push: 2 },
  ),
  fb: makeRole(
    "fb",
    () => translate("Bek", "Full-back"),
    () => translate("BEK", "FB"),
    () =>
      translate(
        "Önce kanadını kapatır, fırsat bulunca hücuma destek verir.",
        "Guards his flank first and supports the attack when he can.",
      ),
    { tackling: 0.2, marking: 0.15, pace: 0.2, crossing: 0.15, stamina: 0.15, positioning: 0.15 },
  ),
  wb: makeRole(
    "wb",
    () => translate("Bindiren bek", "Wing-back"),
    () => translate("BB", "WB"),
    () =>
      translate(
        "Bütün kanadı tek başına kullanır, bindirip orta keser.",
        "Owns the whole flank, overlapping to put crosses in.",
      ),
    { pace: 0.2, stamina: 0.2, crossing: 0.25, dribbling: 0.15, workRate: 0.1, acceleration: 0.1 },
    { push: 9, wide: 1.08, runner: true, runs: 1.4, runTo: 90, cross: 1.3 },
  ),
  dfb: makeRole(
    "dfb",
    () => translate("Savunan bek", "Defensive full-back"),
    () => translate("SB", "DFB"),
    () =>
      translate(
        "Yerini bırakmaz, ileri çıkmayı başkalarına bırakır.",
        "Holds his position and leaves going forward to others.",
      ),
    { tackling: 0.25, marking: 0.25, positioning: 0.25, strength: 0.1, heading: 0.15 },
    { push: -6, runs: 0, cross: 0.85, clear: 1.2, pull: 0.8 },
  ),
  ifb: makeRole(
    "ifb",
    () => translate("Ters bek", "Inverted full-back"),
    () => translate("TB", "IFB"),
    () =>
      translate(
        "Top bizdeyken içeri girer, orta sahada bir pas seçeneği olur.",
        "Steps inside when we have the ball and gives midfield an extra man.",
      ),
    { passing: 0.25, decisions: 0.2, tackling: 0.2, positioning: 0.15, technique: 0.1, composure: 0.1 },
    { push: 5, wide: 0.45, runs: 0, demand: 2, cross: 0.6 },
  ),
  anchor: makeRole(
    "anchor",
    () => translate("Ön libero", "Anchor"),
    () => translate("ÖL", "A"),
    () =>
      translate(
        "Savunmanın önünde durur, araya giren topları keser.",
        "Sits in front of the defence and cuts out what comes through.",
      ),
    { positioning: 0.3, tackling: 0.25, marking: 0.2, decisions: 0.15, strength: 0.1 },
  ),
  dlp: makeRole(
    "dlp",
    () => translate("Geriden oyun kurucu", "Deep-lying playmaker"),
    () => translate("DOK", "DLP"),
    () =>
      translate(
        "Geriden top ister, oyunun yönünü pasıyla belirler.",
        "Asks for the ball deep and sets the direction of play with his passing.",
      ),
    { passing: 0.3, vision: 0.25, composure: 0.15, decisions: 0.15, technique: 0.15 },
    { push: -2, runs: 0, demand: 3, longPass: 3, through: 2, clear: 0.7, pull: 0.8 },
  ),
  bwm: makeRole(
    "bwm",
    () => translate("Top kesici", "Ball-winning midfielder"),
    () => translate("TK", "BWM"),
    () =>
      translate(
        "Topun üstüne gider, ikili mücadeleden kaçmaz.",
        "Goes to the ball and never shirks a tackle.",
      ),
    { tackling: 0.3, workRate: 0.2, aggression: 0.2, stamina: 0.15, strength: 0.15 },
    { press: 4, tackle: 1.3 },
  ),
  cm: makeRole(
    "cm",
    () => translate("Merkez orta saha", "Central midfielder"),
    () => translate("OS", "CM"),
    () =>
      translate(
        "İki yönlü oynar; bağlantıyı kurar, boşluğu kapatır.",
        "Does a bit of both: links the play and fills the gaps.",
      ),
    { passing: 0.25, decisions: 0.2, workRate: 0.15, tackling: 0.15, firstTouch: 0.1, vision: 0.15 },
  ),
  b2b: makeRole(
    "b2b",
    () => translate("Box-to-box", "Box-to-box midfielder"),
    () => translate("BTB", "BBM"),
    () =>
      translate(
        "Bir ceza sahasından ötekine koşar, atakları geriden gelip tamamlar.",
        "Runs from one box to the other and arrives late in attacks.",
      ),
    { stamina: 0.25, workRate: 0.2, passing: 0.15, tackling: 0.15, offBall: 0.1, longShots: 0.15 },
    { push: 4, runner: true, runs: 1.2, runTo: 94, shot: 0.95, long: 0.95 },
  ),
  ap: makeRole(
    "ap",
    () => translate("Oyun kurucu", "Advanced playmaker"),
    () => translate("OK", "AP"),
    () =>
      translate(
        "Hatlar arasında top alır, forvetleri ara pasıyla kaçırır.",
        "Takes the ball between the lines and slips the forwards through.",
      ),
    { vision: 0.3, passing: 0.25, technique: 0.2, firstTouch: 0.1, decisions: 0.15 },
    { runs: 0.4, through: 5, demand: 1.5, shot: 0.85 },
  ),
  wm: makeRole(
    "wm",
    () => translate("Kanat orta saha", "Wide midfielder"),
    () => translate("KOS", "WM"),
    () =>
      translate(
        "Kanadında çalışır, bekine yardım eder, yeri gelince orta keser.",
        "Works his flank, helps his full-back and crosses when it is on.",
      ),
    { crossing: 0.2, workRate: 0.2, passing: 0.2, stamina: 0.2, pace: 0.2 },
  ),
  wf: makeRole(
    "wf",
    () => translate("Kanat", "Wide forward"),
    () => translate("KN", "WF"),
    () =>
      translate(
        "Önde ve kenarda kalır, bekle bire bir oynar.",
        "Stays high and wide and takes on his full-back.",
      ),
    { pace: 0.25, dribbling: 0.25, crossing: 0.2, finishing: 0.1, acceleration: 0.2 },
  ),
  winger: makeRole(
    "winger",
    () => translate("Klasik kanat", "Winger"),
    () => translate("KK", "W"),
    () =>
      translate(
        "Çizgiye basar, adamını geçip ortayı yapar.",
        "Hugs the touchline, beats his man and crosses.",
      ),
    { pace: 0.25, dribbling: 0.25, crossing: 0.3, acceleration: 0.2 },
    { push: 3, wide: 1.12, runs: 1.1, cross: 1.3, dribble: 2, pull: 1.2 },
  ),
  invw: makeRole(
    "invw",
    () => translate("Ters kanat", "Inverted winger"),
    () => translate("TKN", "IW"),
    () =>
      translate(
        "Kenardan içeri kat eder, güçlü ayağıyla şut arar.",
        "Cuts in from the flank to shoot with his stronger foot.",
      ),
    { dribbling: 0.25, longShots: 0.2, finishing: 0.15, pace: 0.2, technique: 0.2 },
    { push: 1, wide: 0.82, shot: 1.05, long: 1, cross: 0.8, dribble: 1.5 },
  ),
  if: makeRole(
    "if",
    () => translate("İç forvet", "Inside forward"),
    () => translate("İF", "IF"),
    () =>
      translate(
        "Kanattan başlar, savunmanın arkasına koşup gol arar.",
        "Starts wide and runs in behind to score.",
      ),
    { finishing: 0.25, offBall: 0.25, pace: 0.2, dribbling: 0.15, composure: 0.15 },
    { push: 4, wide: 0.68, runner: true, runs: 1.6, shot: 1.15, cross: 0.7 },
  ),
  am: makeRole(
    "am",
    () => translate("On numara", "Attacking midfielder"),
    () => translate("10", "AM"),
    () =>
      translate(
        "Forvetin arkasında serbesttir, son pası da şutu da düşünür.",
        "Has a free role behind the striker, with an eye for the final pass and the shot.",
      ),
    { vision: 0.25, passing: 0.2, technique: 0.2, firstTouch: 0.15, decisions: 0.1, longShots: 0.1 },
  ),
  ss: makeRole(
    "ss",
    () => translate("Gölge forvet", "Shadow striker"),
    () => translate("GF", "SS"),
    () =>
      translate(
        "Forvetin arkasından ceza sahasına dalar, ikinci golcüdür.",
        "Breaks into the box from behind the striker as a second scorer.",
      ),
    { offBall: 0.3, finishing: 0.25, anticipation: 0.2, composure: 0.15, pace: 0.1 },
    { push: 7, runner: true, runs: 1.5, shot: 1.15, through: 1 },
  ),
  cf: makeRole(
    "cf",
    () => translate("Santrfor", "Complete forward"),
    () => translate("SF", "CF"),
    () =>
      translate(
        "Her işten anlar: topu saklar, arkaya koşar, golü atar.",
        "Can do it all: holds the ball up, runs in behind, scores.",
      ),
    { finishing: 0.3, offBall: 0.2, firstTouch: 0.15, heading: 0.15, composure: 0.2 },
  ),
  tm: makeRole(
    "tm",
    () => translate("Hedef forvet", "Target man"),
    () => translate("HF", "TM"),
    () =>
      translate(
        "Uzun topların adresidir; indirir, saklar, arkadaşlarını bekler.",
        "The man for the long ball: brings it down, holds it and waits for support.",
      ),
    { heading: 0.3, strength: 0.3, jumping: 0.2, firstTouch: 0.1, composure: 0.1 },
    { push: 1, wide: 0.7, runs: 0.35, hold: 6, target: 8, dribble: -2 },
  ),
  f9: makeRole(
    "f9",
    () => translate("Sahte 9", "False nine"),
    () => translate("S9", "F9"),
    () =>
      translate(
        "Geriye gelip top alır, stoperleri peşinden sürükler.",
        "Drops deep for the ball and drags the centre-backs with him.",
      ),
    { passing: 0.25, vision: 0.25, technique: 0.2, firstTouch: 0.15, dribbling: 0.15 },
    { push: -11, runs: 0.15, shot: 0.85, through: 3, demand: 2, dribble: 1, hold: 2 },
  ),
  poach: makeRole(
    "poach",
    () => translate("Fırsatçı", "Poacher"),
    () => translate("FR", "P"),
    () =>
      translate(
        "Savunmanın arkasında yaşar; tek dokunuş, tek vuruş.",
        "Lives on the shoulder of the last man: one touch, one shot.",
      ),
    { finishing: 0.35, offBall: 0.3, anticipation: 0.2, composure: 0.15 },
    { push: 3, runs: 2, shot: 1.15, long: 0.6, hold: -2, dribble: -1 },
  ),
  pf: makeRole(
    "pf",
    () => translate("Presçi forvet", "Pressing forward"),
    () => translate("ÖP", "PF"),
    () =>
      translate(
        "Rakip stoperleri kovalar, top kaptırır; çabuk yorulur.",
        "Hounds the opposing centre-backs into mistakes, and tires quickly.",
      ),
    { workRate: 0.35, stamina: 0.25, aggression: 0.2, acceleration: 0.2 },
    { back: 4, press: 5, runs: 0.9, tackle: 1.2 },
  ),
};

/**
 * Left and right share one list, so an edit here changes both flanks. The first entry is the
 * default and gets the bonus in `autoRole`.
 */
const fullBackRoles: readonly RoleId[] = ["fb", "wb", "dfb", "ifb"];
const wideMidfieldRoles: readonly RoleId[] = ["wm", "winger", "invw"];
/**
 * `winger` and `invw` are also midfield roles, so a fixed one remains valid when a wide slot
 * changes between the two lines; `wm`, `wf` and `if` do not carry over.
 */
const wideForwardRoles: readonly RoleId[] = ["wf", "winger", "invw", "if"];

/** The roles of each position, its default role first. */
export const positionRoles: Readonly<Record<PositionCode, readonly RoleId[]>> = {
  GK: ["gk", "sweeper"],
  DC: ["cb", "bpd"],
  DL: fullBackRoles,
  DR: fullBackRoles,
  DM: ["anchor", "dlp", "bwm"],
  MC: ["cm", "b2b", "ap", "bwm", "dlp"],
  ML: wideMidfieldRoles,
  MR: wideMidfieldRoles,
  AML: wideForwardRoles,
  AMR: wideForwardRoles,
  AMC: ["am", "ap", "ss"],
  ST: ["cf", "tm", "f9", "poach", "pf"],
};

/**
 * Points added to a role's fit, on the same scale as the attributes. They count only where the
 * position lists the role: under "Tiki-taka" the 1 for `ap` helps in MC and AMC and nowhere else.
 * With even attributes of 11, "Gegenpress" turns a striker into `pf`, since 11 + 2 = 13 beats 11 +
 * 1.4 = 12.4 for `cf`.
 */
const styleRolePreferences: Readonly<Record<TacticPresetKey, Partial<Record<RoleId, number>>>> = {
  "Tiki-taka": { dlp: 1.5, ap: 1, f9: 1.5, ifb: 1, bpd: 1, sweeper: 1, invw: 0.5 },
  Gegenpress: { pf: 2, bwm: 1.5, b2b: 1.5, if: 0.5, wb: 0.5 },
  Kontra: { poach: 1.5, if: 1, invw: 1, dfb: 0.5, anchor: 0.5, tm: 0.5 },
  Otobüs: { dfb: 1.5, anchor: 1.5, cb: 1, tm: 1.5, bwm: 0.5 },
  "Kanat oyunu": { winger: 2, wb: 2, tm: 1, cf: 0.5 },
};

/**
 * The head start of a position's default role, in attribute points. Without a style preference
 * another role has to fit more than 1.4 better, plus its own `pull`: a `winger` in ML needs a lead
 * of more than 1.4 + 1.2 = 2.6 over `wm`.
 */
const firstRoleBonus = 1.4;

/**
 * Narrows the type as well as testing it, so a string from stored tactics can be used as a
 * `RoleId` afterwards. Null, undefined and unknown names are in no list and give false.
 */
export function isRoleAllowed(role: string | null | undefined, position: PositionCode): role is RoleId {
  // The cast only widens the element type, because `includes` on a list of `RoleId` would not
  // accept an arbitrary string.
  return (positionRoles[position] as readonly (string | null | undefined)[]).includes(role);
}

/** How well a player suits a role, on the scale of the attributes. */
export function roleFit(attributes: Attributes, role: RoleId): number {
  // A weighted mean. For `tm`, heading and strength of 17, jumping of 16 and 11 for the rest give
  // 5.1 + 5.1 + 3.2 + 1.1 + 1.1 = 15.6.
  let sum = 0;
  let weights = 0;
  for (const [name, weight] of Object.entries(roleLibrary[role].fit)) {
    sum += attributes[name as AttributeName] * weight;
    weights += weight;
  }
  // Dividing by the sum keeps the result on the attribute scale even if the weights do not add up
  // to exactly 1. The 10 stands in for a role without weights; a missing attribute is a different
  // case and gives NaN.
  return weights > 0 ? sum / weights : 10;
}

/** The role that suits a player best in a position under his side's style. */
export function autoRole(attributes: Attributes, position: PositionCode, style?: TacticPresetKey): RoleId {
  const roles = positionRoles[position];
  // Without a style there are no preferences, and fit and standing decide alone.
  const preferences = (style && styleRolePreferences[style]) ?? {};
  // Set before the loop because a NaN score is never greater than `highest`: a player without
  // usable attributes still gets the default role instead of none.
  let choice = roles[0]!;
  let highest = -Infinity;
  for (const role of roles) {
    // The default role gets the bonus and is spared its `pull`; the others pay theirs. The same
    // role can therefore stand differently by position, since the bonus belongs to the place in
    // the list and not to the role.
    const standing = role === roles[0] ? firstRoleBonus : -roleLibrary[role].pull;
    const score = roleFit(attributes, role) + (preferences[role] ?? 0) + standing;
    // Strictly greater, so on equal scores the role listed earlier is kept.
    if (score > highest) {
      highest = score;
      choice = role;
    }
  }
  return choice;
}

/** The role that the tactics fix for a slot, if its position allows it. */
export function explicitSlotRole(tactics: Tactics, slotIndex: number, position: PositionCode): RoleId | null {
  // Both a missing list and one that is too short yield undefined here, which ends as null like a
  // slot left open.
  const role = tactics.roles?.[slotIndex];
  // The check happens at each read because `roles` holds plain strings that may not suit the
  // slot's position: "winger" on a DC slot gives null.
  return isRoleAllowed(role, position) ? role : null;
}

/** Carries fixed roles over to another formation: each goes to the nearest slot of its position. */
export function remapSlotRoles(
  roles: (string | null)[] | undefined,
  oldSlots: readonly FormationSlot[],
  newSlots: readonly FormationSlot[],
): (string | null)[] | undefined {
  // Old slots whose role has been handed on, so that one fixed role does not end up in two new
  // slots.
  const taken = new Set<number>();
  // New slots are served in their own order, each taking the best that is left, with no look
  // ahead. If one old role sits at y 60 and the new slots of that position are at 50 and then 60,
  // the one at 50 takes it and the exact match stays empty.
  const remapped = newSlots.map((slot) => {
    let from = -1;
    let nearest = Infinity;
    oldSlots.forEach((old, index) => {
      // Only old slots with a fixed role compete, so an open slot that lies nearer does not block
      // a fixed one further off. Here `old.role` and `slot.role` are the positions, not the ids in
      // `roles`.
      if (!roles?.[index] || old.role !== slot.role || taken.has(index)) return;
      const gap = Math.abs(old.y - slot.y);
      // On equal gaps the earlier old slot wins: for a new slot at 45, old ones at 30 and 60 are
      // both 15 away and the one at 30 is taken if it comes first.
      if (gap < nearest) {
        nearest = gap;
        from = index;
      }
    });
    // When nothing matched, this adds -1, which is no slot's index and so excludes nothing.
    taken.add(from);
    // The text is carried over unchecked; `explicitSlotRole` decides later whether the position
    // allows it. An index of -1 reads undefined and becomes null.
    return roles?.[from] ?? null;
  });
  // If no role was carried over, the result is undefined rather than a list of nulls, the same
  // form as tactics without fixed roles. A fixed role whose position does not occur among the new
  // slots is dropped, so changing back does not restore it.
  return remapped.some((role) => role !== null) ? remapped : undefined;
}
