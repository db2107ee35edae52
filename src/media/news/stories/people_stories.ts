/*
 * Decides how news about transfers, coaches, boards and players is told, without writing the
 * sentences. A function takes the clubs, numbers, names and flags of a news item and returns a
 * title key, a body made of groups of sentence keys, and the values for their placeholders. The
 * lists in an item are read by position, and what a position means differs from one kind of news
 * to the next. Club ids become names here, and fees and injuries are prepared for display. Title
 * and body share one set of values, so it has to cover the wordings of every key that is returned.
 */
import { injuryName } from "../../../career/squad/injuries.ts";
import { markMoney, resolveDualText } from "../../../i18n/markers.ts";
import { getClubName } from "../../../model/club_registry.ts";
import { freeAgentClubId } from "../../../world_data/people/player_places.ts";
import type { NewsKind } from "../../records.ts";
import type { Teller } from "./league_stories.ts";
import type { NewsText } from "./texts.ts";

/** Millions for which a fee is the headline. */
const dearFee = 15;

/**
 * The properties are named after kinds of news. The "satisfies" at the end checks them against
 * NewsKind and Teller while keeping the exact set of keys in the type; Partial allows kinds that
 * have no teller in this object.
 */
export const peopleStories = {
  // The first club is the one the player joins, the second the one he leaves, and the first number
  // is the fee. The tests run from the most special case to the plainest: loan, then free agent,
  // then release clause, then a fee or none. The order matters where cases overlap, for a loan is
  // told as a loan whichever club he comes from.
  transfer: ({ clubs: [club = "", from = ""], n: [fee = 0], who: [who = ""], w }) => {
    // One set of values serves all the branches. The fee is put in even when it is 0, which does
    // no harm because the texts for free agents and for moves without a fee have no {fee} in them.
    const values = { who, club: getClubName(club), from: getClubName(from), fee: markMoney(fee) };
    // A loan returns early, so it gets neither the rumour sentence nor the title for a dear
    // transfer, however high its fee.
    if (w === "loan") {
      // The fee sentence goes in just when there is a fee to name; with 0 the spread adds nothing.
      // A loan with a fee is told in three sentences, one without in two. The "as const" keeps the
      // key a literal, as NewsText needs, and not just a string.
      const sentences: NewsText[] = [
        "transfer.text.loan",
        ...(fee ? (["transfer.then.loan-fee"] as const) : []),
      ];
      // The closing sentence about life on loan is added last, after the fee if there is one, and
      // all the sentences form a single group.
      return { title: "transfer.title.loan", body: [[...sentences, "transfer.then.loan"]], values };
    }
    // A transfer marked "rumour" is one the paper had reported before, and a second group says so.
    // For other transfers that group is an empty list. It is built here because the free-agent
    // branch and the ordinary one both use it.
    const rumour: NewsText[] = w === "rumour" ? ["transfer.text2.rumour"] : [];
    // Free agents are held under a club id of their own, so having no club shows up as an ordinary
    // id in the second place. This test must come before the fee and clause tests, or the text
    // would speak of a selling club. The free-agent wordings leave out {from} for the same reason.
    if (from === freeAgentClubId) {
      return { title: "transfer.title.free", body: [["transfer.text.free"], rumour], values };
    }
    // The clause is tested before the fee because its text explains why the selling club wasn't
    // asked. After that the fee decides: 4 gives "transfer.text", whose wordings all quote the
    // amount, and 0 gives "transfer.text.no-fee", where none do.
    const text = w === "clause" ? "transfer.text.clause" : fee > 0 ? "transfer.text" : "transfer.text.no-fee";
    // The title depends on the fee alone, apart from how the text was chosen. A fee of exactly 15
    // already counts as dear, while 14.9 gets the ordinary title. A release clause of 20 therefore
    // has the dear title above the clause text.
    return {
      title: fee >= dearFee ? "transfer.title.dear" : "transfer.title",
      body: [[text], rumour],
      values,
    };
  },

  // Sums up several transfers in one item. The number is the total, while who and clubs list the
  // moves that are named. The two lists run in parallel, so the club at index i must be the new
  // club of the player at index i.
  digest: ({ clubs, n: [n = 0], who }) => {
    // The moves that are counted but not named: a total of 8 with 5 names leaves 3. If the names
    // cover the total, or no total is given, the result is zero or less and the plain text is
    // used.
    const more = n - who.length;
    // Two moves become "A (X), B (Y)", one string that fills {list}. A player without a club at
    // his index gets the name looked up for an empty id, so the list doesn't break off.
    const list = who.map((name, i) => `${name} (${getClubName(clubs[i] ?? "")})`).join(", ");
    // The first player and the first club are passed on their own because some titles name them,
    // while the texts use the list. The value of more is handed over in both cases, but just
    // "digest.text.more" has a place for it.
    return {
      title: "digest.title",
      body: [[more > 0 ? "digest.text.more" : "digest.text"]],
      values: { n, more, list, who: who[0] ?? "", club: getClubName(clubs[0] ?? "") },
    };
  },

  // The clubs stand the other way round than in a transfer: first the club the player is at now,
  // then the one that wants him. A scope of "mine" picks the closing sentences about a player of
  // one's own club, where the board has the last word; other scopes get the outsider's view. The
  // fee is the sum at which talks would start.
  rumour: ({ clubs: [of = "", buyer = ""], n: [fee = 0], who: [who = ""], scope }) => ({
    title: "rumour.title",
    body: [["rumour.text"], [scope === "mine" ? "rumour.text2.own" : "rumour.text2.other"]],
    values: { who, club: getClubName(of), buyer: getClubName(buyer), fee: markMoney(fee) },
  }),

  "abroad-move": ({ clubs: [club = "", from = ""], n: [, age = 0], who: [who = ""] }) => ({
    title: "abroad-move.title",
    body: [["abroad-move.text"]],
    values: { who, club: getClubName(club), from: getClubName(from), age },
  }),

  // Covers three events, told apart by w: "appointed", "left" and, for whatever else it holds, a
  // sacking. In who the outgoing coach comes first and the new one second, and either may be
  // absent. The number is the club's place in the table, with 0 meaning that none is given.
  coach: ({ clubs: [club = ""], n: [place = 0], who: [who = "", next = ""], w }) => {
    // Shared by the three endings. A name that is absent stays an empty string here, so the
    // branches below must leave out the sentences that would print it.
    const values = { club: getClubName(club), who, next, place };
    // For an appointment the new coach is the subject, so this is the one case where the title is
    // built around {next} and not {who}.
    if (w === "appointed") {
      // Without a predecessor the condition gives false in place of a key, and the sentence about
      // taking over from {who} is left out. With one, the body has two sentences. The "as const"
      // keeps the keys as literals, since the list is stored in a variable before it is returned.
      const body = [["coach.text.appointed", who !== "" && "coach.then.after"] as const];
      return { title: "coach.title.appointed", body, values };
    }
    // Used by both remaining cases: either the new coach is named, or the team is said to be with
    // the assistant for now.
    const successor = next ? "coach.then.next" : "coach.then.assistant";
    // A coach who left of his own accord isn't measured by the table, so his story has no sentence
    // about the place.
    if (w === "left") return { title: "coach.title.left", body: [["coach.text.left", successor]], values };
    // The place is told between the sacking and the successor, and just when it is above 0. At
    // place 17 with a successor the body has three sentences; at place 0 the middle entry is false
    // and two remain.
    return {
      title: "coach.title.sacked",
      body: [["coach.text.sacked", place > 0 && "coach.then.place", successor]],
      values,
    };
  },

  // A place of 0 counts as not given and picks the text that has no {place} in it. The closing
  // sentence is the same key in both cases, and its wordings all name the coach, so who should be
  // filled.
  hotseat: ({ clubs: [club = ""], n: [place = 0], who: [who = ""] }) => ({
    title: "hotseat.title",
    body: [[place ? "hotseat.text.place" : "hotseat.text", "hotseat.then"]],
    values: { club: getClubName(club), who, place },
  }),

  // The second number changes its meaning with the kind of unrest: in the "fallen" texts it counts
  // league games without a win, in the "low" ones defeats in a row. The first number is the place
  // in the table in both.
  unrest: ({ clubs: [club = ""], n: [place = 0, n = 0], w }) => {
    // Anything other than "fallen" is told as "low", also when w isn't set.
    const kind = w === "fallen" ? "fallen" : "low";
    // Title and text are built from the same kind, so the two can't drift apart. A new kind would
    // need a title and a text under its name in the table of texts.
    return {
      title: `unrest.title.${kind}`,
      body: [[`unrest.text.${kind}`]],
      values: { club: getClubName(club), place, n },
    };
  },

  // Here who has no empty default, unlike in the neighbouring tellers, because the fallback to
  // manager further down depends on its being undefined.
  board: ({ clubs: [club = ""], who: [who], w, manager }) => {
    // Just "high" brings the friendly story; any other mood of the board, or none, is told as the
    // bad one.
    const kind = w === "high" ? "high" : "low";
    // The item's own name goes first, and the manager from the teller's input fills in when there
    // is none. An empty string would count as a name and be kept, since ?? steps in for null and
    // undefined alone.
    return {
      title: `board.title.${kind}`,
      body: [[`board.text.${kind}`]],
      values: { club: getClubName(club), who: who ?? manager },
    };
  },

  // The number is how many games the player has played this season. Zero is a normal value here,
  // and the texts put the number after a colon, so it needs no plural form.
  unhappy: ({ n: [n = 0], who: [who = ""] }) => ({
    title: "unhappy.title",
    body: [["unhappy.text"]],
    values: { who, n },
  }),

  // Title and text are told with the same two values; the titles name the player alone, the texts
  // his club as well.
  wantaway: ({ clubs: [club = ""], who: [who = ""] }) => ({
    title: "wantaway.title",
    body: [["wantaway.text"]],
    values: { club: getClubName(club), who },
  }),

  // The number is the weeks he will be out, and w is the key of the injury, if known. With a key,
  // the text names the injury; without one, the plain text is used and {injury} is an empty string
  // that none of its wordings print. The name is resolved to a plain string so that it can stand
  // inside the sentence.
  injury: ({ clubs: [club = ""], n: [n = 0], who: [who = ""], w }) => ({
    title: "injury.title",
    body: [[w ? "injury.text.named" : "injury.text", "injury.then"]],
    values: { club: getClubName(club), who, n, injury: w ? resolveDualText(injuryName(w)) : "" },
  }),
} satisfies Partial<Record<NewsKind, Teller>>;
