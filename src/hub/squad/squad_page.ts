import "./squad.css";
import { placeLockedPlayer } from "../../career/squad/line_up.ts";
import type { TrainingFocus, TrainingLoad } from "../../career/squad/records.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import type { HubPage } from "../page.ts";
import { type HubState, ownState } from "../state.ts";
import { renderPlayerCard } from "./player_card.ts";
import { playerCardActions } from "./player_card_actions.ts";
import { cardQuestions } from "./player_contract.ts";
import { nextSortState, type SortState } from "./sorting.ts";
import { renderSquadList, type SquadColumn, squadColumns } from "./squad_list.ts";

const tableOf = (hub: HubState): { sort?: SortState<SquadColumn> | undefined } =>
  ownState(hub, "squad", () => ({}));

const smallestName = 15;

/** The first team, or the card of one of its players. */
export const squadPage: HubPage = {
  arrive(_, hub) {
    delete cardQuestions(hub).renew;
  },
  render(career, hub) {
    const card =
      hub.place.open === undefined ? "" : renderPlayerCard(career, Number(hub.place.open), { hub });
    return card || renderSquadList(career, tableOf(hub).sort);
  },
  actions: {
    ...playerCardActions,
    player: (_, id) => ({ open: { open: Number(id) } }),
    ssort: (_, key, { hub }) => {
      const table = tableOf(hub);
      const column = key as SquadColumn;
      table.sort = nextSortState(table.sort, column, squadColumns()[column].first, true);
    },
    lock: (career, id) => {
      const { locks } = career;
      const player = Number(id);
      if (!locks[player]) locks[player] = "xi";
      else if (locks[player] === "xi") locks[player] = "out";
      else delete locks[player];
      placeLockedPlayer(career, player);
      return { changed: true };
    },
    train: (career, focus) => {
      career.training = focus as TrainingFocus;
      return { changed: true };
    },
    load: (career, load) => {
      career.load = load as TrainingLoad;
      return { changed: true };
    },
  },
  live(root) {
    fitTextToWidth(root.querySelectorAll<HTMLElement>(".player-card h1 > b"), smallestName, true);
    return () => undefined;
  },
};
