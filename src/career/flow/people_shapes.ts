/*
 * Describes the form that the data on players' moods, promises and the manager's dilemmas must
 * have. The small shapes are built first and then put together into the exported ones, each tied
 * to its record type.
 */
import { dilemmaEvents } from "../../media/dilemmas/events.ts";
import type { DilemmaEcho, PeopleState, PlayerMind, PlayerPromise } from "../../media/records.ts";
import type { LetterExtras } from "../records.ts";
import { list, listOfFitting, mapOf, oneOf, record, text, whole, within, yes } from "./shapes.ts";
import { clubId, playerKey } from "./world_shapes.ts";

/* The dressing room, and what the manager had to decide. */

const wish = oneOf("minutes", "contract", "leave");
/**
 * Happiness runs from -1 to 1 around a neutral 0, and each entry of apps is a share between 0 and
 * 1.
 */
const mind = record<PlayerMind>(
  { happy: within(-1, 1), apps: list(within(0, 1)) },
  {
    ask: record({ kind: wish, at: whole }),
    starter: yes,
    out: yes,
    cool: whole,
    signed: whole,
    met: whole,
    refused: yes,
    listed: whole,
    wrote: whole,
    family: yes,
  },
);
const promise = record<PlayerPromise>(
  {
    id: whole,
    player: whole,
    name: text,
    kind: wish,
    at: whole,
    due: whole,
    state: oneOf("open", "kept", "broken", "lapsed"),
  },
  { end: whole, midweek: yes, need: whole, of: whole, games: whole, played: whole },
);

export const people = record<PeopleState>(
  {
    trust: within(0, 100),
    minds: mapOf(mind, playerKey),
    words: listOfFitting(promise),
    nextId: whole,
  },
  { letters: whole },
);

/**
 * Built from the event list itself, so a new event fits at once, while the id of a removed one no
 * longer does.
 */
const event = oneOf(...dilemmaEvents.map(({ id }) => id));

export const dilemma = record<NonNullable<LetterExtras["dilemma"]>>(
  { id: event },
  { pick: whole, player: whole, rival: clubId, story: oneOf(2) },
);

/**
 * An echo must name the pick, whereas the dilemma of a letter has it among its second set of
 * fields.
 */
export const echoes = listOfFitting(
  record<DilemmaEcho>(
    { id: event, pick: whole, due: whole, season: whole },
    { player: whole, rival: clubId },
  ),
);
