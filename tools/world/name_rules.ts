import { builtInClubs } from "../../src/model/club_registry.ts";
import { reserveTeamIds } from "../../src/world_data/reserve_teams.ts";
import { type Blame, plainWords, reserveSides } from "./club_rules.ts";
import type { Club } from "./clubs.ts";

/** Words that many clubs bear: sharing one with an actual club gives nobody away. */
const clubWords = new Set(
  (
    "ac af afc albion as athletic atletic atletico bc bk c ca cd cf cfr club cska d dac de deportivo dynamo dinamo " +
    "el fc fcsb fk gks hapoel if ik inter ironi ki la les lnz maccabi ml nsi of olympique real s sc sk sporting " +
    "sportiv stade the torpedo town union united universitatea city rovers wanderers rangers nomads st al red"
  ).split(" "),
);

/**
 * The rules that clubs keep across the world. The ids of actual clubs stand in tables of the game; their names
 * must not.
 */
export function checkClubNames(clubs: readonly Club[], namedIds: readonly string[], blame: Blame): void {
  const bearers = new Map(builtInClubs.map((club) => [plainWords(club.name).join(" "), club.id]));
  const actual = new Set(namedIds.map((id) => slugWords(id).join(" ")));
  const named = new Set(namedIds);
  for (const { id, name } of clubs) {
    const words = plainWords(name);
    const plain = words.join(" ");
    const bearer = bearers.get(plain);
    if (bearer) blame(id, `${bearer} is called "${name}" too`);
    else bearers.set(plain, id);
    if (actual.has(plain)) blame(id, `"${name}" is an actual club`);
    if (named.has(id)) {
      const own = slugWords(id);
      const telling = own.filter((word) => !clubWords.has(word));
      const taken = (telling.length ? telling : own).find((word) => words.includes(word));
      if (taken) blame(id, `"${name}" holds "${taken}", which is the actual club's`);
    }
  }
}

/** Second teams are known by their names alone, so a name must not read like one by chance. */
export function checkReserveSides(clubs: readonly Club[], blame: Blame): void {
  const found = reserveTeamIds(clubs);
  const leagues = new Set(clubs.map((club) => club.league));
  for (const league of leagues) {
    const ids = clubs.filter((club) => club.league === league && found.has(club.id)).map((club) => club.id);
    const wanted = reserveSides[league] ?? 0;
    if (ids.length !== wanted)
      blame(league, `${ids.length} reserve sides (${ids}) where ${wanted} are meant`);
  }
  for (const { id, name } of clubs) {
    if (!found.has(id) && /^Jong |\s(?:B|II|U\d\d|Fortuna|NXT)$/.test(name)) {
      blame(id, `"${name}" reads like a second team without a first`);
    }
  }
}

const slugWords = (id: string): string[] => id.slice(4).split("-").filter(Boolean);
