/*
 * Runs the screens between no career and a signed contract. The step in the career picks the page
 * and an open board is laid over it; the controls' values reach the action records, which change
 * the career object in place. After drawing, live sends for missing clubs, fits the texts and
 * scrolls to what is chosen. Changes to the manager's file go through changeFile, so that it is
 * settled and outdated offers are dropped.
 */
import "./new_career.css";
import type { Difficulty } from "../../career/records.ts";
import { difficultyLevels } from "../../club/board/difficulty.ts";
import { submitTermsToOffice } from "../../club/manager/contract_talks.ts";
import type { Background, CoachLicence, CoachSkill } from "../../club/manager/records.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { fitTextToWidth } from "../../markup/fit_text.ts";
import type { TacticPresetKey } from "../../model/tactics.ts";
import { enlargementOf } from "../../platform/device.ts";
import { chairmansDeskActions, formOfTalk, renderChairmansOffice } from "../office/contract_desk.ts";
import type { Action, HubPage } from "../page.ts";
import { hubPorts } from "../ports.ts";
import { chosenClub, contractSeason, renderClubPick } from "./clubs_page.ts";
import { countryBoard, playableLeaguesBoard, togglePlayableCountry } from "./country_board.ts";
import { countryLeagues, strongestFirst } from "./country_leagues.ts";
import { favouriteTeamBoard } from "./favourite_board.ts";
import { pickJobTalk } from "./job_offers.ts";
import { fetchClubs } from "./loading_clubs.ts";
import { changeSkill, type ManagerFile, nameAsWritten } from "./manager_file.ts";
import { renderManagerFile } from "./manager_file_page.ts";
import { nationBoard } from "./nation_board.ts";
import { changeFile, keepManagerFile, type NewCareer } from "./new_career.ts";
import { signedName, signManagerContract } from "./signing.ts";
import { renderStartPage } from "./start_page.ts";

const steps: Record<NewCareer["step"], (career: NewCareer) => string> = {
  file: ({ file }) => renderManagerFile(file),
  start: renderStartPage,
  clubs: renderClubPick,
  // Needs openDesk to have filled the desk before the step changes.
  desk: ({ desk }) => renderChairmansOffice(desk!),
};

const boards: Record<NonNullable<NewCareer["board"]>, (career: NewCareer) => string> = {
  nation: ({ file }) => nationBoard(file.nat),
  favourite: favouriteTeamBoard,
  country: countryBoard,
  playable: playableLeaguesBoard,
};

/** What changes the manager's file. */
const write =
  (change: (file: ManagerFile, value: string) => void): Action<NewCareer> =>
  (career, value) =>
    changeFile(career, (file) => change(file, value));

/** Chosen from a board, which is then done with. */
const choose =
  (change: Action<NewCareer>): Action<NewCareer> =>
  (career, value, go) => {
    change(career, value, go);
    closeBoard(career);
  };

/**
 * The country looked through for favourites goes too, so that the next opening doesn't start from
 * it.
 */
function closeBoard(career: NewCareer): void {
  delete career.board;
  delete career.favouritesOf;
}

const fileActions: Record<string, Action<NewCareer>> = {
  "manager-name": write((file, text) => {
    file.name = nameAsWritten(text);
  }),
  born: write((file, value) => {
    // Splits a value such as "month:7" into field and number. The day may not exist in the new
    // month until changeFile settles the file.
    const [part, number] = value.split(":") as ["day" | "month" | "year", string];
    file[part] = Number(number);
  }),
  dstyle: write((file, style) => {
    if (style) file.style = style as TacticPresetKey;
    else delete file.style;
  }),
  past: write((file, past) => {
    file.past = past as Background;
  }),
  lic: write((file, licence) => {
    file.licence = licence as CoachLicence;
  }),
  dlevel: write((file, level) => {
    file.level = level as Difficulty;
  }),
  sk: write((file, value) => {
    const [skill, by] = value.split(":") as [CoachSkill, string];
    changeSkill(file, skill, Number(by));
  }),
  even: write((file) => {
    // The skills aren't touched here: with the flag off, the settling in changeFile builds the
    // initial spread again.
    file.isSpreadByHand = false;
  }),
  nat: choose(
    write((file, nation) => {
      file.nat = nation;
    }),
  ),
  fav: choose(
    write((file, club) => {
      if (club) file.fav = club;
      else delete file.fav;
    }),
  ),
  "favourites-of": (career, country) => {
    // Not wrapped in choose, because the board has to stay open to show this country's clubs.
    career.favouritesOf = country;
  },
  "file-done": (career) => {
    // The same object is kept, not a copy, so changes made to this file afterwards are remembered
    // as well. The next new career then begins at "start".
    keepManagerFile(career.file);
    openStart(career);
  },
};

function openStart(career: NewCareer): void {
  career.step = "start";
}

const pickActions: Record<string, Action<NewCareer>> = {
  "open-board": (career, board) => {
    career.board = board as NonNullable<NewCareer["board"]>;
  },
  shut: closeBoard,
  "open-file": (career) => {
    career.step = "file";
  },
  "to-start": openStart,
  // whoever taps a club there means that one
  mode: (career, way) => {
    // The value is a mode alone or a mode and a club, as in "dream:samsunspor". Coming back with
    // the same mode and no club keeps the league and club chosen earlier.
    const [mode, club] = way.split(":");
    if (club || mode !== career.mode) {
      delete career.league;
      delete career.club;
    }
    if (club) career.club = club;
    career.mode = mode as NewCareer["mode"];
    career.step = "clubs";
  },
  cc: choose((career, country) => {
    // League and club belong to the old country and would point nowhere in the new one.
    career.country = country;
    delete career.league;
    delete career.club;
  }),
  // Without this record fetchClubs no longer takes the country as already sent for and can ask
  // again.
  retry: (career) => void delete career.sentFor,
  lg: (career, league) => {
    // An unknown league, or one whose clubs aren't there yet, gives an empty list and so no
    // strongest club.
    const clubs = countryLeagues(career.country).find(({ id }) => id === league)?.clubs ?? [];
    const [strongest] = strongestFirst(clubs);
    career.league = league;
    // still on their way
    delete career.club;
    if (strongest) career.club = strongest.id;
  },
  played: togglePlayableCountry,
  suggested: (career) => void delete career.playable,
  pick: (career, club) => {
    career.club = club;
  },
  signature: (career, text) => {
    career.signature = nameAsWritten(text);
  },
  negotiate: openDesk,
  sign: (career, _, go) => {
    if (signedName(career)) signManagerContract(career, chosenClub(career)!.id, go);
    // it says there what is missing
    else document.querySelector<HTMLElement>("[data-signature]")?.focus();
  },
};

function openDesk(career: NewCareer): void {
  // Relies on a chosen club being there; with none, reading its id would throw.
  const talk = pickJobTalk(career, chosenClub(career)!.id);
  const season = contractSeason(career.country);
  career.desk = {
    talk,
    kind: "start",
    terms: formOfTalk(talk),
    share: difficultyLevels[career.file.level].money,
    occasion: translateWith("Sezon {season}", "Season {season}", { season }),
  };
  career.step = "desk";
}

function leaveDesk(career: NewCareer): void {
  career.step = "clubs";
}

const deskActions = chairmansDeskActions<NewCareer>(({ desk }) => desk!, {
  propose: ({ desk, agreed }) => {
    const { talk, terms } = desk!;
    const reply = submitTermsToOffice(talk, terms);
    // Keeps a copy, so that further changes to the form on the desk can't alter what was agreed.
    if (reply?.kind === "accept") agreed.set(talk.club, { ...terms });
  },
  sign: (career, terms) => {
    // Only notes the terms for this club and goes back to the clubs; the career itself is made by
    // the sign action of that page.
    career.agreed.set(career.desk!.talk.club, terms);
    leaveDesk(career);
  },
  back: leaveDesk,
  done: leaveDesk,
});

/** Fair weather for whoever starts anew: the board's confidence that it stands for. */
const clearSky = 60;
const smallestName = 12;

/** From no career to a signed contract. */
export const newCareerPage: HubPage<NewCareer> = {
  render: (career) => steps[career.step](career) + (career.board ? boards[career.board](career) : ""),
  actions: { ...fileActions, ...pickActions, ...deskActions },
  live: (root, go, career) => {
    hubPorts.setMood(clearSky);
    // May run after each drawing, since fetchClubs returns at once when the clubs are loaded or
    // already sent for.
    fetchClubs(career, go);
    fitTextToWidth(root.querySelectorAll<HTMLElement>(".ways b.cut, .contract h2"), smallestName);
    const leagues = root.querySelector(".where .tabs");
    // League tabs wider than their box get the room of the hint. A page with such tabs must
    // therefore have a .hint, or this throws.
    if (leagues && leagues.scrollWidth > leagues.clientWidth) root.querySelector(".hint")!.remove();
    const { step, board, country, league, favouritesOf } = career;
    // Parts that are absent leave an empty place, as in "clubs,,tur,,". The club is left out on
    // purpose of the key: picking one in the same list doesn't make the list jump.
    const view = [step, board, country, league, favouritesOf].join();
    if (view !== career.seen) showChosen(root);
    career.seen = view;
    return () => undefined;
  },
};

/** What is chosen comes to the middle of its list. */
function showChosen(root: HTMLElement): void {
  for (const list of root.querySelectorAll<HTMLElement>(".scroll, .tabs")) {
    const chosen = list.querySelector(".on");
    // The application form scrolls too, but its lit chips belong to many rows, and centring the
    // first would move the page under the reader's hand.
    if (!chosen || list.matches(".application")) continue;
    const place = chosen.getBoundingClientRect();
    const room = list.getBoundingClientRect();
    const zoom = enlargementOf(list);
    // Moves by the distance between the two middles. With the list's middle at 300 and the chosen
    // one's at 520 that is 220, or 110 at a zoom of 2, as the measured distance is enlarged and
    // the scroll position isn't.
    list.scrollTop += (place.top + place.height / 2 - room.top - room.height / 2) / zoom;
    list.scrollLeft += (place.left + place.width / 2 - room.left - room.width / 2) / zoom;
  }
}
