import { worldLookup } from "../model/world_lookup.ts";
import { applyActivePacks } from "../world_data/packs/activation.ts";
import { clubLogo } from "../world_data/packs/club_logos.ts";
import { crestPackList, reloadCrestPictures } from "../world_data/packs/crest_packs.ts";
import { installedPacks } from "../world_data/packs/pack_store.ts";
import { showPacksWorld } from "../world_data/packs/pack_worlds.ts";
import { catalogueAddress } from "./app_info.ts";
import { refreshMainMenu } from "./menu.ts";
import { modsPort } from "./mods_state.ts";

/** Names and crests as the player's packs have them, before anything is drawn. */
export function connectPacks(): void {
  applyActivePacks();
  worldLookup.clubLogo = clubLogo;
  modsPort.packsOn = () => installedPacks().filter(({ on }) => on).length;
  void reloadCrestPictures().then(() => {
    if (crestPackList().length > 0) refreshMainMenu();
  });
}

export async function updatePacks(): Promise<void> {
  if (!catalogueAddress) return;
  const { updateInstalledPacks } = await import("../world_data/packs/pack_download.ts");
  if (await updateInstalledPacks(catalogueAddress)) refreshMainMenu();
}

/** A career that was just on show may have another world. */
export const inPacksWorld = (draw: () => void) => (): void => {
  showPacksWorld();
  draw();
};
