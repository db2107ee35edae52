import { list, listOfFitting, mapOf, number, oneOf, record, text, whole, within } from "./shapes.ts";
import { clubId, playerKey } from "./world_shapes.ts";

const vowTopics = [
  ...["rout", "derby", "big", "streak", "fav", "under", "routine"],
  ...["wantaway", "window", "target", "top"],
];
const otherTopics = ["derbywin", "derbyloss", "thrash", "upset", "broken", "behind", "ahead", "table"];

const vow = record(
  {
    id: whole,
    kind: oneOf("win", "keep", "title", "sign"),
    topic: oneOf(...vowTopics),
    at: whole,
    due: whole,
    state: oneOf("open", "kept", "broken", "lapsed"),
  },
  { end: whole, opp: clubId, oppName: text, player: whole, name: text },
);

export const press = record(
  { vows: listOfFitting(vow), nextId: whole, fans: within(-10, 10) },
  {
    last: whole,
    topics: list(oneOf(...vowTopics, ...otherTopics)),
    asked: mapOf(whole, playerKey),
    board: number,
  },
);
