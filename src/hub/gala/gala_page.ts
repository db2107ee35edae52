/*
 * Shows the awards night as a series of scenes that advance by a timer or by the manager's keys.
 * The season and the scene reached live in the hub's own state, which rendering, the actions and
 * the timer all read through one accessor. A night opens from its letter, or falls back to the
 * first unread letter whose awards exist. Finishing it marks the letter as read and drops the
 * state, so it is no longer pending.
 */
import "./gala.css";
import type { Career } from "../../career/career.ts";
import { careerSeasonName } from "../../career/past_seasons.ts";
import type { SeasonAwards } from "../../club/records.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { after, cancelTimer } from "../../platform/page.ts";
import type { HubPage, Outcome } from "../page.ts";
import { type HubState, ownState } from "../state.ts";
import { galaScenes } from "./scenes.ts";

const place = "gala";

/** The night that is on show, and how far it has got. */
interface Gala {
  season: number;
  /**
   * Index into galaScenes, and into sceneTimes for all but the last scene.
   */
  scene: number;
}

/**
 * A season whose player list is empty is treated as having no awards, so callers that get a result
 * can rely on a winner.
 */
const awardsOf = ({ worldAwards = [] }: Career, season: number): SeasonAwards | undefined =>
  worldAwards.find((awards) => awards.season === season && awards.player.length > 0);

/** Whose awards nobody has seen yet, while their letter is unread. */
export function pendingGalaSeason(career: Career): number | undefined {
  // A letter without awards is passed over, so it does not hide a later one that can be shown.
  return career.inbox.find(({ gala, read }) => gala !== undefined && !read && awardsOf(career, gala))?.gala;
}

export const canWatchGala = (career: Career, season: number): boolean =>
  awardsOf(career, season) !== undefined;

/** From the letter. */
export function openGala(hub: HubState, season: number): Outcome {
  hub.own.set(place, { season, scene: 0 });
  return { open: { screen: "gala" } };
}

/**
 * Without a stored night there must be an unread letter with awards, because the season is then
 * taken from it and renderGala needs that season's awards.
 */
const galaOf = (career: Career, hub: HubState): Gala =>
  ownState(hub, place, () => ({ season: pendingGalaSeason(career)!, scene: 0 }));

const lastScene = galaScenes.length - 1;

/** Milliseconds after which a scene makes way for the next. */
const sceneTimes = [4600, 4000, 7200];

/** The awards night: the team of the year, the young player, the player of the year, the votes. */
export const galaPage: HubPage = {
  render: renderGala,
  actions: {
    next(career, _, { hub }) {
      const gala = galaOf(career, hub);
      // Stops at the last scene, so a further press cannot run past the end of the list.
      gala.scene = Math.min(lastScene, gala.scene + 1);
    },
    skip(career, _, { hub }) {
      galaOf(career, hub).scene = lastScene;
    },
    done(career, _, { hub }) {
      const { season } = galaOf(career, hub);
      // Every letter of this season is marked; one left unread would keep the night pending.
      for (const letter of career.inbox) if (letter.gala === season) letter.read = true;
      // The season has been read by now. Without the stored state, a later visit starts again at
      // scene 0.
      hub.own.delete(place);
      return { changed: true, open: { screen: "hub" } };
    },
  },
  live(_, go, career) {
    const gala = galaOf(career, go.hub);
    // The last scene waits for the manager. A function is returned here too, so the caller can end
    // the page in the same way in either case.
    if (gala.scene === lastScene || isHeld()) return () => undefined;
    // The guard above keeps the last scene out, which is why three times are enough for four
    // scenes.
    const timer = after(sceneTimes[gala.scene]!, () => {
      gala.scene++;
      go.redraw();
    });
    // Leaving or redrawing has to stop the old timer, or it would move the night on from another
    // page.
    return () => cancelTimer(timer);
  },
};

/** Tests in a browser look at the scenes one by one. */
const isHeld = (): boolean => (globalThis as { __galaHold?: boolean }).__galaHold === true;

function renderGala(career: Career, hub: HubState): string {
  const { season, scene } = galaOf(career, hub);
  const awards = awardsOf(career, season)!;
  const jurors = translateWith("{n} jüri üyesi", "{n} {n:juror|jurors}", { n: awards.voters });
  const keys =
    scene === lastScene
      ? `<button type="button" class="key gold" data-done>${translate("Devam", "Continue")}</button>`
      : `<button type="button" class="key" data-skip>${translate("Geç", "Skip")}</button><button type="button" class="key gold" data-next>${translate("İleri", "Next")}</button>`;
  return `<section class="gala" data-step="${scene}">
    <header><h1>${translate("Dünya Futbol Gecesi", "World Football Night")}</h1><span class="soft">${careerSeasonName(career, season)} · ${jurors}</span></header>
    <div class="scene" data-part="gala-${scene}">${galaScenes[scene]!(awards, career.club)}</div>
    <footer>${keys}</footer>
  </section>`;
}
