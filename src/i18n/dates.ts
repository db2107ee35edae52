import { formatPreferences } from "./format_preferences.ts";

/** A calendar day (in UTC) in the user's date style; nothing when he leaves the style to the language. */
export function formatDatePreference(date: Date, withYear = true): string | undefined {
  const day = String(date.getUTCDate()).padStart(2, "0");
  const month = String(date.getUTCMonth() + 1).padStart(2, "0");
  const year = withYear ? [String(date.getUTCFullYear())] : [];
  switch (formatPreferences().date) {
    case "iso":
      return [...year, month, day].join("-");
    case "us":
      return [month, day, ...year].join("/");
    case "dot":
      return [day, month, ...year].join(".");
    case "slash":
      return [day, month, ...year].join("/");
    default:
      return undefined;
  }
}
