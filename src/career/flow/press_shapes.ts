/*
 * Describes what a stored press state must look like, with `press` resting on `vow`. A vow may
 * carry only the topics of the first list, while the remembered ones may come from both. Vows are
 * checked one by one, so a damaged one goes and the others stay.
 */
import type { PressState, PressVow } from "../../media/records.ts";
import { list, listOfFitting, mapOf, oneOf, record, text, whole, within, yes } from "./shapes.ts";
import { clubId, playerKey } from "./world_shapes.ts";

const vowTopics = [
  ...(["rout", "derby", "big", "streak", "fav", "under", "routine"] as const),
  ...(["wantaway", "window", "target", "top"] as const),
];
const otherTopics = [
  ...(["derbywin", "derbyloss", "thrash", "upset"] as const),
  ...(["broken", "behind", "ahead", "table"] as const),
];

const vow = record<PressVow>(
  {
    id: whole,
    kind: oneOf("win", "keep", "title", "sign"),
    topic: oneOf(...vowTopics),
    at: whole,
    due: whole,
    state: oneOf("open", "kept", "broken", "lapsed"),
  },
  { end: whole, midweek: yes, opp: clubId, oppName: text, player: whole, name: text },
);

/**
 * `fans` outside -10 to 10 makes the required part unsound.
 */
export const press = record<PressState>(
  { vows: listOfFitting(vow), nextId: whole, fans: within(-10, 10) },
  {
    last: whole,
    topics: list(oneOf(...vowTopics, ...otherTopics)),
    asked: mapOf(whole, playerKey),
  },
);
