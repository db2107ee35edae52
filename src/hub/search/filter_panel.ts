/*
 * Draws the chips that narrow down or sort the cards of players or clubs, as markup made from the
 * filter alone. Pressing one sends "field:value" to the search page's sf action, which splits the
 * pair and writes it into the filter, so the values here must be ones that the search understands.
 * Which chip is on is read from the filter at each drawing.
 */
import type { Career } from "../../career/career.ts";
import { getCareerCountry } from "../../career/pyramid/league_format.ts";
import { getTierLeagueName } from "../../career/pyramid/league_names.ts";
import { translate } from "../../i18n/translate.ts";
import { chipMarkup } from "../../markup/chips.ts";
import type { DatabaseFilter } from "../../profiles/search_filter.ts";
import { namesLanguageOfCountry } from "../../world_data/world_queries.ts";
import { inLanguage } from "../profiles/pieces.ts";

/** A value of the filter, and its name as markup. */
type Choice = readonly [value: string, label: string];

/** What players, or clubs, can be narrowed down by. Coaches are too few for it. */
export function renderFilterPanel(career: Career, filter: DatabaseFilter): string {
  // The empty value means no narrowing: "league:" splits into "league" and "", and this chip is on
  // while the field is "".
  const all: Choice = ["", translate("Hepsi", "All")];
  // The strict comparison works for fields that hold text. A boolean never equals a chip's value,
  // which is why the contract chip is built by hand.
  const group = (title: string, field: keyof DatabaseFilter, choices: readonly Choice[]): string =>
    `<dt class="label">${title}</dt><dd class="chips">${choices.map(([value, label]) => chip(field, value, label, filter[field] === value)).join("")}</dd>`;
  const league = group(translate("Lig", "League"), "league", [
    all,
    ...leagueChoices(career, filter.kind === "c"),
  ]);
  // Clubs have only the league to go by. The contract chip sends the opposite of what is set:
  // "ending:1" while it is off, "ending:" while it is on.
  const groups =
    filter.kind === "c"
      ? [league]
      : [
          group(translate("Mevki", "Position"), "pos", [
            all,
            ["GK", translate("Kaleci", "Goalkeeper")],
            ["DF", translate("Defans", "Defender")],
            ["MF", translate("Orta saha", "Midfielder")],
            ["FW", translate("Hücum", "Forward")],
          ]),
          group(translate("Yaş", "Age"), "age", [
            all,
            ["u21", translate("21 ve altı", "21 and under")],
            ["mid", "22-29"],
            ["old", "30+"],
          ]),
          league,
          group(translate("Uyruk", "Nationality"), "nat", [
            all,
            ["tr", translate("Yerli", "Domestic")],
            ["foreign", translate("Yabancı", "Foreign")],
          ]),
          `<dt class="label">${translate("Sözleşme", "Contract")}</dt><dd class="chips">${chip("ending", filter.ending ? "" : "1", translate("Bu sezon bitiyor", "Expiring this season"), filter.ending)}</dd>`,
          group(translate("Potansiyel", "Potential"), "pot", [all, ["150", "150+"], ["170", "170+"]]),
          group(translate("Ayak", "Foot"), "foot", [
            all,
            ["L", translate("Sol", "Left")],
            ["R", translate("Sağ", "Right")],
            ["B", translate("İki ayaklı", "Both")],
          ]),
          group(translate("Sırala", "Sort"), "sort", [
            ["ovr", translate("Yetenek", "Ability")],
            ["value", translate("Değer", "Value")],
            ["age", translate("Yaş", "Age")],
            ["name", translate("Ad", "Name")],
          ]),
        ];
  return `<dl class="filters panel scroll" tabindex="0" aria-label="${translate("Süzgeç", "Filters")}" data-filters-of="${filter.kind}">${groups.join("")}</dl>`;
}

/**
 * Neither part may contain a colon, since the action takes just the first two pieces: "age:u21"
 * becomes age and u21.
 */
const chip = (field: string, value: string, label: string, isOn: boolean): string =>
  chipMarkup("sf", `${field}:${value}`, isOn, label);

/**
 * Offers only tiers that the career has: with lower and deep both empty, the list goes from "1"
 * straight to the choices that follow the tiers.
 */
function leagueChoices(career: Career, ofClubs: boolean): Choice[] {
  const { lower, deep, world } = career;
  const language = namesLanguageOfCountry(getCareerCountry(career));
  const name = (tier: number): string => inLanguage(language, getTierLeagueName(career, tier));
  const choices: Choice[] = [["1", name(1)]];
  if (lower.length) choices.push(["2", name(2)]);
  if (deep?.length) choices.push(["deep", translate("Alt kademeler", "Lower tiers")]);
  // For clubs "free" means the lower leagues, for players those without a club. The two don't mix,
  // because changing the kind of card puts the league back to its default.
  if (ofClubs && !world.nation) choices.push(["free", translate("Alt ligler", "Lower leagues")]);
  choices.push(["abroad", translate("Yurt dışı", "Abroad")]);
  if (!ofClubs) choices.push(["free", translate("Serbest", "Free agents")]);
  return choices;
}
