/*
 * Shows how well the career knows each country, on a map and in a list of rows beside it. Both are
 * drawn from one array made by listCountries, so they agree. Picking a row unfolds the keys for
 * sending scouts there; the pick itself lives in the scouting view, and the buttons only carry
 * data attributes. Scouts are read from the career's scouting, which has to exist before the page
 * is drawn.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { languageTag } from "../../i18n/language.ts";
import { resolveDualText } from "../../i18n/markers.ts";
import { formatNumber, formatPercent } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { CountryId } from "../../model/ids.ts";
import type { Scout } from "../../transfers/records.ts";
import { getCountryKnowledge } from "../../transfers/scouting/country_knowledge.ts";
import { currentForeignSim } from "../../world_data/in_career/world_in_step.ts";
import { profileCountryName } from "../../world_data/world_queries.ts";
import { getWorldIndex, homeCountry } from "../../world_data/world_store.ts";
import type { HubState } from "../state.ts";
import { atlasFrames, atlasHeight, atlasWidth, countryLamps, otherLand } from "./atlas.ts";
import { withInitial } from "./report_list.ts";
import { scoutingView } from "./view.ts";

export interface KnownCountry {
  id: CountryId;
  label: string;
  /** per cent */
  knowledge: number;
  /** as text */
  known: string;
}

/** The career's own first, then by name. */
export function listCountries(career: Career): KnownCountry[] {
  const home = getCareerCountry(career);
  // The set drops doubles, as the career's country and homeCountry may be the same and the index
  // may list them too. Without an index these two still stand.
  const all = new Set([home, homeCountry, ...(getWorldIndex()?.countries ?? []).map(({ id }) => id)]);
  const { compare } = new Intl.Collator(languageTag());
  return [...all]
    .map((id) => {
      const knowledge = getCountryKnowledge(career, id);
      return {
        id,
        label: resolveDualText(profileCountryName(id)),
        knowledge,
        known: formatPercent(knowledge / 100),
      };
    })
    .sort((a, b) => Number(b.id === home) - Number(a.id === home) || compare(a.label, b.label));
}

/** The map on the wall, whose lamps burn where our scouts have been, and the list beside it. */
export function renderCountries(career: Career, hub: HubState): string {
  // Sorting keeps the order of equals, so countries known equally well stay with the career's own
  // first and then by name.
  const countries = listCountries(career).sort((a, b) => b.knowledge - a.knowledge);
  const { country: picked } = scoutingView(hub);
  const people = countPlayers(career);
  const hint = translate(
    "Gözlemci gönderdiğin ülke hafta hafta tanınır; tanıdığın ülkenin oyuncularını kartotekte, pazarda ve oyuncu kartında daha net görürsün. Gözlemcisiz ülke yavaş yavaş unutulur.",
    "A country you send a scout to becomes known week by week; you see its players more clearly in the database, the market and on player cards. Without a scout, knowledge slowly fades.",
  );
  const rows = countries.map((country) => {
    const isPicked = country.id === picked;
    return (
      countryRow(career, country, isPicked, people.get(country.id)) +
      (isPicked ? sendKeys(career, picked) : "")
    );
  });
  return `<div class="atlas"><figure class="panel">${renderMap(career, countries, picked)}</figure>
    <div class="panel flush scroll" tabindex="0" aria-label="${translate("Ülkeler", "Countries")}"><p class="hint small soft">${hint}</p>${rows.join("")}</div></div>`;
}

const scoutsIn = ({ scouting }: Career, country: CountryId): Scout[] =>
  scouting!.scouts.filter(({ job }) => job?.kind === "country" && job.country === country);

/**
 * Adds up squad sizes per country from the simulated clubs. With no simulation the counts stay
 * empty, and the rows then leave the number out.
 */
function countPlayers(career: Career): Map<CountryId, number> {
  const counts = new Map<CountryId, number>();
  for (const { country, players } of currentForeignSim(career)?.clubs.values() ?? []) {
    counts.set(country, (counts.get(country) ?? 0) + players.length);
  }
  return counts;
}

function countryRow(
  career: Career,
  { id, label, knowledge, known }: KnownCountry,
  isPicked: boolean,
  people = 0,
): string {
  const isHome = id === getCareerCountry(career);
  const there = scoutsIn(career, id).map(({ name }) => withInitial(name));
  // The first that holds wins: the career's own country, then the scouts there, then the number of
  // players, else nothing.
  const remark = isHome
    ? translate("kariyerin ülkesi", "your career country")
    : there.join(", ") ||
      (people > 0
        ? translateWith("{count} oyuncu", "{count} {n:player|players}", {
            count: formatNumber(people),
            n: people,
          })
        : "");
  return `<button type="button" class="row country${isPicked ? " on" : ""}" data-kpick="${id}" aria-expanded="${isPicked}"${isHome ? " disabled" : ""}><span>${escapeHtml(label)} <small class="small soft">${escapeHtml(remark)}</small></span><b class="num">${known}</b><i class="meter" style="--value:${knowledge}%"></i></button>`;
}

function sendKeys({ scouting }: Career, country: CountryId): string {
  const keys = scouting!.scouts.map(({ id, name, job }) => {
    // A scout already in this country gets a disabled key; one busy elsewhere or without a job can
    // be sent.
    const isThere = job?.kind === "country" && job.country === country;
    const label = translateWith("{name} gitsin", "Send {name}", { name: withInitial(name) });
    return `<button type="button" class="key small" data-ksend="${id}:${country}"${isThere ? " disabled" : ""}>${escapeHtml(label)}</button>`;
  });
  return `<div class="send">${keys.join("") || translate("Gözlemcin yok.", "You have no scouts.")}</div>`;
}

function renderMap(career: Career, countries: readonly KnownCountry[], picked?: CountryId): string {
  const lamps = countries.map(
    ({ id, knowledge }) =>
      `<path${id === picked ? ' class="on"' : ""} data-country="${id}" style="--known:${knowledge}%" d="${countryLamps[id] ?? ""}"/>`,
  );
  const name = translate("Her ülkeyi ne kadar tanıyoruz", "How well we know each country");
  return `<svg viewBox="-.5 -.5 ${atlasWidth} ${atlasHeight}" role="img" aria-label="${name}"><path class="frames" d="${atlasFrames}"/><path d="${otherLand}"/>${lamps.join("")}${renderPins(career, countries)}</svg>`;
}

/** A ring around each country with our scouts in it, and who they are. */
function renderPins(career: Career, countries: readonly KnownCountry[]): string {
  // Shared by the pins of one drawing: each name looks for a spot clear of those before it, so the
  // order of the countries decides who chooses first.
  const taken: { x: number; y: number }[] = [];
  return countries
    .flatMap(({ id }) => {
      const there = scoutsIn(career, id);
      const centre = centreOf(countryLamps[id] ?? "");
      // A country without lamps has no centre to draw a ring at, so its scouts show only in the
      // list.
      if (there.length === 0 || !centre) return [];
      const { x, y } = centre;
      const names = there.map(({ name }) => withInitial(name)).join(", ");
      return `<circle class="there" cx="${x}" cy="${y}" r="3.4"/>${pinText(names, x, y, taken)}`;
    })
    .join("");
}

const lineHeight = 3;

/** Under the ring, or where no other name is. */
function pinText(names: string, x: number, y: number, taken: { x: number; y: number }[]): string {
  // A guess from the letter count, as the markup is built without measuring: 10 letters make 11
  // map units.
  const width = names.length * 1.1;
  // Keeps the name from running over the sides of the map. With a width of 11 and a ring at x 3
  // the middle moves to 5.5.
  const middle = Math.min(Math.max(x, width / 2), atlasWidth - 1 - width / 2);
  const isFree = (line: number): boolean =>
    taken.every((other) => Math.abs(other.y - line) >= lineHeight || Math.abs(other.x - middle) > width);
  // Baselines in order of preference, without those too near the upper or lower edge. For y 5 they
  // are 11, 0.6, 14 and -2.4, of which the second and fourth fall out at the top.
  const lines = [y + 6, y - 4.4, y + 9, y - 7.4].filter((line) => line > 2 && line < atlasHeight - 1);
  // With no free line the first one is taken, even over another name.
  const line = lines.find(isFree) ?? lines[0]!;
  taken.push({ x: middle, y: line });
  return `<text x="${middle.toFixed(1)}" y="${line.toFixed(1)}">${escapeHtml(names)}</text>`;
}

function centreOf(lamps: string): { x: number; y: number } | undefined {
  // Each run in the path starts at x and y and holds one lamp more than the number after h; an h
  // without a number is a single lamp. M4 2h2 gives x 4, 5 and 6 at y 2, so the centre is 5, 2.
  const points = [...lamps.matchAll(/M(\d+) (\d+)h(\d*)/g)].flatMap(([, x, y, more]) =>
    Array.from({ length: Number(more) + 1 }, (_, i) => ({ x: Number(x) + i, y: Number(y) })),
  );
  const mean = (along: "x" | "y"): number =>
    Math.round((10 * points.reduce((sum, point) => sum + point[along], 0)) / points.length) / 10;
  // The count is asked first, since a mean over no points would be NaN.
  return points.length > 0 ? { x: mean("x"), y: mean("y") } : undefined;
}
