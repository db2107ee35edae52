/*
 * Puts together the manager's next match from whichever competition it belongs to: teams, title,
 * seed, referee, story and owner. prepareNextMatch asks once for the next game and hands it to the
 * helpers, which pick the builder by its kind: kupa for the country's cup, avrupa for Europe, kita
 * for another continent, and the league otherwise.
 */
import type { Career } from "../../career/career.ts";
import { type MatchOwner, ownerOfNextMatch } from "../../career/flow/own_results.ts";
import { type NextGame, nextGame } from "../../career/next_game.ts";
import { getMatchSeed, type MatchSetup, setupNextMatch } from "../../career/squad/match_teams.ts";
import { countryOfForeignClubId } from "../../competitions/club_countries.ts";
import {
  buildContinentalMatchSetup,
  getContinentalMatchSeed,
} from "../../competitions/in_career/continental_games.ts";
import { buildCupMatchSetup, getCupMatchSeed } from "../../competitions/in_career/cup_match.ts";
import { buildEuroMatchSetup, getEuroMatchSeed } from "../../competitions/in_career/europe_match.ts";
import type { KnockoutOptions } from "../../engine/match_state.ts";
import type { MatchStory } from "../../match_screen/handlers.ts";
import { SeededRandom } from "../../model/random.ts";
import { drawReferee } from "../../world_data/people/newcomers.ts";
import { describeAbroadGame, isAbroad } from "../cups/abroad_card.ts";
import { gameTitle } from "../cups/abroad_game.ts";
import { cupMatchLine } from "../cups/cup_card.ts";
import { leagueLine } from "../home/next_match.ts";
import { buildAbroadMatchStory, buildMatchStory } from "./match_story.ts";

export interface OwnMatchSetup extends MatchSetup {
  knockout?: KnockoutOptions;
  neutral?: boolean;
}

/** The manager's next match, the same whichever way he follows it. */
export interface OwnMatch extends OwnMatchSetup {
  /** competition and round */
  title: string;
  seed: number;
  referee: string;
  story: MatchStory;
  owner: MatchOwner;
}

export function prepareNextMatch(career: Career): OwnMatch {
  // There must be a next game: titleOf and storyOf read its kind without a check.
  const game = nextGame(career)!;
  // The referee's draw starts from this seed plus 99, so the same match draws from the same
  // numbers.
  const seed = seedOfOwnMatch(career, game);
  // Both clubs' countries go into the referee's draw for a game abroad; at home it gets undefined.
  const guests = isAbroad(game) ? [game.home, game.away].map(countryOfForeignClubId) : undefined;
  return {
    ...setupOwnMatch(career, game),
    title: titleOf(career, game),
    seed,
    referee: drawReferee(career.world.people, new SeededRandom(seed + 99), guests),
    story: storyOf(career, game),
    owner: ownerOfNextMatch(career),
  };
}

/**
 * Without a next game it falls through to setupNextMatch, as for a league game.
 */
export function setupOwnMatch(career: Career, game = nextGame(career)): OwnMatchSetup {
  if (game?.kind === "kupa") return buildCupMatchSetup(career, game);
  if (game?.kind === "avrupa") return buildEuroMatchSetup(career, game);
  return game?.kind === "kita" ? buildContinentalMatchSetup(career, game) : setupNextMatch(career);
}

/**
 * The branches must match those of setupOwnMatch, or a match would be played with the seed of
 * another competition.
 */
export function seedOfOwnMatch(career: Career, game = nextGame(career)): number {
  if (game?.kind === "kupa") return getCupMatchSeed(career, game.ev);
  if (game?.kind === "avrupa") return getEuroMatchSeed(career, game.event);
  return game?.kind === "kita" ? getContinentalMatchSeed(career, game) : getMatchSeed(career);
}

function titleOf(career: Career, game: NextGame): string {
  if (game.kind === "lig") return leagueLine(career, game.fixture.round);
  return game.kind === "kupa" ? cupMatchLine(career, game.ev) : gameTitle(describeAbroadGame(career, game));
}

/**
 * A league game passes no event, which makes buildMatchStory tell of the table instead of a cup.
 */
function storyOf(career: Career, game: NextGame): MatchStory {
  const { home, away } = game;
  return isAbroad(game)
    ? buildAbroadMatchStory(career, describeAbroadGame(career, game))
    : buildMatchStory(career, home, away, game.kind === "kupa" ? game.ev : undefined);
}
