import type { HubTarget } from "../page.ts";
import type { HubState, ProfileEntry } from "../state.ts";

/** Pages that lie over each other; the oldest goes first. */
const mostPages = 12;

export const topProfile = ({ place }: Pick<HubState, "place">): ProfileEntry | undefined =>
  place.profiles.at(-1);

/** One more page over those that are open; none over itself. */
export function openProfile({ place }: Pick<HubState, "place">, entry: ProfileEntry): HubTarget {
  const top = place.profiles.at(-1);
  const isOpen = top?.k === entry.k && top.id === entry.id;
  return { ...place, profiles: isOpen ? place.profiles : [...place.profiles, entry].slice(-mostPages) };
}

export function closeProfile({ place }: Pick<HubState, "place">): HubTarget {
  return { ...place, profiles: place.profiles.slice(0, -1) };
}

/** Another side or part of the page on top. */
export function turnProfile({ place }: Pick<HubState, "place">, entry: ProfileEntry): HubTarget {
  return { ...place, profiles: [...place.profiles.slice(0, -1), entry] };
}
