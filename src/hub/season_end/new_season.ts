import type { Career } from "../../career/career.ts";
import { startNewSeason } from "../../career/flow/new_season.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { clamp } from "../../model/clamp.ts";
import { after, requestFrame } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { settleWrites } from "../../storage/persistence.ts";
import { colours } from "../../styles/colours.ts";
import { worldReady } from "../../world_data/in_career/world_in_step.ts";
import { dropCurtain } from "../curtain.ts";
import type { HubPort } from "../page.ts";
import { forgetHistory } from "../state.ts";
import { seasonEnd } from "./chain.ts";

/** Milliseconds for which the new season stands in lights, however fast it is made. */
const shownFor = 1700;

/** The old season ends behind a board with the new one's name. */
export async function openNewSeason(career: Career, go: HubPort): Promise<void> {
  const season = seasonLabel(career.season + 1);
  const veil = document.createElement("div");
  veil.className = "cover curtain new-season";
  veil.innerHTML = '<div class="led"><canvas role="img"></canvas></div>';
  const lights = veil.querySelector("canvas")!;
  lights.ariaLabel = translateWith("{season} SEZONU", "SEASON {season}", { season });
  const dot = clamp(Math.min(innerHeight * 0.012, innerWidth * 0.0062), 3, 5.2);
  drawLedText(lights, lights.ariaLabel, dot, colours.led);
  const lift = dropCurtain(veil);
  const isSeen = new Promise<void>((done) => after(shownFor, done));
  await new Promise((painted) => requestFrame(() => requestFrame(painted)));
  await worldReady(career);
  const isDone = go.conduct(startNewSeason);
  // only then this window hears whether another one has taken the careers meanwhile
  await new Promise<void>((heard) => after(0, heard));
  if (isDone) await settleWrites();
  await isSeen;
  lift();
  if (!isDone) return;
  seasonEnd(go.hub).step = "champ";
  forgetHistory(go.hub);
  const letter = career.inbox[0];
  go.open({ tab: "inbox", ...(letter && { open: letter.id }) });
}
