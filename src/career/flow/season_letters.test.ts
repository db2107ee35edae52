import { expect, test } from "vitest";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { SeasonClose } from "../records.ts";
import { madeCareer } from "../testing/made_career.ts";
import { sendSeasonPreview } from "./season_letters.ts";
import { newSummerSquads } from "./summer_squads.ts";

test("in a lower league the paper names the new rivals, those from above only once", () => {
  const career = madeCareer("mardin");
  const [risen, fallen, ...stayed] = career.lower.filter((club) => club !== career.club) as [ClubId, ClubId];
  const previewAfter = (known: readonly ClubId[]): string => {
    const table = known.map((club) => ({ club, p: 38, w: 0, d: 0, l: 0, gf: 0, ga: 0, pts: 0 }));
    const close = { relegated: [fallen], lower: { table, playoff: [], promoted: ["corum"] } };
    sendSeasonPreview(career, close as unknown as SeasonClose, newSummerSquads());
    return career.inbox.at(-1)!.body.join(" ");
  };
  const text = previewAfter([career.club, ...stayed]);
  expect(text).toContain(`yenileri: ${getClubName(risen)} ve ${getClubName(fallen)}.`);
  expect(previewAfter([career.club, risen, ...stayed])).not.toContain("yenileri");
});
