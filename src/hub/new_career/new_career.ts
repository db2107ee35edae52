import type { ContractTalk, ManagerTerms } from "../../club/manager/records.ts";
import { browserNation } from "../../i18n/countries.ts";
import type { ClubId, CountryId } from "../../model/ids.ts";
import { playableCountries } from "../../world_data/playable_countries.ts";
import { countryOfClubId } from "../../world_data/world_queries.ts";
import { homeCountry } from "../../world_data/world_store.ts";
import type { ChairmansDesk } from "../office/contract_desk.ts";
import type { HubState } from "../state.ts";
import {
  computeStartReputation,
  type ManagerFile,
  newManagerFile,
  settleManagerFile,
} from "./manager_file.ts";

/** On the way from no career to a signed contract. Nothing of it is saved. */
export interface NewCareer {
  step: "file" | "start" | "clubs" | "desk";
  file: ManagerFile;
  country: CountryId;
  /** one of the clubs that want a newcomer, or any */
  mode: "zero" | "dream";
  /** chosen by hand, as is the club; else the first */
  league?: string;
  club?: ClubId;
  /** countries chosen to be played match by match */
  playable?: CountryId[];
  /** laid over the page */
  board?: "nation" | "favourite" | "country" | "playable";
  /** whose clubs the board of favourites shows */
  favouritesOf?: CountryId;
  /** the country whose clubs were sent for; missing: in vain */
  sentFor?: { country: CountryId; missing?: true };
  /** of the chairmen's offers and of the career */
  seed: number;
  talks: Map<ClubId, ContractTalk>;
  agreed: Map<ClubId, ManagerTerms>;
  desk?: ChairmansDesk;
  /** written on the contract instead of the name in the file */
  signature?: string;
  /** under way to the first day */
  isSigned?: true;
  /** what was last on show */
  seen?: string;
}

/** Who begins once more is still the same man. */
let lastFile: ManagerFile | undefined;

export function keepManagerFile(file: ManagerFile): void {
  lastFile = file;
}

export function beginNewCareer({ lastClub }: HubState): NewCareer {
  const nation = browserNation();
  const countries = playableCountries().map(({ id }) => id);
  const wanted = lastClub ? (countryOfClubId(lastClub) ?? homeCountry) : nation?.toLowerCase();
  const country = countries.find((id) => id === wanted) ?? countries[0]!;
  return {
    step: lastFile ? "start" : "file",
    file: lastFile ?? newManagerFile(nation ?? country.toUpperCase()),
    country,
    mode: "zero",
    ...(lastClub && { club: lastClub }),
    seed: Math.floor(1e9 * Math.random()),
    talks: new Map(),
    agreed: new Map(),
  };
}

/** What changes his name in football changes the clubs that want him, and what they offer. */
export function changeFile(career: NewCareer, change: (file: ManagerFile) => void): void {
  const { file, talks, agreed } = career;
  const before = computeStartReputation(file);
  change(file);
  settleManagerFile(file);
  if (computeStartReputation(file) === before) return;
  talks.clear();
  agreed.clear();
}
