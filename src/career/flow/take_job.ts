import { buildJobTalkChair, findContractTalk, type SignedTerms } from "../../club/manager/contract_talks.ts";
import { findOfferAbroad } from "../../club/manager/offers_abroad.ts";
import type { ClubId } from "../../model/ids.ts";
import type { Career } from "../career.ts";
import { changeClub } from "./change_club.ts";
import { moveCareerAbroad } from "./move_abroad.ts";

/** The manager takes a club's offer, as it was made or on the terms of a talk. False: he could not. */
export function takeJob(career: Career, club: ClubId, signed = termsOnTable(career, club)): boolean {
  const move = findOfferAbroad(career, club) ? moveCareerAbroad : changeClub;
  return move(career, club, signed);
}

/** What was agreed, else the club's first offer: that stands even after the chairman has left the table. */
function termsOnTable(career: Career, club: ClubId): SignedTerms {
  const talk = findContractTalk(career, club, "job");
  const last = talk?.offers.at(-1);
  const agreed = last?.reply.kind === "accept" ? last.terms : undefined;
  const { offer } = talk?.chair ?? buildJobTalkChair(career, club);
  return { terms: agreed ?? offer, walkedOut: talk?.end === "walked" };
}
