import { hashString } from "../../src/model/hashes.ts";
import { SeededRandom } from "../../src/model/random.ts";
import type { CountryPlayer, WorldCountryFile } from "../../src/world_data/world_files.ts";
import type { YouthOrigin } from "../../src/world_data/youth_origins.ts";
import type { NationPlan } from "./foreigners.ts";
import { type NameRegister, nameSomeone, SquadNames } from "./people.ts";

/** So that a national team is never without one. */
const fewestKeepers = 3;
/** a club brings up each year, as the living world does */
const youthPerClub = 1.35;
/** A country's guests that are fewer than this among its youth would only make its list long. */
const smallestShare = 0.003;

/** Where a nation lacks goalkeepers, the third one of a club that has its players comes from there. */
export function completeKeepers(
  files: readonly WorldCountryFile[],
  nations: ReadonlyMap<string, NationPlan>,
  register: NameRegister,
): void {
  const isKeeper = ({ pos }: CountryPlayer) => pos === "GK";
  const keepers = countNations(files, isKeeper);
  const clubs = files.flatMap((file) =>
    Object.entries(file.clubs).map(([id, club]) => ({ id, club, home: file.id.toUpperCase() })),
  );
  const changed = new Set<string>();
  for (const [nation, { eleven }] of nations) {
    const missing = fewestKeepers - (keepers.get(nation) ?? 0);
    if (missing <= 0) continue;
    const hosts = clubs
      .filter(({ id, club: { players }, home }) => {
        const third = players.filter(isKeeper).at(-1)!;
        return third.nat === home && !changed.has(id) && players.some(({ nat }) => nat === nation);
      })
      .sort((a, b) => Math.abs(a.club.level - eleven) - Math.abs(b.club.level - eleven));
    for (const { id, club } of hosts.slice(0, missing)) {
      const squad = new SquadNames();
      for (const { name } of club.players) squad.add(...splitName(name));
      const random = new SeededRandom(hashString(`${id} ${nation}`));
      const person = nameSomeone(register, register.nations.get(nation)!, random, { squad });
      Object.assign(club.players.filter(isKeeper).at(-1)!, person, { nat: nation });
      changed.add(id);
    }
  }
}

/**
 * Where the countries' youth comes from: as their young players do, but for the nations without a league. Their
 * newcomers are shared out among the countries where they play, as many as the nation needs.
 */
export function youthShares(
  files: readonly WorldCountryFile[],
  nations: ReadonlyMap<string, NationPlan>,
): Map<string, YouthOrigin[]> {
  const everywhere = countNations(files);
  return new Map(
    files.map((file) => {
      const home = file.id.toUpperCase();
      const here = countNations([file]);
      const young = countNations([file], ({ born }) => born! >= 2006);
      const youngOnes = [...young.values()].reduce((sum, count) => sum + count, 0);
      const intake = Object.keys(file.clubs).length * youthPerClub;
      const guests = [...here].flatMap(([nat, count]) => {
        if (nat === home) return [];
        const { yearly } = nations.get(nat)!;
        const share = yearly
          ? (yearly * count) / everywhere.get(nat)! / intake
          : (young.get(nat) ?? 0) / youngOnes;
        return yearly || share >= smallestShare ? [{ nat, share: Number(share.toFixed(4)) }] : [];
      });
      const rest = 1 - guests.reduce((sum, { share }) => sum + share, 0);
      return [file.id, [{ nat: home, share: Number(rest.toFixed(4)) }, ...guests]];
    }),
  );
}

function countNations(
  files: readonly WorldCountryFile[],
  isCounted: (player: CountryPlayer) => boolean = () => true,
): Map<string, number> {
  const counts = new Map<string, number>();
  for (const { clubs } of files) {
    for (const player of Object.values(clubs).flatMap((club) => club.players)) {
      if (isCounted(player)) counts.set(player.nat, (counts.get(player.nat) ?? 0) + 1);
    }
  }
  return counts;
}

function splitName(name: string): [given: string, surname: string] {
  const blank = name.indexOf(" ");
  return [name.slice(0, blank), name.slice(blank + 1)];
}
