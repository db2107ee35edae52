import { listOfFitting, mapOf, number, oneOf, record, text, whole, within } from "./shapes.ts";
import { clubId, playerKey } from "./world_shapes.ts";

const vow = record(
  {
    id: whole,
    kind: oneOf("win", "keep", "title", "sign"),
    topic: oneOf(
      ...["rout", "derby", "big", "streak", "fav", "under", "routine"],
      ...["wantaway", "window", "target", "top"],
    ),
    at: whole,
    due: whole,
    state: oneOf("open", "kept", "broken", "lapsed"),
  },
  { end: whole, opp: clubId, oppName: text, player: whole, name: text },
);

export const press = record(
  { vows: listOfFitting(vow), nextId: whole, fans: within(-10, 10) },
  { last: whole, asked: mapOf(whole, playerKey), board: number },
);
