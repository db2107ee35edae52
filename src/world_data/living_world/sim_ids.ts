import type { PlayerId } from "../../model/ids.ts";

/** Ids from here on belong to the living world; those of the world's files come first. */
export const firstSimId: PlayerId = 1_000_000;
/** Of the boys who come up there. */
export const firstSimYouthId: PlayerId = 3_000_000;
/** Of players whom the career has sold abroad. */
export const givenPlayerIdBase: PlayerId = 5_000_000;
/** Of those who went over with their country. */
export const convertedPlayerIdBase: PlayerId = 7_000_000;
/** Of boys for whom their club's row has no place left. */
export const firstSpareYouthId: PlayerId = 8_000_000;

export const isSimPlayerId = (id: PlayerId): boolean => id >= firstSimId;
