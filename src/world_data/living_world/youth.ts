import { hashNoise } from "../../model/hashes.ts";
import type { PlayerId } from "../../model/ids.ts";
import type { PositionCode } from "../../model/positions.ts";
import { communityAt, fullNameAt } from "../name_lists.ts";
import { surnameOf } from "../people/newcomers.ts";
import { freeShirtNumber, youthRoles } from "../people/players.ts";
import type { LivingClub, SimPlayer, SimWorld } from "../records.ts";
import { lineOfRole, roleHeights } from "../squad_template.ts";
import { gaussNoise } from "./noise.ts";
import { reachablePotential, toTenths } from "./scale.ts";
import { firstSimYouthId, firstSpareYouthId } from "./sim_ids.ts";

/** Ids of a season are laid out by club; who is one too many for his club gets one from another range. */
function youthId(ordinal: number, season: number, index: number): PlayerId {
  const first = index < 16 ? firstSimYouthId : firstSpareYouthId;
  return first + ((season - 2027) * 2048 + ordinal) * 16 + (index % 16);
}

const lowestNumber = 30;
/** Draws of a name before a namesake in the squad is put up with. */
const mostNames = 5;

/** A boy of the club's own; the caller puts him into the squad. */
export function simYouthPlayer(
  { seed, people: peoples }: SimWorld,
  { ordinal, level, players, country }: LivingClub,
  season: number,
  index: number,
  position?: PositionCode,
): SimPlayer {
  const people = peoples.get(country)!;
  const lid = youthId(ordinal, season, index);
  const draw = (purpose: number): number => hashNoise(seed, lid, season, purpose);
  const role = position ?? youthRoles[Math.floor(draw(11) * youthRoles.length)]!;
  const age = draw(12) < 0.45 ? 18 : 17;
  const ovr = toTenths(Math.max(4, level - 3.4 + 0.8 * gaussNoise(seed, lid, season, 13, 14)));
  const promise = (25 - age) * (0.22 + 0.5 * draw(16)) + (draw(15) < 0.04 ? 2 : 0);
  const { nat, names } = communityAt(people.origins, draw(21));
  const name = nameOfHis();
  // the fields in the same order as those of all others: engines then read them much faster
  return {
    lid,
    name,
    short: surnameOf(name),
    no: freeShirtNumber(players, lowestNumber),
    pos: lineOfRole[role],
    roles: [role],
    nat,
    born: season - age,
    height: Math.round(roleHeights[role] + 4 * gaussNoise(seed, lid, season, 19, 20)),
    ovr,
    pot: reachablePotential(ovr, promise),
  };

  function nameOfHis(): string {
    for (let attempt = 0; ; attempt++) {
      const [community, first, last] = [22, 17, 18].map((purpose) => draw(100 * attempt + purpose));
      const name = fullNameAt(names, community!, first!, last!, people.taken);
      if (attempt === mostNames || players.every((player) => player.name !== name)) return name;
    }
  }
}
