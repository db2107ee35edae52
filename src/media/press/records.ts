import type { TextValues } from "../../i18n/translate_with.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { EffectBundle } from "../effects.ts";
import type { PressTopic, PressVow } from "../records.ts";

export type PressTone =
  | "calm"
  | "bold"
  | "spark"
  | "dodge"
  | "shield"
  | "blame"
  | "ref"
  | "humble"
  | "praise"
  | "open"
  | "keep"
  | "admit"
  | "deny"
  | "promise"
  | "title"
  | "goal"
  | "summit";

/** Facts: its sentences are written when they are shown. */
export interface PressQuestion {
  topic: PressTopic;
  /** place among the topic's wordings */
  wording: number;
  /** who asks: his place in the list */
  reporter: number;
  values: TextValues;
  /** whom it is about */
  player?: PlayerId;
  answers: PressAnswer[];
}

export interface PressAnswer {
  tone: PressTone;
  fx: EffectBundle;
  vow?: NewPressVow;
}

export type NewPressVow = Omit<PressVow, "id" | "at" | "state" | "end">;

export interface GivenAnswer {
  q: PressQuestion;
  a: PressAnswer;
}
