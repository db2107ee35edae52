/*
 * Fetches a data pack and reads as much of it as can be shown, without installing it. Import
 * refuses a whole pack for one fault; here the same readers run inside unlessRefused, so a faulty
 * club or set of names drops out and the rest stays.
 */
import { parseForeign } from "../../model/foreign_json.ts";
import { fetchForeign } from "../../platform/files.ts";
import {
  type DataPack,
  type PackDisplay,
  readDisplayFields,
  readNames,
  readShownText,
} from "./pack_format.ts";
import { clubIdPattern, isRecord, ownValue } from "./parts.ts";
import { type PackSquad, readSquad } from "./squad_format.ts";

/** What can be seen of a data pack before it is installed. */
export type PackPreview = PackDisplay & Pick<DataPack, "version" | "clubs" | "names">;

/** Bytes. */
const largestPreview = 2_000_000;

/** Undefined when there is none. */
export async function fetchPreview(address: string): Promise<PackPreview | undefined> {
  const answer = await fetchForeign(address, largestPreview);
  return answer?.status === 200 ? readPreview(parseForeign(answer.text)) : undefined;
}

/** Leaves out whatever a pack would be refused for. */
export function readPreview(value: unknown): PackPreview | undefined {
  // A value without a record of clubs gives no preview; an empty record does.
  const squads = isRecord(value) ? ownValue(value, "clubs") : undefined;
  if (!isRecord(value) || !isRecord(squads)) return undefined;
  // The id is tested first, and a club that fails either step adds nothing to the list.
  const clubs = Object.entries(squads).flatMap(([id, club]): [string, PackSquad][] => {
    const squad = clubIdPattern.test(id) ? unlessRefused(() => readSquad(club, id)) : undefined;
    return squad ? [[id, squad]] : [];
  });
  const names = unlessRefused(() => readNames(ownValue(value, "names")));
  return {
    ...readDisplayFields(value),
    version: readShownText(ownValue(value, "version"), 40),
    clubs: Object.fromEntries(clubs),
    ...(names && { names }),
  };
}

function unlessRefused<T>(read: () => T): T | undefined {
  try {
    return read();
  } catch {
    // Whatever is thrown ends here, and the reason is lost on purpose: a preview has nowhere to
    // tell it.
    return undefined;
  }
}
