/*
 * Answers the taps on a player's card. The handlers get the key's value as a string and turn it
 * into a player id where they need one. Renewal and release take two steps, and cardQuestions
 * keeps the player in question between them. Handlers that only move such a question return
 * nothing, since the career stays as it was.
 */
import type { PlayerFocus } from "../../career/squad/records.ts";
import { setPlayerFocus } from "../../career/squad/training.ts";
import { withdrawKeepVow } from "../../media/press/vows.ts";
import { isTransferListed, toggleLoanList, toggleTransferList } from "../../transfers/lists.ts";
import { renewContractAtAsking, terminateContract } from "../../transfers/player_contracts.ts";
import type { Action } from "../page.ts";
import { sendScoutTo } from "../scouting/send_scout.ts";
import { cardQuestions } from "./player_contract.ts";

/** What the keys on a player's card do, wherever it lies. */
export const playerCardActions: Record<string, Action> = {
  focus: (career, value) => {
    // "12:kaleci" sets that group for player 12; "12:", the choice to train with the team, leaves
    // an empty group that is passed on as undefined.
    const [id, group] = value.split(":");
    setPlayerFocus(career, Number(id), (group || undefined) as PlayerFocus | undefined);
    return { changed: true };
  },
  renew: (career, id, { hub }) => {
    const questions = cardQuestions(hub);
    const player = Number(id);
    // A tap on another player's key moves the question to him, so nobody is renewed on a first
    // tap.
    if (questions.renew !== player) {
      questions.renew = player;
      return undefined;
    }
    delete questions.renew;
    renewContractAtAsking(career, player);
    return { changed: true };
  },
  release: (_, id, { hub }) => {
    cardQuestions(hub).release = Number(id);
  },
  relno: (_, __, { hub }) => {
    delete cardQuestions(hub).release;
  },
  relyes: (career, id, { hub }) => {
    // The question closes before the outcome is known, so a refusal also leads back to the first
    // key.
    delete cardQuestions(hub).release;
    const refused = terminateContract(career, Number(id));
    return refused ? { refused } : { changed: true, open: { tab: hub.place.tab } };
  },
  loanlist: (career, id) => {
    toggleLoanList(career, Number(id));
    return { changed: true };
  },
  salelist: (career, id) => {
    toggleTransferList(career, Number(id));
    // Asked after the toggle, so the vow to keep him is withdrawn only when he has just been put
    // on the list, not when he comes off it.
    if (isTransferListed(career, Number(id))) withdrawKeepVow(career, Number(id));
    return { changed: true };
  },
  bid: (_, id) => ({ open: { tab: "transfer", open: Number(id) } }),
  scoutp: (career, id) => sendScoutTo(career, Number(id)),
};
