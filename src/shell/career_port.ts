import { isInPresentLanguage } from "../i18n/markers.ts";
import { findClub } from "../model/club_registry.ts";
import type { Kit } from "../model/kits.ts";
import type { CareerSummary } from "../storage/career_card.ts";
import { liveCareerCard } from "../storage/live_career.ts";
import { leagueNameToday } from "../world_data/league_names.ts";
import { squadCountry } from "../world_data/world_queries.ts";
import { homeCountry } from "../world_data/world_store.ts";

export type { CareerSummary, NextMatch } from "../storage/career_card.ts";

/** What the home screen asks of the career. The career puts its own `startNewKeepingOld` here at start. */
export interface CareerPort {
  /** from the card that lies beside the career, so that nobody has to open it */
  summary(): CareerSummary | null;
  /** titles of the newest stories, as far as they can be read in the present language */
  headlines(count: number): string[];
  /** Puts the live career among the saved ones and prepares a new one. False: there was no place, it is still live. */
  startNewKeepingOld(): Promise<boolean>;
}

export const careerPort: CareerPort = {
  summary: () => {
    const card = liveCareerCard();
    if (!card?.club) return null;
    const league = leagueNameToday(card.league ?? "", squadCountry(card.club) ?? homeCountry);
    return { ...unknownFigures, colors: kitOf(card.club), ...card, league };
  },
  headlines: (count) => liveCareerCard()?.headlines?.filter(isInPresentLanguage).slice(0, count) ?? [],
  startNewKeepingOld: async () => false,
};

const kitOf = (club: string): Kit => findClub(club)?.colors ?? ["#333333", "#eeeeee"];

/** Of a career that came from an old save or a backup and has not been saved since. */
const unknownFigures = {
  over: false,
  sacked: false,
  pos: 0,
  teams: 0,
  conf: 0,
  stars: 0,
  next: null,
};
