import { expect, test } from "vitest";
import type { Career } from "../../career/career.ts";
import type { NationalTeamJob } from "../../world_data/records.ts";
import { newHubState } from "../state.ts";
import { renderNationalTeamJobs } from "./national_jobs.ts";

test("a national team that he has led stands with all its seasons", () => {
  const seasonsOf = (job: Partial<NationalTeamJob>): string => {
    // With no current job in the career, this past job gives the table's single body row. The
    // pattern takes the first cell without a class, which holds the seasons.
    const natPast = [{ nat: "SUI", since: 2027, w: 9, d: 7, l: 8, ...job }];
    return renderNationalTeamJobs({ natPast } as Career, newHubState()).match(/<td>(.*?)<\/td>/)![1]!;
  };
  expect(seasonsOf({ until: 2027 })).toBe("2027-28");
  expect(seasonsOf({ until: 2029 })).toBe("2027-28 – 2029-30");
  const cups = [{ id: "wc", year: 2030, reach: "ko32" } as const];
  // The last cup is of 2030, the year he left, so the final season falls back to 2029, as in the
  // case above.
  expect(seasonsOf({ until: 2030, cups }), "dismissed after the summer").toBe("2027-28 – 2029-30");
});
