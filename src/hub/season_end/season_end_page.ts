/*
 * Shows the season's last pages in turn and carries out what the manager decides on them. The
 * render method asks stepOf which page is due, since the career can overrule the step stored in
 * the hub's chain. The actions change that chain or the lists in career.close, which must exist by
 * then. The live method lights and fits what render has written and hands back the function that
 * ends its work. The way out is openNewSeason, put off by a question while players would still
 * leave.
 */
import "./season_end.css";
import { type Career, isUnemployed } from "../../career/career.ts";
import { setBudgetSplit } from "../../career/money/budgets.ts";
import { getMyLeagueName } from "../../career/pyramid/league_names.ts";
import { seasonLabel } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import { clamp } from "../../model/clamp.ts";
import { getClubName } from "../../model/club_registry.ts";
import { drawLedText, ledTextRows } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import { nextSeasonWages } from "../../transfers/expiring_contracts.ts";
import { renewContractAtAsking } from "../../transfers/player_contracts.ts";
import { ensureForeignCache } from "../../world_data/in_career/world_in_step.ts";
import { moveWithSlider, splitSteps } from "../finances/budget_split.ts";
import { continueKey } from "../frame/screen_header.ts";
import type { Action } from "../page.ts";
import { hubPorts } from "../ports.ts";
import type { HubState } from "../state.ts";
import { renderChainPage, seasonEnd } from "./chain.ts";
import { isOwnTitle, renderChampions } from "./champions.ts";
import { listLeavers, renderExpiringContracts, renderLeaversSheet } from "./expiring_contracts.ts";
import { jobOfferActions, renderJobOffersScreen } from "./jobs_page.ts";
import { withMailbox } from "./mailbox.ts";
import { openNewSeason } from "./new_season.ts";
import { renderSeasonReview } from "./season_review.ts";

const smallestName = 16;

const actions: Record<string, Action> = {
  ...jobOfferActions,
  // Goes by the step on view, not the stored one: an unemployed manager with "contracts" stored
  // sees the champions, so his next page has to be the paper. From the paper it stores "jobs",
  // which stepOf turns into the contracts page for a manager with a club and no career.jobs.
  next(career, _, { hub }) {
    const chain = seasonEnd(hub);
    if (stepOf(career, hub) === "champ") chain.step = "paper";
    else chain.step = "jobs";
  },
  keep(career, id) {
    const player = Number(id);
    renewContractAtAsking(career, player);
    career.close!.renewed.push(player);
    return { changed: true };
  },
  free(career, id) {
    career.close!.released.push(Number(id));
    return { changed: true };
  },
  budget(career, value) {
    // Dividing by splitSteps turns the slider's value into a share: were there 20 steps, a value
    // of 5 would give 0.25.
    setBudgetSplit(career, Number(value) / splitSteps, nextSeasonWages(career));
    return { changed: true };
  },
  "start-season"(career, answer, go) {
    // the second tap of two
    if (!career.close) return;
    const chain = seasonEnd(go.hub);
    // An empty answer is the first tap: with leavers it opens the sheet, without them the season
    // starts straight away. "no" closes the sheet and stops there, while another answer closes it
    // and starts.
    chain.asksToStart = answer === "" && listLeavers(career).length > 0;
    if (answer !== "no" && !chain.asksToStart) void openNewSeason(career, go);
  },
};

/** From the last whistle to the new season: champions, the paper, offers, contracts. */
export const seasonEndPage = withMailbox({
  render(career, hub) {
    switch (stepOf(career, hub)) {
      case "paper":
        return renderSeasonReviewScreen(career);
      case "jobs":
        return renderJobOffersScreen(career);
      case "contracts":
        return renderNewSeasonScreen(career) + (seasonEnd(hub).asksToStart ? renderLeaversSheet(career) : "");
      default:
        return renderChampionsScreen(career);
    }
  },
  actions,
  live(root, go, career) {
    // The cache may be ready only after the page has closed. The returned function clears this
    // flag, so that a late promise doesn't redraw over whatever has followed.
    let isOpen = true;
    // offers from abroad show more once the world's squads stand
    void ensureForeignCache(career).then((isNew) => {
      if (isNew && isOpen) go.redraw();
    });
    for (const canvas of root.querySelectorAll<HTMLCanvasElement>(".poster canvas")) {
      // The club's own title counts as a full 100, whatever confidence the board has.
      hubPorts.setMood(isOwnTitle(career) ? 100 : career.board.conf);
      lightPoster(canvas);
    }
    fitTextToWidth(root.querySelectorAll<HTMLElement>(".poster h2"), smallestName, true);
    const stopFader = moveWithSlider(root);
    return () => {
      isOpen = false;
      stopFader();
    };
  },
});

/** A manager without a club has no squad to decide about; one with a new club has nothing else. */
function stepOf(career: Career, hub: HubState): ReturnType<typeof seasonEnd>["step"] {
  const { step } = seasonEnd(hub);
  const { deal, season, jobs } = career;
  if (isUnemployed(career)) return step === "contracts" ? "champ" : step;
  // A deal that begins after the current season belongs to a new club: with season 3 and since 4,
  // the contracts page shows whatever step is stored.
  const isNewHere = deal !== undefined && deal.since > season;
  return isNewHere || (step === "jobs" && !jobs) ? "contracts" : step;
}

const endOfSeason = (): string => translate("Sezon sonu", "End of season");

const renderChampionsScreen = (career: Career): string =>
  renderChainPage(career, {
    title: endOfSeason(),
    note: `${getMyLeagueName(career)} · ${seasonLabel(career.season)}`,
    next: continueKey(),
    body: renderChampions(career),
  });

const renderSeasonReviewScreen = (career: Career): string =>
  renderChainPage(career, {
    title: endOfSeason(),
    note: translate("Sezonun özeti · ödüller", "Season review · awards"),
    next: continueKey(),
    body: renderSeasonReview(career),
  });

function renderNewSeasonScreen(career: Career): string {
  const next = translateWith("{season} öncesi", "before {season}", {
    season: seasonLabel(career.season + 1),
  });
  return renderChainPage(career, {
    title: translate("Yeni sezon", "New season"),
    note: `${getClubName(career.club)} · ${next}`,
    next: `<button type="button" class="key gold" data-start-season>${translate("Yeni sezona başla", "Start the new season")}</button>`,
    body: renderExpiringContracts(career),
  });
}

/** Its letters fill the poster's width. */
function lightPoster(canvas: HTMLCanvasElement): void {
  const text = canvas.dataset["lights"]!;
  // The letters get 62 % of the poster's width. A width of 500 leaves 310, so 62 columns come out
  // at 5 each, while 31 columns would come to 10 and are held at 6.
  const room = canvas.closest(".poster")!.clientWidth * 0.62;
  const columns = ledTextRows(text)[0]!.length;
  drawLedText(canvas, text, clamp(room / columns, 2.4, 6), colours.led);
}
