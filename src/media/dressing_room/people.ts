/*
 * Holds the dressing room's state on the career and creates it when first needed, along with a
 * mind for each player asked about. Changes of happiness and trust go through helpers that round
 * first and then clamp.
 */
import type { Career } from "../../career/career.ts";
import { manManagementFactor } from "../../club/manager/coach_card.ts";
import { clamp } from "../../model/clamp.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { PeopleState, PlayerMind } from "../records.ts";

const usualTrust = 60;

/** A good judge of people is believed from the first day. */
export function ensurePeople(career: Pick<Career, "people" | "coach">): PeopleState {
  // With a factor of 0.5 trust starts at 65; state that already exists is returned untouched.
  career.people ??= {
    trust: Math.round(usualTrust + 10 * manManagementFactor(career.coach)),
    minds: {},
    words: [],
    nextId: 1,
  };
  return career.people;
}

/**
 * Even a mere look adds the missing mind to the state.
 */
export const getPlayerMind = ({ minds }: PeopleState, id: PlayerId): PlayerMind =>
  (minds[id] ??= { happy: 0, apps: [] });

/**
 * With no matches recorded the test below is true as well.
 */
const matchesOfBench = 5;

/** Not for a minute of the last matches. */
export const isBenched = ({ apps }: Pick<PlayerMind, "apps">): boolean =>
  apps.slice(0, matchesOfBench).every((part) => part === 0);

export function changeHappiness(mind: PlayerMind, change: number): void {
  mind.happy = clamp(toThousandths(mind.happy + change), -1, 1);
}

export function changeTrust(state: PeopleState, change: number): void {
  state.trust = clamp(toThousandths(state.trust + change), 0, 100);
}

export const toThousandths = (value: number): number => Math.round(value * 1000) / 1000;
