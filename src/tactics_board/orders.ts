/*
 * Draws the panel where the user gives orders to his side, and carries those orders out.
 * ordersMarkup turns the current tactics and the shared screen state into sections of keys and
 * sliders; orderActions returns the handlers for them, which get the value of the pressed key as a
 * string. A change of tactics goes to engine.setTactics with a label for the match log, followed
 * by a redraw. Handlers set the screen state before they redraw, because the markup reads it.
 */
import { isRoleAllowed } from "../engine/role_library.ts";
import { makeTranslatedObject, translate } from "../i18n/translate.ts";
import { chipMarkup } from "../markup/chips.ts";
import { escapeHtml } from "../markup/markup.ts";
import { allowedDefensiveShapes, attackingFormations } from "../model/formations.ts";
import { shortName } from "../model/match_team.ts";
import {
  type AttackingFormation,
  balancedSliders,
  type DefensiveShape,
  detectTacticPreset,
  type TacticPresetKey,
  type Tactics,
  tacticPresetKeys,
  tacticPresetName,
  tacticPresets,
} from "../model/tactics.ts";
import { absentCaptainNote, duties, takerLabels } from "./duties.ts";
import { familiarityBadge } from "./familiarity.ts";
import { playersBySlot } from "./lineup.ts";
import type { Duty, SquadAdapter } from "./options.ts";
import { scrollToPart } from "./places.ts";
import { changeSlotRole, roleListMarkup } from "./roles.ts";
import { type BoardPhase, tacticsScreenState as state } from "./screen_state.ts";
import { changeRoutine, setPieceSheet } from "./set_pieces.ts";
import {
  attackPhaseSliders,
  defencePhaseSliders,
  type SliderKey,
  sliderTexts,
  sliderWording,
} from "./sliders.ts";
import { reserveOf, type TacticsActions, type TacticsView } from "./view.ts";

export const formationChoices = Object.keys(attackingFormations) as AttackingFormation[];

/**
 * "Dengeli" is no key of tacticPresets, so it is added by hand here and the preset handler treats
 * it apart.
 */
const presetChoices = ["Dengeli", ...tacticPresetKeys] as const;

/**
 * "same" stands for a side with no defensive shape of its own, which the tactics store as an
 * undefined dshape.
 */
const defensiveShapeNotes: Readonly<Record<DefensiveShape | "same", string>> = makeTranslatedObject(
  {
    same: "Hücum dizilişinde savunur: forvetler önde kalır, geride daha az kişi.",
    "4-4-2": "İki forvet önde basar, arkada dörtlü orta saha.",
    "4-1-4-1": "Ön libero savunmanın önünde: en sağlam orta blok, önde tek forvet.",
    "4-4-1-1": "On numara forvetin arkasında rakibin ön liberosunu tutar.",
    "5-3-2": "Kanat bekleri hatta iner: ceza sahası kalabalık, kanatlar açık.",
    "5-4-1": "Beşli savunma, dörtlü orta saha; önde tek forvet.",
  },
  {
    same: "Defends in the attacking shape: the forwards stay up, fewer bodies behind the ball.",
    "4-4-2": "Two strikers press up front with a flat midfield four behind.",
    "4-1-4-1": "An anchor screens the defence: the most solid mid-block, one striker up top.",
    "4-4-1-1": "The number 10 drops behind the striker to mark the opposition's holding midfielder.",
    "5-3-2": "The wing-backs drop into the line: a crowded box, but open flanks.",
    "5-4-1": "A back five and a midfield four; one striker up top.",
  },
);

/** Everything that the user can tell his side. */
export function ordersMarkup(view: TacticsView): string {
  const { engine, options, players, familiarity } = view;
  const { tactics } = engine.teams[options.team];
  // Derived from the tactics, not remembered: when they match no preset, none of the keys is
  // marked.
  const preset = detectTacticPreset(tactics);
  // The familiarity badge needs a known familiarity, and the duties need a squad that can be
  // edited; without them those parts are left out.
  return (
    adviceMarkup(view) +
    `<section><h3><span class="heading">${translate("Oyun anlayışı", "Playing style")}</span>` +
    `${familiarity === undefined ? "" : familiarityBadge(familiarity)}</h3>` +
    `${chips("preset", presetChoices, preset, tacticPresetName)}</section>` +
    phaseSection("att", translate("Topa sahipken", "In possession"), tactics, attackPhaseSliders, [
      chips("formation", formationChoices, tactics.formation, (formation) => formation),
    ]) +
    phaseSection("def", translate("Top rakipteyken", "Out of possession"), tactics, defencePhaseSliders, [
      chips(
        "shape",
        ["same", ...allowedDefensiveShapes(tactics.formation)],
        tactics.dshape ?? "same",
        (shape) => (shape === "same" ? translate("Aynı", "Same") : shape),
      ),
      `<p class="small soft">${defensiveShapeNotes[tactics.dshape ?? "same"]}</p>`,
    ]) +
    `<section><h3><span class="heading">${translate("Roller", "Roles")}</span>` +
    `<span class="small soft">${translate("dokun, görevini seç", "tap to pick a role")}</span></h3>` +
    `${roleListMarkup(engine, options.team, players)}</section>` +
    (options.squad ? dutiesMarkup(view, options.squad) : "")
  );
}

function adviceMarkup({ advice }: TacticsView): string {
  if (advice.length === 0) return "";
  const items = advice.map(({ text, apply }, i) => {
    // The key carries the note's position in the advice list, and the handler looks it up by that
    // number. Markup and handlers must therefore come from the same list in the same order.
    const key = apply
      ? `<button type="button" class="key small" data-advice="${i}">${escapeHtml(apply.button)}</button>`
      : "";
    return `<p class="hand">${escapeHtml(text)}${key}</p>`;
  });
  const title = translate("Yardımcı antrenörün notu", "Assistant's note");
  return `<section class="note card paper"><h3 class="label">${title}</h3>${items.join("")}</section>`;
}

function chips<T extends string>(
  name: string,
  values: readonly T[],
  chosen: string | undefined,
  label: (value: T) => string,
): string {
  const keys = values.map((value) => chipMarkup(name, value, value === chosen, label(value)));
  return `<div class="chips">${keys.join("")}</div>`;
}

function phaseSection(
  phase: BoardPhase,
  title: string,
  tactics: Readonly<Tactics>,
  sliders: readonly SliderKey[],
  keys: readonly string[],
): string {
  // Both phases are in the markup; the "shown" class marks the one that the board displays, so a
  // handler that changes boardPhase needs a redraw after it.
  return (
    `<section class="orders-${phase}${phase === state.boardPhase ? " shown" : ""}"><h3 class="heading">${title}</h3>` +
    `${keys.join("")}${sliders.map((slider) => sliderMarkup(slider, tactics[slider])).join("")}</section>`
  );
}

function sliderMarkup(slider: SliderKey, value: number): string {
  const { title, low, high } = sliderTexts(slider);
  // Tactics hold sliders as 0 to 1, the input works in whole percents. Rounding is needed because
  // 100 * 0.55 gives 55.00000000000001.
  const percent = Math.round(100 * value);
  return (
    `<label class="slider" style="--value:${percent}%"><b>${title}</b><output>${sliderWording(value, low, high)}</output>` +
    `<input type="range" min="0" max="100" step="5" value="${percent}" data-slider="${slider}"><small>${low}</small><small>${high}</small></label>`
  );
}

function dutiesMarkup(view: TacticsView, squad: SquadAdapter): string {
  const { chosen, shown, setp } = squad;
  const keys = duties.map((duty) => {
    const holder = shown[duty];
    const name = holder === undefined ? "–" : escapeHtml(nameOf(view, holder));
    // Marks a holder whom the user did not choose. If he chose player 7 but player 9 is shown, the
    // key gets the mark, as does a duty that nobody holds.
    const assistants = holder !== undefined && holder === chosen[duty] ? "" : " assistants";
    const on = duty === state.pickingTakerKey;
    return (
      `<button type="button" class="key${on ? " on" : ""}${assistants}" data-duty="${duty}" aria-pressed="${on}">` +
      `${takerLabels[duty]} <b>${name}</b></button>`
    );
  });
  return (
    `<section><h3 class="heading">${translate("Kaptan ve duran toplar", "Captain & set pieces")}</h3>` +
    `<div class="duties">${keys.join("")}</div><p class="small soft">${dutiesNote(view, squad)}</p></section>` +
    (setp
      ? `<section><h3 class="heading">${translate("Korner düzeni", "Corner routine")}</h3>${setPieceSheet(setp.v)}</section>`
      : "")
  );
}

function dutiesNote(view: TacticsView, { shown }: SquadAdapter): string {
  const { engine, options } = view;
  const picking = state.pickingTakerKey;
  // While a taker is being picked, the instruction for it takes precedence over the note about the
  // captain.
  if (picking) {
    return (
      takerLabels[picking] +
      translate(
        ": takım listesinden ya da tahtadan oyuncuyu seç.",
        ": pick a player from the team sheet or the board.",
      )
    );
  }
  const { captain } = engine.teams[options.team];
  // Both captains must be known and differ. The shown one is then named as absent, and the
  // engine's captain as the one with the armband.
  if (shown.captain !== undefined && captain !== undefined && shown.captain !== captain) {
    // nameOf returns plain text, so the finished sentence is escaped as a whole.
    return escapeHtml(absentCaptainNote(nameOf(view, shown.captain), nameOf(view, captain)));
  }
  return translate(
    "Seçmediğini yardımcı antrenör belirler (eğik yazılı).",
    "Your assistant picks whatever you leave open (in italics).",
  );
}

function nameOf(view: TacticsView, playerId: number): string {
  // The engine is asked first, then the club's reserves, since a duty may belong to someone
  // outside the match squad. An id that neither knows becomes a dash.
  const player = view.engine.who(playerId) ?? reserveOf(view, playerId);
  return player ? shortName(player) : "–";
}

// ---- Taps ----

export function orderActions(view: TacticsView): TacticsActions {
  const { root, engine, options, advice, redraw } = view;
  const { team, squad } = options;
  const { tactics } = engine.teams[team];
  // The common way for a change of tactics: engine first, then redraw, so that the new markup
  // shows the new state.
  const order = (change: Partial<Tactics>, label: string) => {
    // An open slot is an index into the slots of the old formation and would point at another
    // place in the new one. The comparison has to come before setTactics, which changes this same
    // tactics object.
    if (change.formation && change.formation !== tactics.formation) state.openRoleSlot = null;
    engine.setTactics(team, change, label);
    redraw();
  };
  return {
    advice: (index) => {
      // An index without a note, or a note without a proposed change, does nothing.
      const apply = advice[Number(index)]?.apply;
      if (apply) order(apply.t, apply.label);
    },
    // The spread passes a copy, so the shared preset object itself is not handed to the engine.
    preset: (key) =>
      order(
        { ...(key === "Dengeli" ? balancedSliders : tacticPresets[key as TacticPresetKey]) },
        `preset:${key}`,
      ),
    formation: (key) => {
      const formation = key as AttackingFormation;
      state.boardPhase = "att";
      state.openRoleSlot = null;
      // A side without its own shape has nothing to lose. Otherwise the shape stays only if the
      // new formation allows it: 4-1-4-1 survives a change to 4-2-3-1 but not to 3-5-2.
      const keepsShape = !tactics.dshape || allowedDefensiveShapes(formation).includes(tactics.dshape);
      // To drop the shape, dshape must be present with the value undefined; leaving the key out
      // means that the shape stays as it is.
      order(keepsShape ? { formation } : { formation, dshape: undefined }, `formation:${formation}`);
    },
    shape: (key) => {
      state.boardPhase = "def";
      order({ dshape: key === "same" ? undefined : (key as DefensiveShape) }, `dshape:${key}`);
    },
    slot: (index) => {
      const slot = Number(index);
      // A second tap on the open row closes it.
      state.openRoleSlot = state.openRoleSlot === slot ? null : slot;
      redraw();
      // The picker exists only once the redraw has opened the row, so scrolling comes last. After
      // a closing tap the selector finds nothing and the page stays put.
      scrollToPart(root, ".role-picker");
    },
    role: (key) => {
      const index = state.openRoleSlot;
      if (index === null) return;
      // The index counts formation slots, not rows of the sorted list. It is valid here because a
      // change of formation closes the open slot.
      const { slot, player } = playersBySlot(engine, team)[index]!;
      // The key for the assistant's choice sends an empty string, which is not an allowed role and
      // so becomes null, like any role that does not suit the slot.
      const role = isRoleAllowed(key, slot.role) ? key : null;
      // A role is logged with the player's name; with no role, or nobody in the slot, the label is
      // "role:auto".
      const label = role && player ? `role:${role}:${shortName(player.def)}` : "role:auto";
      order({ roles: changeSlotRole(tactics, index, role) }, label);
    },
    duty: (key) => {
      const duty = key as Duty;
      state.pickingTakerKey = state.pickingTakerKey === duty ? null : duty;
      // Picking a taker and swapping players both wait for a tap on a player. Clearing the
      // selection keeps an old one from turning a later tap into a swap.
      state.selectedOutPlayerId = null;
      redraw();
    },
    // There is no redraw here, because changes made through the squad adapter draw the screen
    // themselves. Without a set-piece part the key does nothing.
    routine: (choice) => squad?.setp?.set(changeRoutine(squad.setp.v, choice)),
    // The element says which slider it is; its value of 0 to 100 is brought back to 0 to 1.
    slider: (value, { dataset }) => orderSlider(view, dataset.slider as SliderKey, Number(value) / 100),
  };
}

/** A slider that was let go. */
function orderSlider({ engine, options, redraw }: TacticsView, slider: SliderKey, value: number): void {
  // Read before setTactics, since the sign in the label comes from comparing old and new: 0.5 to
  // 0.7 logs "tempo:+".
  const before = engine.teams[options.team].tactics[slider];
  if (value === before) return;
  engine.setTactics(options.team, { [slider]: value }, `${slider}:${value > before ? "+" : "-"}`);
  redraw();
}
