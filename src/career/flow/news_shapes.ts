import { newsKinds } from "../../media/news/kinds.ts";
import { list, listOfFitting, number, oneOf, record, type Shape, text, whole } from "./shapes.ts";
import { clubId, countryId } from "./world_shapes.ts";

const count: Shape = (value) => whole(value) && (value as number) >= 0;

/* The newspaper. */
export const newspaper = {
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
      { n: list(number), w: text, who: list(text), v: count, t: list(text) },
    ),
  ),
  newsId: count,
  newsSeen: count,
  newsMoves: count,
  newsEuro: count,
  follow: list(countryId),
};
