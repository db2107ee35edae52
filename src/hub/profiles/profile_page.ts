/*
 * Opens, turns and closes the profile pages that lie over the hub, and draws the topmost one.
 * Links and actions return a new place for the hub or report a changed career; they do not draw
 * anything themselves. The kind of the top entry decides between a player, a club and a coach or
 * manager. Once a page stands, its live part fits the names, starts the book and fetches the
 * country's file if it is not loaded yet. A separate generator does slow work ahead in small
 * steps.
 */
import type { Career } from "../../career/career.ts";
import { spendCoachPoint } from "../../club/manager/coach_licences.ts";
import type { CoachSkill } from "../../club/manager/records.ts";
import { crestDesignOf } from "../../markup/crest_design.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { findNameRefs } from "../../media/name_finder.ts";
import { clubValueRanks, estimateMoneyAbroad } from "../../world_data/in_career/club_values.ts";
import { leaveNationalTeamJob } from "../../world_data/in_career/national_job.ts";
import type { Steps } from "../../world_data/living_world/slices.ts";
import { squadCountry } from "../../world_data/world_queries.ts";
import { getWorldIndex, loadCountry, loadedCountry } from "../../world_data/world_store.ts";
import type { Action, HubPage, HubPort } from "../page.ts";
import { playerCardActions } from "../squad/player_card_actions.ts";
import { cardQuestions } from "../squad/player_contract.ts";
import type { HubState, ProfileEntry } from "../state.ts";
import { turnBookPages } from "./career_book.ts";
import { renderClubBook } from "./club_page.ts";
import { renderCoachProfile } from "./coach_profile.ts";
import { applyForJob } from "./job_seat.ts";
import { renderManagerProfile } from "./manager_profile.ts";
import { leavingCountry } from "./national_jobs.ts";
import { renderPlayerProfile } from "./player_profile.ts";
import { closeProfile, openProfile, topProfile, turnProfile } from "./stack.ts";

/** Any name opens a page over the one where it stands. */
export const profileLinks: Record<string, Action> = {
  // Actions get their value as text, but a player's id is a number. Without the conversion the
  // strict comparison in openProfile would fail, and his page could be laid over itself.
  pp: (_, id, { hub }) => ({ open: openProfile(hub, { k: "p", id: Number(id) }) }),
  pc: (_, id, { hub }) => ({ open: openProfile(hub, { k: "c", id }) }),
  pt: (_, id, { hub }) => ({ open: openProfile(hub, { k: "t", id }) }),
  // Unlike the links above, this replaces the whole stack, so going back from here closes the
  // profiles altogether.
  me: ({ club }, _, { hub }) => ({ open: { ...hub.place, profiles: [{ k: "t", id: club }] } }),
  coaching: ({ club }, _, { hub }) => ({
    open: { ...hub.place, profiles: [{ k: "t", id: club, part: "dosya" }] },
  }),
};

/** The topmost of the pages that have been opened so. */
export const profilePage: HubPage = {
  // A contract question left open on a player's card is dropped, so it does not greet him when he
  // arrives here again.
  arrive(_, hub) {
    delete cardQuestions(hub).renew;
  },
  // The page may be shown only while the stack has an entry; with an empty one there is nothing to
  // render.
  render: (career, hub) => renderProfile(career, topProfile(hub)!, hub),
  actions: {
    ...playerCardActions,
    "prof-back": (_, __, { hub }) => ({ open: closeProfile(hub) }),
    // Turning replaces the top entry, so the back key leads to the page beneath and not to the
    // other side. The front is stored without a side.
    flip: (_, side, { hub }) => {
      const { id } = topProfile(hub)!;
      return { open: turnProfile(hub, { k: "p", id: Number(id), ...(side === "back" && { side }) }) };
    },
    cpart: (_, part, { hub }) => ({
      open: turnProfile(hub, { k: "c", id: String(topProfile(hub)!.id), part }),
    }),
    mpart: (_, part, { hub }) => ({
      open: turnProfile(hub, { k: "t", id: String(topProfile(hub)!.id), part }),
    }),
    // A refused point, for example for a skill at its limit, reports no change.
    cspend: (career, skill) => (spendCoachPoint(career, skill as CoachSkill) ? { changed: true } : undefined),
    natleave: (career, answer, { hub }) => {
      // This runs for each answer: "ask" opens the question, while "no" and "yes" both close it.
      // The job itself ends only on "yes".
      leavingCountry(hub).isAsked = answer === "ask";
      if (answer !== "yes") return undefined;
      leaveNationalTeamJob(career);
      return { changed: true };
    },
    apply: applyForJob,
  },
  // Runs on the drawn page, since widths and scrolling need real elements. The returned function
  // ends both the book and the pending load.
  live(root, go) {
    fitTextToWidth(root.querySelectorAll<HTMLElement>(".profile h1 > b"), smallestName, true);
    root.querySelector(".index .tab.on")?.scrollIntoView({ block: "nearest", inline: "center" });
    const ends = [turnBookPages(root), loadWhatIsShown(go)];
    return () => {
      for (const end of ends) end();
    };
  },
};

/**
 * What the first of these pages, the first list of clubs from everywhere, and the first letter with names in it would
 * else take their time for.
 */
export function* prepareProfiles(career: Career): Steps {
  // Pausing after each league lets the caller spread the work. Without an index there are no
  // countries and this part is skipped.
  for (const { leagues } of getWorldIndex()?.countries ?? []) {
    for (const { clubs } of leagues) {
      // the whole league is designed with its first club
      if (clubs[0]) crestDesignOf(clubs[0].id);
      yield;
    }
  }
  yield* estimateMoneyAbroad(career);
  clubValueRanks(career);
  yield;
  findNameRefs(career, "");
}

const smallestName = 15;

/**
 * Each kind of entry has its own case and there is no default, so a new kind must be added here or
 * nothing is returned for it.
 */
export function renderProfile(career: Career, entry: ProfileEntry, hub: HubState): string {
  switch (entry.k) {
    case "p":
      return renderPlayerProfile(career, entry.id, entry.side === "back", hub);
    case "c":
      return renderClubBook(career, entry.id, entry.part);
    // The same kind serves the manager and other coaches, since both are found by their club: his
    // own club opens the fuller page.
    case "t":
      return entry.id === career.club
        ? renderManagerProfile(career, hub, entry.part)
        : renderCoachProfile(career, entry.id);
  }
}

/** What is told of a club abroad, and of its coach, stands in its country's file. */
function loadWhatIsShown(go: HubPort): () => void {
  const entry = topProfile(go.hub);
  const country = entry && entry.k !== "p" ? squadCountry(entry.id) : undefined;
  // The file may arrive after the page has been left. The flag then stops a redraw of something
  // else.
  let isOpen = true;
  // A loaded file is not asked for again, which also keeps the redraw below from starting another
  // load.
  if (country && !loadedCountry(country)) {
    void loadCountry(country).then((file) => {
      if (file && isOpen) go.redraw();
    });
  }
  return () => {
    isOpen = false;
  };
}
