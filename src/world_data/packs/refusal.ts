import { translate } from "../../i18n/translate.ts";

/** Its message tells the player in one sentence why a file was not taken. Nothing of the file has been kept. */
export class Refusal extends Error {}

/** Where in the pack it is, from the outside in, and what is wrong there. */
export function refusePack(...reason: readonly string[]): never {
  throw new Refusal(`${translate("Geçersiz paket", "Invalid pack")}: ${reason.join(": ")}`);
}

const longestKey = 40;

/** A key or an id of the file, as far as it can be shown. */
export const shownKey = (key: unknown): string =>
  typeof key === "string"
    ? key.slice(0, longestKey).replace(/[\u0000-\u001f\u202a-\u202e\u2066-\u2069]/g, " ")
    : "?";

/** A new version never takes the place of one that is stored before it is stored itself. */
export const oldVersionStays = (): Refusal =>
  new Refusal(
    translate(
      "Cihazda yer yok: eski sürüm duruyor.",
      "There is no room on the device: the old version stays.",
    ),
  );
