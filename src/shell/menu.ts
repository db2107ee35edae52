import "./menu.css";
import { translate } from "../i18n/translate.ts";
import { redrawScreen } from "../markup/redraw.ts";
import { listenForTaps } from "../markup/taps.ts";
import type { MainMenuHandlers } from "../match_screen/handlers.ts";
import { clamp } from "../model/clamp.ts";
import { prefersReducedMotion } from "../platform/device.ts";
import { cancelFrame, fontsReady, now, onResized, requestFrame } from "../platform/page.ts";
import { frameRateCap, renderPixelRatio } from "../stadium/graphics.ts";
import { drawMenuBackground } from "./background.ts";
import { drawTitleBoard, type TitleBoard } from "./led_titles.ts";
import type { MenuPicture } from "./picture.ts";
import { setSkyMood } from "./sky.ts";

const menuScreenNames = ["home", "career", "quick", "mods", "credits", "saves", "settings"] as const;

export type MenuScreenName = (typeof menuScreenNames)[number];

/** What draws each screen into its place. A screen without an entry isn't in the game: nothing leads there. */
export type MenuScreens = Partial<Record<MenuScreenName, () => void>>;

/** What a tap does, by the name of the control's data attribute; it gets the attribute's value. */
export type MenuActions = Readonly<Record<string, (value: string) => void>>;

/** Milliseconds into its timeline at which a menu that opens again begins: lamps and titles are lit by then. */
const laterStart = 4000;
/** Seconds. */
const longestStep = 0.09;
const careerFrameCap = 24;

export let currentMenuScreen: MenuScreenName = "home";
export let mainMenuHandlers: MainMenuHandlers;

const actionsOf = new Map<MenuScreenName, MenuActions>();

let screens: MenuScreens = {};
let mainMenuRoot: HTMLElement | null = null;
let picture: MenuPicture;
let titleBoard: TitleBoard | null = null;
let menuFrameRequest = 0;
let menuTimeOrigin = 0;
let lastMenuFrameStamp = 0;

/** Called by the start-up, which alone knows all screens. */
export function installMenuScreens(drawn: MenuScreens): void {
  screens = drawn;
}

export const hasMenuScreen = (name: string): name is MenuScreenName => Object.hasOwn(screens, name);

export function openMainMenu(handlers: MainMenuHandlers, screen = "home"): void {
  mainMenuHandlers = handlers;
  const first = !mainMenuRoot;
  mainMenuRoot ??= buildMainMenu();
  mainMenuRoot.classList.add("open");
  holdMatchPage(true);
  menuTimeOrigin = now() - (first ? 0 : laterStart);
  picture.t = (now() - menuTimeOrigin) / 1000;
  showMenuScreen(screen);
  cancelFrame(menuFrameRequest);
  menuFrameRequest = requestFrame(menuFrame);
}

export function closeMainMenu(): void {
  mainMenuRoot?.classList.remove("open");
  holdMatchPage(false);
  cancelFrame(menuFrameRequest);
}

export const isMainMenuOpen = (): boolean => mainMenuRoot?.classList.contains("open") ?? false;

export const isMenuScreenOnShow = (name: MenuScreenName): boolean =>
  isMainMenuOpen() && currentMenuScreen === name;

/** Draws the screen on show again, after packs or crests have changed. The career's screens see to themselves. */
export function refreshMainMenu(): void {
  if (isMainMenuOpen() && currentMenuScreen !== "career") showMenuScreen(currentMenuScreen);
}

export function showMenuScreen(name: string): void {
  currentMenuScreen = hasMenuScreen(name) ? name : "credits";
  if (currentMenuScreen !== "career") setSkyMood(1);
  for (const element of mainMenuRoot!.querySelectorAll<HTMLElement>("[data-screen]")) {
    element.classList.toggle("on", element.dataset["screen"] === currentMenuScreen);
  }
  screens[currentMenuScreen]?.();
}

export function queryMainMenu<E extends HTMLElement = HTMLElement>(selector: string): E | null {
  return mainMenuRoot?.querySelector<E>(selector) ?? null;
}

/** Draws a screen whole. What needs the new elements is done in `drawn`: under a finger the screen waits. */
export function fillMenuScreen(
  name: MenuScreenName,
  html: string,
  actions: MenuActions = {},
  drawn?: (screen: HTMLElement) => void,
): HTMLElement {
  const screen = queryMainMenu(`[data-screen="${name}"]`)!;
  actionsOf.set(name, { ...actions, back: () => showMenuScreen("home") });
  redrawScreen(screen, html, () => drawn?.(screen));
  return screen;
}

export const menuBackKeyHtml = (): string =>
  `<button type="button" class="mm-back key bare" data-back>‹ ${translate("Ana menü", "Main menu")}</button>`;

function buildMainMenu(): HTMLElement {
  const root = document.getElementById("menu")!;
  root.innerHTML = `
    <canvas class="mm-bg stadium"></canvas>
    <main class="mm-screen mm-home" data-screen="home"></main>
    ${menuScreenNames
      .slice(1)
      .map((name) => `<section class="mm-screen screen" data-screen="${name}"></section>`)
      .join("")}
    <input type="file" class="mm-bak" hidden>`;
  picture = {
    context: root.querySelector("canvas")!.getContext("2d", { alpha: false })!,
    width: 0,
    height: 0,
    ratio: 1,
    t: 0,
    dt: 0,
    still: prefersReducedMotion(),
  };
  const actions = () => actionsOf.get(currentMenuScreen) ?? {};
  listenForTaps(
    root,
    (name, value) => actions()[name]!(value),
    (name) => Object.hasOwn(actions(), name),
  );
  // what a tap brings comes first, the stadium behind it a frame later
  root.addEventListener("click", () => {
    lastMenuFrameStamp = now();
  });
  // names were fitted to the places and the typeface of that moment
  void fontsReady('700 16px "Barlow Condensed"').then(refreshMainMenu);
  onResized(refreshMainMenu);
  return root;
}

/** Keeps the keyboard out of the match page while the menu lies over it. */
function holdMatchPage(held: boolean): void {
  document.querySelector(".match")?.toggleAttribute("inert", held);
}

function menuFrame(stamp: number): void {
  if (!isMainMenuOpen()) return;
  menuFrameRequest = requestFrame(menuFrame);
  const career = currentMenuScreen === "career";
  const cap = career ? Math.min(careerFrameCap, frameRateCap() / 2) : frameRateCap();
  if (stamp - lastMenuFrameStamp < 1000 / cap - 2) return;
  lastMenuFrameStamp = stamp;
  const t = (stamp - menuTimeOrigin) / 1000;
  picture.dt = clamp(t - picture.t, 0, longestStep);
  picture.t = t;
  fitPicture(career ? 1 : Math.min(2, renderPixelRatio()));
  const home = currentMenuScreen === "home";
  drawMenuBackground(picture, home ? 0.08 : 0.2);
  if (home) drawTitleBoard((titleBoard ??= findTitleBoard()), t, picture.still);
}

function findTitleBoard(): TitleBoard {
  const canvas = (name: string) => queryMainMenu<HTMLCanvasElement>(`.title-board .${name}`)!;
  return { title: canvas("mm-t1"), subtitle: canvas("mm-t2"), ticker: canvas("mm-tick") };
}

function fitPicture(ratio: number): void {
  const { canvas } = picture.context;
  picture.ratio = ratio;
  picture.width = Math.max(1, Math.round(innerWidth * ratio));
  picture.height = Math.max(1, Math.round(innerHeight * ratio));
  if (canvas.width !== picture.width) canvas.width = picture.width;
  if (canvas.height !== picture.height) canvas.height = picture.height;
}
