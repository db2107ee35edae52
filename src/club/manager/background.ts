import { makeDualTextObject } from "../../i18n/markers.ts";
import type { Background } from "./records.ts";

/** The reputation with which a new manager begins, by what he was as a player; in the order of the manager's file. */
export const managerBackgrounds: Readonly<Record<Background, { rep: number }>> = {
  none: { rep: 8 },
  amateur: { rep: 14 },
  pro: { rep: 22 },
  intl: { rep: 32 },
};

/** As he says it himself. */
export const backgroundTexts = makeDualTextObject<Background>(
  {
    none: "Futbol oynamadım",
    amateur: "Amatör ligde oynadım",
    pro: "Profesyonel futbolcuydum",
    intl: "Milli takımda oynadım",
  },
  {
    none: "I never played football",
    amateur: "I played amateur football",
    pro: "I was a professional footballer",
    intl: "I played for my country",
  },
);

/** As others say it after his name. */
export const backgroundPhrases = makeDualTextObject<Background>(
  {
    none: "futbol oynamamış",
    amateur: "eski amatör futbolcu",
    pro: "eski profesyonel futbolcu",
    intl: "eski milli futbolcu",
  },
  {
    none: "never played the game",
    amateur: "former amateur player",
    pro: "former professional player",
    intl: "former international",
  },
);

/** What it means for his start. */
export const backgroundNotes = makeDualTextObject<Background>(
  {
    none: "Kimse seni tanımıyor; her şeyi sahada kanıtlayacaksın.",
    amateur: "Adını yalnız birkaç yerel gazeteci biliyor.",
    pro: "Futbol çevresi seni tanıyor; kapılar biraz daha kolay açılır.",
    intl: "Adın biliniyor: teklifler daha iyi, yönetimler sana daha sabırlı.",
  },
  {
    none: "Nobody knows you; you'll have to prove everything on the pitch.",
    amateur: "Only a few local reporters know your name.",
    pro: "The football world knows you; doors open a little more easily.",
    intl: "Your name is known: better offers, more patient boards.",
  },
);
