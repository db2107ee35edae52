/*
 * Joins the squad views to their taps: render chooses between the youth view and the first-team
 * list, and the actions receive an id or a key as text. Sorting is kept in the hub's own state,
 * while locks, training focus and load are written to the career and reported as changed.
 */
import "./squad.css";
import { placeLockedPlayer } from "../../career/squad/line_up.ts";
import type { TrainingFocus, TrainingLoad } from "../../career/squad/records.ts";
import type { HubPage } from "../page.ts";
import { openProfile } from "../profiles/stack.ts";
import { type HubState, ownState } from "../state.ts";
import { renderYouth, youthActions } from "../youth/youth_view.ts";
import { nextSortState, type SortState } from "./sorting.ts";
import { renderSquadList, type SquadColumn, squadColumns } from "./squad_list.ts";

/**
 * Hands out the same object each time, so a sort written to it by a tap is still there at the next
 * render.
 */
const tableOf = (hub: HubState): { sort?: SortState<SquadColumn> | undefined } =>
  ownState(hub, "squad", () => ({}));

/** The first team or the boys; a tap on a player opens his page. */
export const squadPage: HubPage = {
  render: (career, hub) =>
    hub.place.view === "u19" ? renderYouth(career, hub) : renderSquadList(career, tableOf(hub).sort),
  actions: {
    ...youthActions,
    player: (_, id, { hub }) => ({ open: openProfile(hub, { k: "p", id: Number(id) }) }),
    ssort: (_, key, { hub }) => {
      const table = tableOf(hub);
      const column = key as SquadColumn;
      table.sort = nextSortState(table.sort, column, squadColumns()[column].first, true);
    },
    lock: (career, id) => {
      const { locks } = career;
      const player = Number(id);
      // Each tap moves one step round: no lock, "xi", "out", no lock again. The key is deleted at
      // the end, because a missing entry is what means automatic.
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
};
