/*
 * Sends names of menus, match views and senders through the icon lookups and checks that the key
 * in the resulting image tag also has an SVG drawing among the assets, though the tag itself loads
 * a .webp.
 */
import { existsSync } from "node:fs";
import { expect, test } from "vitest";
import { iconImage, inboxSenderIcon, matchTabIcon, menuIcon } from "./icons.ts";

test("menus, views and senders have an icon that is drawn", () => {
  const menu =
    "home inbox news squad room tactics transfer scout league cup world club finance honours me search";
  const shown = [
    ...menu.split(" ").map(menuIcon),
    ...["saha", "istatistik", "olaylar", "anlatim", "analiz"].map(matchTabIcon),
    ...["yardimci", "basin", "saglik", "tff", "gozlemci", "gece", "kulup", "yonetim"].map(inboxSenderIcon),
  ];
  for (const image of shown) {
    const key = /^<img class="art-ico" src="\.\/icons\/([a-z-]+)\.webp"/.exec(image ?? "")?.[1];
    expect(existsSync(new URL(`../../assets/icons/${key}.svg`, import.meta.url)), image).toBe(true);
  }
  expect(inboxSenderIcon("yonetim")).toBe(iconImage("inbox"));
  // In plain objects, "constructor" would find an inherited member; the maps give undefined.
  expect([menuIcon("nowhere"), matchTabIcon("constructor")]).toEqual([undefined, undefined]);
});
