/*
 * Turns a club's level into a bilingual label and a phrase for use in sentences. The level is
 * measured both on an absolute scale, for fame on the continent, and against the top level of the
 * club's country. Checks run from the grandest description to the humblest and the first that fits
 * wins, so their order matters. The confederation changes only the wording of the two continental
 * ranks.
 */
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";

/** What kind of club people think it is. */
export interface ClubStature {
  /** heading */
  label: DualTextMarker;
  /** in a sentence */
  phrase: DualTextMarker;
}

/**
 * Leaving out the confederation gives European wording.
 */
export function clubStature(level: number, topLevel: number, confederation = "UEFA"): ClubStature {
  // who isn't big in his own league isn't on the continent either
  const isBig = level >= topLevel - 1.6;
  // Both conditions are needed: level 16 under a top level of 18 misses 16.4, so it is no giant
  // but falls through to a mid-sized club, from 15.4 up.
  if (isBig && level >= 15.5) return continentalGiant(confederation);
  if (isBig && level >= 14.3) return bigOfContinent(confederation);
  // Whoever is this close to the top is also big, so only levels below 14.3 get here. National
  // giants therefore exist just where the top level is below about 15.1.
  if (level >= topLevel - 0.8) {
    return {
      label: dualText("Ülkesinin devi", "National giant"),
      phrase: dualText("ülkenin devlerinden", "one of the country's giants"),
    };
  }
  // What remains here lies between 1.6 and 0.8 below the top level, and under 14.3.
  if (isBig) {
    return {
      label: dualText("Ligin büyüklerinden", "One of the league's big clubs"),
      phrase: dualText("ligin büyüklerinden", "one of the league's big clubs"),
    };
  }
  // From here on only the distance to the top level counts. With a top level of 15, clubs from
  // 12.4 are mid-sized, from 11.6 small, and the rest modest.
  if (level >= topLevel - 2.6) {
    return {
      label: dualText("Orta ölçekli kulüp", "Mid-sized club"),
      phrase: dualText("orta ölçekli bir kulüp", "a mid-sized club"),
    };
  }
  if (level >= topLevel - 3.4) {
    return {
      label: dualText("Küçük kulüp", "Small club"),
      phrase: dualText("küçük bir kulüp", "a small club"),
    };
  }
  return {
    label: dualText("Mütevazı kulüp", "Modest club"),
    phrase: dualText("mütevazı bir kulüp", "a modest club"),
  };
}

/**
 * Any confederation without a case of its own gets the general wording, so an unknown code still
 * yields a valid result.
 */
function continentalGiant(confederation: string): ClubStature {
  switch (confederation) {
    case "UEFA":
      return {
        label: dualText("Avrupa devi", "European giant"),
        phrase: dualText("bir Avrupa devi", "a European giant"),
      };
    case "CONMEBOL":
      return {
        label: dualText("Güney Amerika devi", "South American giant"),
        phrase: dualText("bir Güney Amerika devi", "a South American giant"),
      };
    case "AFC":
      return {
        label: dualText("Asya devi", "Asian giant"),
        phrase: dualText("bir Asya devi", "an Asian giant"),
      };
    default:
      return {
        label: dualText("Kıta devi", "Continental giant"),
        phrase: dualText("bir kıta devi", "a continental giant"),
      };
  }
}

/**
 * Mirrors the cases of continentalGiant; a confederation added to one needs adding to the other,
 * or its clubs get mixed wording.
 */
function bigOfContinent(confederation: string): ClubStature {
  switch (confederation) {
    case "UEFA":
      return {
        label: dualText("Avrupa'nın büyüklerinden", "One of Europe's big clubs"),
        phrase: dualText("Avrupa'nın büyüklerinden", "one of Europe's big clubs"),
      };
    case "CONMEBOL":
      return {
        label: dualText("Güney Amerika'nın büyüklerinden", "One of South America's big clubs"),
        phrase: dualText("Güney Amerika'nın büyüklerinden", "one of South America's big clubs"),
      };
    case "AFC":
      return {
        label: dualText("Asya'nın büyüklerinden", "One of Asia's big clubs"),
        phrase: dualText("Asya'nın büyüklerinden", "one of Asia's big clubs"),
      };
    // Without a proper name in front, the Turkish phrase starts in lower case, unlike the label.
    default:
      return {
        label: dualText("Kıtanın büyüklerinden", "One of the continent's big clubs"),
        phrase: dualText("kıtanın büyüklerinden", "one of the continent's big clubs"),
      };
  }
}
