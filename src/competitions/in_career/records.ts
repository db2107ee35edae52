import type {
  ContinentalCupId,
  CupEventCode,
  DomesticCup,
  EuropeSeason,
  SuperCup,
  TrophyEntry,
} from "../records.ts";

/** The cups; each `Next` is there while the manager's club has a game to play. */
export interface Cups {
  cup: DomesticCup;
  superCup?: SuperCup;
  cupNext?: CupEventCode;
  euro?: EuropeSeason;
  /** the finished one, where the league's year ends later */
  euroPrev?: EuropeSeason;
  /** place in `europeanCalendar` */
  euroNext?: number;
  contiNext?: ContinentalCupId;
  /** knock-out rounds already announced, by cup and year: "sam:2027" */
  contiSeen?: Record<string, number>;
  /** the manager's */
  trophies?: TrophyEntry[];
}
