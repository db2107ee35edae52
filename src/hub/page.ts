import type { Career } from "../career/career.ts";
import type { CareerMountHandlers } from "../match_screen/handlers.ts";
import type { CareerScreen, HubPlace, HubState } from "./state.ts";

/** One page of the hub, or one of the full screens around it. The hub alone listens, saves and redraws. */
export interface HubPage<Of = Career> {
  /** Called before it is drawn at another place than before, also by the back key: marks a letter read, opens the first. */
  arrive?(of: Of, hub: HubState): { changed?: true } | void;
  /** Only reads: what has to be worked out or marked is done before. */
  render(of: Of, hub: HubState): string;
  /** By data attribute: `data-lock="17"` calls `lock` with "17". A field gives its text. */
  actions: Record<string, Action<Of>>;
  /** What no markup can say: clocks, drags, drawings. Called after each redraw; returns what ends it. */
  live?(root: HTMLElement, go: HubPort, of: Of): () => void;
}

export type Action<Of = Career> = (of: Of, value: string, go: HubPort) => Outcome | void;

export interface Outcome {
  /** the career has to be saved */
  changed?: true;
  /** why not: a toast */
  refused?: string;
  open?: HubTarget;
}

/** A place of the hub, of which what is left out stands at its beginning, or a full screen. */
export type HubTarget = (Partial<HubPlace> & { screen?: "hub" }) | { screen: CareerScreen };

export interface HubPort {
  hub: HubState;
  open(target: HubTarget): void;
  /** Draws the page on show again. */
  redraw(): void;
  /** For changes that come without a tap. */
  save(): void;
  /**
   * Runs a great step of the career, or a part of one. The career is stored before and after it; if it throws, the
   * last stored state is offered and nothing half done is kept. What runs `often` is stored every sixth time.
   */
  conduct(step: (career: Career) => void, pace?: { often: boolean }): boolean;
  /** A new career becomes the one that is played, and opens there. */
  begin(career: Career, target: HubTarget): void;
  /** A curtain with a text, painted before the work begins. */
  wait<T>(text: string, work: () => T | Promise<T>): Promise<T>;
  match: CareerMountHandlers;
}
