/* What the program says of itself. */

export { version as appVersion } from "../../package.json";

export const makerName = "Orvel Games";

/** The maker's page, the one that collects mods, the list of published data packs, and the game's pages in the stores: https addresses. While one is empty, nothing that needs it is shown. */
export const makerAddress: string = "";
export const workshopAddress: string = "";
export const catalogueAddress: string = "";
export const storeAddresses: Readonly<Record<StoreKind, string>> = { appstore: "", googleplay: "" };

export type StoreKind = "appstore" | "googleplay";
