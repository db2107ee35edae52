import { newsKinds } from "../../media/news/kinds.ts";
import type { Media } from "../../media/records.ts";
import {
  count,
  type Fields,
  list,
  listOfFitting,
  number,
  oneOf,
  record,
  text,
  whole,
  yes,
} from "./shapes.ts";
import { clubId, countryId } from "./world_shapes.ts";

/* The newspaper. */
export const newspaper: Fields<Omit<Media, "people" | "press" | "media" | "echoes" | "lived">> = {
  news: listOfFitting(
    record(
      {
        id: count,
        season: whole,
        round: count,
        k: oneOf(...newsKinds),
        scope: oneOf("mine", "league", "world"),
        hot: oneOf(1, 2, 3),
        clubs: list(clubId),
      },
      { midweek: yes, n: list(number), w: text, who: list(text), v: count, t: list(text) },
    ),
  ),
  newsId: count,
  newsSeen: count,
  newsMoves: count,
  newsEuro: count,
  follow: list(countryId),
};
