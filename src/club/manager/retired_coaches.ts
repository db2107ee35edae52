/*
 * Turns some of the players who have just retired into coach records. A seeded draw against a
 * chance built from ability, caps, captaincy and position decides who goes on, and those chosen
 * get a starting reputation and a list of their playing stints. That list joins the rows from
 * before the career with the archived seasons, and the stint still open when the archive begins
 * has to be fitted between the two.
 */
import type { Career } from "../../career/career.ts";
import type { PlayerSeasonRow } from "../../career/records.ts";
import { freeAgentClubId } from "../../career/whereabouts.ts";
import { clamp } from "../../model/clamp.ts";
import { getClubName } from "../../model/club_registry.ts";
import type { SeededRandom } from "../../model/random.ts";
import { yearSpan } from "../../world_data/people/past_careers.ts";
import type { CareerPlayer, CoachRecord, PastStint } from "../../world_data/people/records.ts";
import type { SquadChange } from "../../world_data/people/squad_turnover.ts";
import { clampReputation } from "./reputation.ts";

/** Those of the players who have just stopped that go on as coaches. */
export function pickRetiredCoaches(
  career: Career,
  retired: readonly SquadChange[],
  random: SeededRandom,
): CoachRecord[] {
  // One draw is taken for each retired player, in the order given, whatever his chance; skipping
  // or reordering players would change the results of all later draws from `random`.
  return retired
    .filter(
      ({ player, club }) => random.next() < retireToCoachChance(player, isCaptain(career, player, club)),
    )
    .map(({ player, club }) => {
      const { name, nat, born, place, ovr } = player;
      const playing = summarizePlayingCareer(career, player);
      // Unknown details leave their key out altogether. An `ovr` of 15 with 25 caps gives a `rep`
      // of 16 + 20 + 10 = 46.
      return {
        name,
        ...(nat && { nat }),
        ...(born && { born }),
        ...(place && { place }),
        ...(playing.length && { playing }),
        rep: clampReputation(16 + 5 * (ovr - 11) + byCaps(player, 10, 5)),
        ...(club !== freeAgentClubId && { former: club }),
      };
    });
}

function isCaptain({ world, club: own, captain }: Career, { id }: CareerPlayer, club: string): boolean {
  // At the manager's club his own choice of captain goes first, and the club's record counts if he
  // has made none.
  return id === ((club === own && captain) || world.clubs[club]?.captain);
}

export function retireToCoachChance(player: CareerPlayer, captain: boolean): number {
  const isDeep = player.pos === "DF" || player.pos === "MF";
  // A midfielder with `ovr` 13 and 20 caps who was captain comes to 0.06 + 0.14 + 0.15 + 0.1 +
  // 0.03 = 0.48. Below `ovr` 11 the second term turns negative, which the lower bound catches.
  const chance =
    0.06 + 0.07 * (player.ovr - 11) + byCaps(player, 0.15, 0.07) + (captain ? 0.1 : 0) + (isDeep ? 0.03 : 0);
  return clamp(chance, 0.03, 0.55);
}

/** For a regular of his national team, for one who has been there, and for everybody else. */
function byCaps({ intl }: CareerPlayer, regular: number, some: number): number {
  const caps = intl?.a ?? 0;
  return caps >= 20 ? regular : caps >= 5 ? some : 0;
}

/** A stay at one club, by the years in which its first and last season began. */
interface Stay {
  club: string;
  from: number;
  last: number;
  a: number;
  g: number;
}

/** Where he played before the career and in it. */
export function summarizePlayingCareer(
  { archive }: Pick<Career, "archive">,
  player: CareerPlayer,
): PastStint[] {
  const rows = player.career ?? [];
  // A last row whose years end in a dash is a stint without an end, such as "2019–".
  const open = rows.at(-1)?.y.endsWith("–") ? rows.at(-1) : undefined;
  const stays = joinSeasons(archive.p[player.id] ?? []);
  const before = open ? rows.slice(0, -1) : rows;
  const [first] = stays;
  if (open && first) {
    // `parseInt` stops at the dash, so "2019–" gives 2019.
    const from = Number.parseInt(open.y, 10);
    const earlier = { from, a: open.a ?? 0, g: open.g ?? 0 };
    // The same club makes one longer stay. Another club gets a stay of its own that ends the
    // season before the archive begins: open since 2019 and archived from 2026, it lasts to 2025.
    if (first.club === open.c) {
      Object.assign(first, { from, a: first.a + earlier.a, g: first.g + earlier.g });
    } else if (from < first.from) stays.unshift({ ...earlier, club: open.c, last: first.from - 1 });
  }
  return [
    ...before,
    ...stays.map(({ club, from, last, a, g }) => ({
      y: from === last ? String(from) : yearSpan(from, last + 1),
      c: club,
      a,
      g,
    })),
  ];
}

function joinSeasons(rows: readonly PlayerSeasonRow[]): Stay[] {
  const stays: Stay[] = [];
  for (const { s, c, a, g } of rows) {
    const club = getClubName(c);
    const latest = stays.at(-1);
    // Only neighbouring rows are joined, so a player who comes back after a spell elsewhere gets a
    // second stay. The objects are new ones, which lets the caller change them without touching
    // the archive.
    if (latest?.club === club) Object.assign(latest, { last: s, a: latest.a + a, g: latest.g + g });
    else stays.push({ club, from: s, last: s, a, g });
  }
  return stays;
}
