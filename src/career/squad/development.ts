import { rateMainRole, roleAbilityWeights } from "../../model/ability.ts";
import {
  type AttributeName,
  type Attributes,
  attributeNames,
  outfieldAttributeNames,
} from "../../model/attributes.ts";
import { clamp } from "../../model/clamp.ts";
import { findClub } from "../../model/club_registry.ts";
import { roleRelativeAverage } from "../../model/derive_attributes.ts";
import type { ByPlayer, ClubId, PlayerId } from "../../model/ids.ts";
import type { CareerPlayer, ClubSquad, PlayerStatus, World } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import { toFourDecimals } from "./condition.ts";
import type { PlayerMatchLine } from "./match_lines.ts";
import type { PlayerFocus, TrainingFocus } from "./records.ts";
import { focusAttributeGroups } from "./training.ts";

/** Factors on what a week adds to a player and on what age takes from him. */
export interface DevelopmentModifiers {
  grow: number;
  decline: number;
}

/** What a week of training depends on, club by club. */
export interface TrainingWeek {
  season: number;
  /** minutes played count */
  lines: readonly Pick<PlayerMatchLine, "id" | "mins">[];
  statuses: ByPlayer<PlayerStatus>;
  focusOf(club: ClubId): TrainingFocus;
  /** of the training ground, where it is known */
  facilityFactorOf?(club: ClubId): number | undefined;
  modifiersOf?(club: ClubId, player: CareerPlayer, age: number): DevelopmentModifiers;
  /** of single players */
  focus?: ByPlayer<PlayerFocus>;
}
