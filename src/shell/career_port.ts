import type { Kit } from "../model/kits.ts";

/** The career in short, as the menu shows it. */
export interface CareerSummary {
  /** club id */
  club: string;
  clubName: string;
  colors: Kit;
  manager: string;
  /** the year it starts in */
  season: number;
  /** league week */
  round: number;
  /** the league season is over */
  over: boolean;
  /** the manager is out of a job */
  sacked: boolean;
  league: string;
  /** place among so many clubs */
  pos: number;
  teams: number;
  /** the board's confidence, 0 to 100 */
  conf: number;
  /** 0.5 to 5 */
  stars: number;
  next: NextMatch | null;
}

export interface NextMatch {
  /** club id */
  opp: string;
  oppName: string;
  colors: Kit;
  home: boolean;
  comp: "lig" | "kupa" | "avrupa" | "kita";
  /** what makes it a big game */
  big?: string;
}

/** What the home screen asks of the career. The career puts its own functions here at start. */
export interface CareerPort {
  summary(): CareerSummary | null;
  /** titles of the newest stories */
  headlines(count: number): string[];
  /** a face that belongs to the number, in a jacket of these colours */
  portrait(seed: number, kit: Kit): string;
  /** Puts the live career among the saved ones and prepares a new one. False: there was no place, it is still live. */
  startNewKeepingOld(): Promise<boolean>;
}

export const careerPort: CareerPort = {
  summary: () => null,
  headlines: () => [],
  portrait: () => "",
  startNewKeepingOld: async () => false,
};
