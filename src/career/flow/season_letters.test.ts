/*
 * Reads the letters and news that a new season brings: rivals in a lower league, sponsors and new
 * coaches. Each test builds the smallest summer that its letter needs and looks at the last letter
 * in the inbox, so the order of sending matters.
 */
import { expect, test } from "vitest";
import { postSponsorDealNews } from "../../media/news/season_news.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import { newSponsorDeals, renewSponsorDeals } from "../money/sponsor_deals.ts";
import { announceSponsorDeals } from "../money/sponsors.ts";
import type { SeasonClose } from "../records.ts";
import { madeCareer } from "../testing/made_career.ts";
import { sendSeasonPreview } from "./season_letters.ts";
import { sendCoachLetters } from "./summer_coaches.ts";
import { newSummerSquads } from "./summer_squads.ts";

test("in a lower league the paper names the new rivals, those from above only once", () => {
  const career = madeCareer("mardin");
  const [risen, fallen, ...stayed] = career.lower.filter((club) => club !== career.club) as [ClubId, ClubId];
  const previewAfter = (known: readonly ClubId[]): string => {
    // Stands for last season's final table. Whoever is in the career's league now but not in here
    // counts as new, so only the names matter and all figures can be alike.
    const table = known.map((club) => ({ club, p: 38, w: 0, d: 0, l: 0, gf: 0, ga: 0, pts: 0 }));
    const close = { relegated: [fallen], lower: { table, playoff: [], promoted: ["corum"] } };
    sendSeasonPreview(career, close as unknown as SeasonClose, newSummerSquads());
    return career.inbox.at(-1)!.body.join(" ");
  };
  // Neither `risen` nor `fallen` was there last season, so both are named.
  const text = previewAfter([career.club, ...stayed]);
  expect(text).toContain(`yenileri: ${getClubName(risen)} ve ${getClubName(fallen)}.`);
  // Now `fallen` is the only new club, and the paper has already named it among the relegated.
  expect(previewAfter([career.club, risen, ...stayed])).not.toContain("yenileri");
});

test("a sponsor who signs again is no new one, and the paper doesn't rename the stadium after him", () => {
  const career = madeCareer();
  // Only the stadium deal has run out by 2027; the others last until 2030 and give no news.
  const deals = newSponsorDeals(10, 12, 2026, 7).map((deal) => ({
    ...deal,
    until: deal.slot === "stadium" ? 2026 : 2030,
  }));
  const before = deals.find(({ slot }) => slot === "stadium")!.brand;
  // Gathers both outcomes. Unless the eight seeds bring a staying sponsor as well as a new one,
  // the test would have proved only half.
  const stayed = new Set<boolean>();
  for (let seed = 0; seed < 8; seed++) {
    const { deals: _, ...news } = renewSponsorDeals(deals, 10, 12, 2027, seed, 1);
    const { signed } = news;
    const isSame = signed[0]!.brand === before;
    stayed.add(isSame);
    career.news = [];
    announceSponsorDeals(career, news);
    postSponsorDealNews(career, news);
    expect(career.inbox.at(-1)!.title.includes("Yeni sponsor")).toBe(!isSame);
    expect(career.news).toHaveLength(isSame ? 0 : 1);
    expect(career.inbox.at(-1)!.body.join(" ")).not.toContain("süresi dolmadan");
  }
  expect(stayed.size).toBe(2);
  // With 20 in place of 10 the running deals are replaced too, so each but the stadium's is told
  // of as ended early.
  announceSponsorDeals(career, renewSponsorDeals(deals, 20, 12, 2027, 1, 1));
  const early = career.inbox.at(-1)!.body.filter((line) => line.includes("süresi dolmadan"));
  expect(early, "whose deals ran on").toHaveLength(deals.length - 1);
});

test("the letter on players who become coaches names the one who wore our shirt, however many there are", () => {
  const career = madeCareer();
  // Only the ninth wore our shirt, so a letter that merely took the first few names would miss
  // him.
  const beginners = Array.from({ length: 9 }, (_, i) => ({
    name: `Coach ${i}`,
    rep: 20,
    former: i === 8 ? career.club : career.league.find((club) => club !== career.club)!,
  }));
  career.world.freeCoaches.push(...beginners);
  sendCoachLetters(career, beginners);
  const { body } = career.inbox.at(-1)!;
  expect(body.at(-1)).toContain("bizim formamızı");
  expect(body.join(" ")).toContain("Coach 8");
});
