import type { Career } from "../../career/career.ts";
import { placesIn, takeWording } from "../../career/wordings.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { upperCase } from "../../i18n/labels.ts";
import { type DualTextMarker, dualText } from "../../i18n/markers.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { AttributeName } from "../../model/attributes.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { lineOfRole } from "../../world_data/squad_template.ts";
import type { Scout, ScoutGrade } from "../records.ts";
import type { ScoutCandidate } from "./candidates.ts";
import type { Judgement } from "./judgement.ts";
import {
  canBeWeak,
  firstWordings,
  firstWordsOn,
  matchingStrengths,
  strengthText,
  strengthWordings,
  weaknessText,
} from "./phrases.ts";

/** What a scout looks at. Of equal strengths the earlier one counts, of all weaknesses the last. */
const scoutedAttributesByLine: Readonly<Record<PositionGroup, readonly AttributeName[]>> = {
  GK: ["reflexes", "handling", "oneOnOnes", "aerial", "kicking", "positioning", "composure", "agility"],
  DF: [
    ...(["tackling", "marking", "heading", "positioning", "strength", "pace"] as const),
    ...(["passing", "anticipation", "composure", "jumping", "crossing", "stamina"] as const),
  ],
  MF: [
    ...(["passing", "vision", "technique", "firstTouch", "decisions", "workRate"] as const),
    ...(["stamina", "tackling", "dribbling", "longShots", "offBall", "composure"] as const),
  ],
  FW: [
    ...(["finishing", "offBall", "dribbling", "pace", "acceleration", "composure"] as const),
    ...(["firstTouch", "heading", "technique", "strength", "agility", "crossing"] as const),
  ],
};

const highestWeakness = 10;

/** Two to four lines in his own voice; the first one is also the title of his letter. */
export function writeScoutNotes(
  career: Memory,
  { taste }: Pick<Scout, "taste">,
  player: ScoutCandidate,
  judged: Judgement,
  grade: ScoutGrade,
): DualTextMarker[] {
  const first = takeWording(career, `scout.${grade}`, firstWordings(grade));
  return [
    dualFromFunction(() => firstWordsOn(grade, first)),
    describeStrengths(career, player),
    remarkOnAge(career, player.age, judged),
    remarkOfTaste(career, taste, player, judged, grade),
  ].filter((note) => note !== undefined);
}

/** What the scouts have said before. */
type Memory = Pick<Career, "said" | "seed">;

function describeStrengths(career: Memory, { role, attrs }: ScoutCandidate): DualTextMarker {
  const seen = scoutedAttributesByLine[lineOfRole[role]];
  const [first, second] = [...seen].sort((a, b) => attrs[b] - attrs[a]) as [AttributeName, AttributeName];
  const which = takeWording(career, `scout.${first}`, strengthWordings(first));
  const matching = takeWording(career, `scout.${second}`, matchingStrengths(first, which, second));
  const isWeak = (name: AttributeName): boolean => canBeWeak(name) && attrs[name] <= highestWeakness;
  const weakness = seen.filter((name) => name !== first && name !== second && isWeak(name)).at(-1);
  return dualFromFunction(() => {
    const strength = strengthText(first, which);
    const strengths = {
      first: upperCase(strength.charAt(0)) + strength.slice(1),
      second: strengthText(second, matching),
    };
    return weakness
      ? translateWith("{first}, {second}; ama {weakness}.", "{first}, {second}, but {weakness}.", {
          ...strengths,
          weakness: weaknessText(weakness),
        })
      : translateWith("{first}, {second}.", "{first}, {second}.", strengths);
  });
}

type Words = readonly [turkish: string, english: string];

const remarks: Readonly<Record<"young" | "veteran" | "finished" | "future", readonly Words[]>> = {
  young: [
    [
      "Daha {age} yaşında; tavanı yüksek, iyi çalıştırılırsa büyük oyuncu olur.",
      "Only {age}, with a high ceiling: good coaching could make him a top player.",
    ],
    [
      "{age} yaşında ve önünde uzun bir yol var; gelişimi bizde tamamlanabilir.",
      "At {age} he still has a long road ahead; he could finish his development with us.",
    ],
    [
      "{age} yaşında bunu yapıyorsa üç yıl sonrasını düşünün.",
      "If he does this at {age}, imagine him in three years.",
    ],
    ["{age} yaşında, gösterdiği daha yarısı.", "He's {age}, and we've only seen half of it."],
    ["{age} yaşında; en iyi maçı henüz oynamadı.", "He's {age}; his best game is still to come."],
  ],
  veteran: [
    [
      "{age} yaşında; tecrübesi var ama uzun vadeli düşünmeyelim.",
      "At {age} he has plenty of experience, but let's not think long term.",
    ],
    [
      "Yaşı ilerlemiş ({age}); bir iki sezonluk iş.",
      "Getting on ({age}), but he'd do a job for a season or two.",
    ],
  ],
  finished: [
    ["Gelişimini tamamlamış, ne görüyorsak o.", "The finished article: what you see is what you get."],
    [
      "Bundan sonra pek gelişmez; bugünkü hâline bakın.",
      "He won't improve much now; judge him as he is today.",
    ],
    ["Ondan sürpriz beklemeyin, ne iyi ne kötü.", "No surprises left in him, good or bad."],
    ["Bugün neyse seneye de o.", "What he is today he'll be next year."],
    [
      "Olgun bir oyuncu; projeye değil, hazıra para verirsiniz.",
      "A grown player: you'd be paying for today, not for tomorrow.",
    ],
  ],
  // of the scout who loves them young
  future: [
    ["Bu yaştaki oyuncuya yatırım her zaman kazandırır.", "Investing in a player this age always pays off."],
    ["Genç oyuncu görünce dayanamam, bilirsiniz.", "You know me: I can't walk past a young player."],
    ["Bu yaşta aldığınız oyuncu size yıllarca kalır.", "Sign them at this age and you have them for years."],
    ["Ağacı herkes görür, benim işim fidan.", "Anybody can spot a tree. My job is the seedling."],
  ],
};

function remark(career: Memory, about: keyof typeof remarks, age: number): DualTextMarker {
  const which = takeWording(career, `scout.${about}`, placesIn(remarks[about]));
  return dualWith(...remarks[about][which]!, { age });
}

const isFinished = (age: number, { ca, pa }: Judgement): boolean => age >= 24 && pa - ca < 5;

function remarkOnAge(career: Memory, age: number, judged: Judgement): DualTextMarker | undefined {
  const stage =
    age <= 21 && judged.pa - judged.ca >= 12
      ? "young"
      : age >= 31
        ? "veteran"
        : isFinished(age, judged)
          ? "finished"
          : undefined;
  return stage && remark(career, stage, age);
}

function remarkOfTaste(
  career: Memory,
  taste: Scout["taste"],
  { role, age }: ScoutCandidate,
  judged: Judgement,
  grade: ScoutGrade,
): DualTextMarker | undefined {
  if (taste === "golcu" && lineOfRole[role] === "FW") {
    return dualText(
      "Golcüyü gözünden tanırım, bu oyuncu ağları sarsar.",
      "I know a goalscorer when I see one, and this one will find the net.",
    );
  }
  if (taste === "iyimser" && grade !== "D") {
    return age <= 24 && !isFinished(age, judged)
      ? dualText("Bence ileride dünya yıldızı olur.", "I think he'll be a world star one day.")
      : dualText(
          "Bence göründüğünden çok daha iyi; şans verin, görürsünüz.",
          "I think he's far better than he looks; give him a chance and you'll see.",
        );
  }
  if (taste === "temkinli") {
    return dualText(
      "Yine de acele etmeyelim, bir daha izleyeyim.",
      "Still, let's not rush; let me watch him again.",
    );
  }
  return taste === "genc" && age <= 21 ? remark(career, "future", age) : undefined;
}
