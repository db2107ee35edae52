/*
 * Describes the form that a career's market data must have, built from small pieces up to the
 * whole transfers state. Number ranges and roles come first, then contracts, loans, offers and
 * moves, then the talks that contain them. Where several records have fields in common, these are
 * kept as a plain object and spread or wrapped where needed.
 */
import type {
  LoanDeal,
  LoanTalk,
  LoanTerms,
  PastMove,
  PersonalTerms,
  TransferMove,
  TransferOffer,
  TransfersState,
  TransferTalk,
} from "../../transfers/records.ts";
import type { PlayerContract } from "../../world_data/people/records.ts";
import { list, listOfFitting, mapOf, number, oneOf, record, text, whole, within, yes } from "./shapes.ts";
import { clubId, clubIdOrNone, playerKey } from "./world_shapes.ts";

/* The market: contracts, offers, talks, loans and moves. */

const notNegative = within(0, Infinity);
/**
 * A fraction and not a percentage: 0.25 fits, 25 does not.
 */
const share = within(0, 1);
/**
 * Shared by contract pledges, personal terms, rival bids and expectations, so a role added here is
 * accepted in all of them.
 */
const role = oneOf("yildiz", "ilk11", "rotasyon", "genc", "yedek");

export const contract = record<PlayerContract>(
  { wage: notNegative, until: whole },
  {
    clause: number,
    pledge: role,
    kept: record({ games: whole, played: number, broken: whole }),
    lent: share,
  },
);

/**
 * Left as plain parts because both the terms and the finished deal use them. The share of a loan
 * must be one of four steps, so 0.6 is refused although it lies between 0 and 1.
 */
const loanTermParts = {
  span: oneOf("half", "season"),
  share: oneOf<number>(0.25, 0.5, 0.75, 1),
  fee: notNegative,
  option: notNegative,
};
const loanTerms = record<LoanTerms>(loanTermParts);
export const loans = listOfFitting(
  record<LoanDeal>(
    { ...loanTermParts, player: whole, from: clubId, to: clubId, season: whole, round: whole },
    { live: yes, bought: yes, passed: yes },
  ),
);

const offer = record<TransferOffer>(
  { id: whole, player: whole, club: clubId, fee: notNegative, round: whole },
  { loan: loanTerms, final: yes },
);
const moveParts = { player: whole, name: text, from: clubId, to: clubId, fee: number, round: whole };
const move = record<TransferMove>(moveParts, { loan: yes, clause: yes });
/**
 * The second from must follow the spread to replace the stricter one, so that a past move may have
 * no former club.
 */
export const pastMoves = listOfFitting(
  record<PastMove>({ ...moveParts, from: clubIdOrNone, season: whole }, { loan: yes, clause: yes }),
);

/**
 * Also plain parts: a fax adds a final flag to them, an agreed bid does not.
 */
const bid = { fee: notNegative, plan: oneOf(1, 2, 3), sellOn: share, bonus: share };
const terms = record<PersonalTerms>({
  wage: notNegative,
  years: whole,
  sign: notNegative,
  role,
  clause: notNegative,
  agent: notNegative,
});
const answer = oneOf("accept", "counter", "walk");
/**
 * In the faxes and offers, the bare word text is both the name of the field and its shape; terms
 * and role are used the same way.
 */
const talk = record<TransferTalk>(
  {
    player: whole,
    from: clubId,
    round: whole,
    faxes: list(
      record(
        { bid: record(bid, { final: oneOf(true, false) }), kind: answer, text, cost: whole },
        { fee: notNegative },
      ),
    ),
    offers: list(record({ terms, kind: answer, text }, { counter: terms })),
    spent: whole,
  },
  {
    stance: record({ asking: notNegative, floor: notNegative, patience: whole, cash: share }),
    rival: record({ club: clubId, fee: notNegative, score: number, wage: notNegative, role, until: whole }),
    want: record({
      ask: terms,
      base: notNegative,
      fee: notNegative,
      patience: whole,
      expect: role,
      years: whole,
      noise: number,
    }),
    agreed: record(bid),
    end: oneOf("club", "agent", "signed", "rival", "gone"),
    note: text,
    to: whole,
  },
);
const loanTalk = record<LoanTalk>(
  {
    player: whole,
    from: clubId,
    faxes: list(
      record({ terms: loanTerms, kind: oneOf("accept", "counter", "reject"), text }, { counter: loanTerms }),
    ),
  },
  { end: oneOf("club", "player", "done"), note: text, to: whole },
);

/**
 * Here sellOn is a map from player to club and share, unlike the bare share of the same name in a
 * bid.
 */
export const transfers = record<TransfersState>(
  { offers: list(offer), moves: list(move), walked: mapOf(whole, playerKey), nextId: whole },
  {
    refused: listOfFitting(offer),
    talks: listOfFitting(talk),
    loanTalks: listOfFitting(loanTalk),
    loanList: list(whole),
    listed: list(whole),
    sellOn: mapOf(record({ club: clubId, pct: share }), playerKey),
    bonuses: list(record({ player: whole, club: clubId, amount: notNegative, apps: whole })),
  },
);
