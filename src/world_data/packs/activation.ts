/*
 * Merges what the switched-on packs say and hands the result to the club registry, the competition
 * names, the club profiles and the world. Removing or switching a pack changes the store first,
 * because the merge reads from it.
 */
import { setCompetitionOverrides } from "../../i18n/competitions.ts";
import { type PackClubInfo, setPackClubInfo } from "../../model/club_profile.ts";
import { applyClubRenames, type ClubRename } from "../../model/club_registry.ts";
import { forgetPack, installedPacks, switchPack } from "./pack_store.ts";
import { dropUnusedWorlds, setPacksWorld } from "./pack_worlds.ts";

/** What the packs that are switched on say together, worked out anew; the later one counts. */
export function applyActivePacks(): void {
  const clubs: Record<string, ClubRename> = {};
  const competitions: Record<string, string> = {};
  const info: Record<string, PackClubInfo> = {};
  const packs = installedPacks().flatMap(({ pack, on }) => (on ? [pack] : []));
  for (const { names } of packs) {
    // Merging is shallow: a later pack's entry for a club replaces the earlier one whole. A pack
    // without names adds nothing.
    Object.assign(clubs, names?.clubs);
    Object.assign(competitions, names?.comps);
    Object.assign(info, names?.info);
  }
  applyClubRenames(clubs);
  setCompetitionOverrides(competitions);
  setPackClubInfo(info);
  setPacksWorld(packs.filter(({ world }) => world).at(-1));
}

export function removePack(packId: string): void {
  forgetPack(packId);
  applyActivePacks();
  // Not awaited, so the caller goes on before the unused worlds are dropped.
  void dropUnusedWorlds();
}

export function setPackEnabled(packId: string, on: boolean): void {
  switchPack(packId, on);
  applyActivePacks();
}
