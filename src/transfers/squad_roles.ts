import { makeDualTextObject } from "../i18n/markers.ts";
import type { SquadRole } from "../world_data/people/records.ts";

/** What a contract can promise. */
export const squadRoleLabels = makeDualTextObject<SquadRole>(
  {
    yildiz: "Yıldız oyuncu",
    ilk11: "İlk 11",
    rotasyon: "Rotasyon",
    genc: "Geleceğin yıldızı",
    yedek: "Yedek",
  },
  {
    yildiz: "Star player",
    ilk11: "Regular starter",
    rotasyon: "Squad rotation",
    genc: "Future star",
    yedek: "Backup",
  },
);

/** What a role is worth to a player. */
export const squadRoleRank: Readonly<Record<SquadRole, number>> = {
  yildiz: 4,
  ilk11: 3,
  rotasyon: 2,
  genc: 2,
  yedek: 1,
};
