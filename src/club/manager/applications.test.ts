/*
 * Follows applications to other clubs: first the status a club shows as its coach, the round and
 * the season change, then what applying leaves in the inbox, the offers and the coaches' records.
 */
import { expect, test } from "vitest";
import { endLeagues, madeCareer } from "../../career/testing/made_career.ts";
import { applyToClub, getApplicationStatus } from "./applications.ts";
import { clubsUnderPressure } from "./job_market.ts";

test("he can apply where a coach is missing or far behind his target, once a season", () => {
  const career = madeCareer("mardin");
  const { coaches } = career.world;
  // First in the list here, last only once the league is reversed below.
  const last = career.league[0]!;
  expect(getApplicationStatus(career, last)).toBeUndefined();
  expect(getApplicationStatus(career, "mardin")).toBeUndefined();
  coaches[last]!.interim = true;
  expect(getApplicationStatus(career, last)).toBe("vacant");
  delete coaches[last]!.interim;

  career.league.reverse();
  endLeagues(career);
  career.round = 5;
  expect(getApplicationStatus(career, last)).toBeUndefined();
  career.round = 20;
  expect(getApplicationStatus(career, last)).toBe("shaky");
  // At round 20 a coach who came at 15 isn't shaky yet, but one who came at 14 is;
  // clubsUnderPressure has to agree on that edge.
  Object.assign(coaches[last]!, { since: career.season, at: 15 });
  expect(getApplicationStatus(career, last)).toBeUndefined();
  expect(clubsUnderPressure(career)).not.toContain(last);
  coaches[last]!.at = 14;
  expect(getApplicationStatus(career, last)).toBe("shaky");
  expect(clubsUnderPressure(career)).toContain(last);
  career.rep = 8;
  expect(applyToClub(career, last)).toMatchObject({ ok: false });
  expect(career.inbox.at(-1)!.body[1]).toContain("tecrübeli");
  expect(applyToClub(career, last).text).toBe("Bu kulübe şu an başvurulamaz.");
  career.season++;
  expect(getApplicationStatus(career, last)).toBe("shaky");
});

test("who is wanted finds the post free and an offer on the table", () => {
  const career = madeCareer("mardin");
  career.league.reverse();
  endLeagues(career);
  Object.assign(career, { round: 20, rep: 80 });
  // Collected before anyone applies, because applying changes the status.
  const clubs = career.league.filter((club) => getApplicationStatus(career, club));
  const accepted = clubs.filter((club) => applyToClub(career, club).ok);
  expect(accepted.length).toBeGreaterThan(0);
  // Together the two bounds make sure that both answers occur, so the checks below tell accepting
  // clubs from refusing ones.
  expect(accepted.length).toBeLessThan(clubs.length);
  expect(career.jobs).toEqual(accepted.map((club) => ({ club, round: 19, until: 21 })));
  expect(clubs.filter((club) => career.world.coaches[club]!.interim)).toEqual(accepted);
});
