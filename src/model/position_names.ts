/*
 * Gives the display names of the twelve positions in Turkish and in English, keyed by position
 * code.
 */
import { makeTranslatedObject } from "../i18n/translate.ts";
import type { PositionCode } from "./positions.ts";

/**
 * Only the order of the two tables tells the languages apart, Turkish first, and a new position
 * code needs an entry in both.
 */
export const positionNames = makeTranslatedObject<PositionCode>(
  {
    GK: "Kaleci",
    DC: "Stoper",
    DL: "Sol bek",
    DR: "Sağ bek",
    DM: "Ön libero",
    MC: "Orta saha",
    ML: "Sol orta saha",
    MR: "Sağ orta saha",
    AMC: "On numara",
    AML: "Sol kanat",
    AMR: "Sağ kanat",
    ST: "Forvet",
  },
  {
    GK: "Goalkeeper",
    DC: "Centre-back",
    DL: "Left-back",
    DR: "Right-back",
    DM: "Defensive midfielder",
    MC: "Central midfielder",
    ML: "Left midfielder",
    MR: "Right midfielder",
    AMC: "Attacking midfielder",
    AML: "Left winger",
    AMR: "Right winger",
    ST: "Striker",
  },
);
