/*
 * Turns a scouted player and a scout's judgement of him into the two to four lines of a report.
 * The player's attributes give two strengths and perhaps a weakness, his age and room to grow give
 * a stage, and the scout's taste gives a last word. The opening is chosen after all these, because
 * it must not contradict them. Each choice among several wordings goes through takeWording with
 * the career, which holds what was said before, so writing a report is not free of side effects.
 * Wordings are settled at once, while the opening and the strengths become text in functions
 * called later.
 */
import type { Career } from "../../career/career.ts";
import { placesIn, takeWording } from "../../career/wordings.ts";
import { dualFromFunction, dualWith } from "../../i18n/dual_builders.ts";
import { upperCase } from "../../i18n/labels.ts";
import type { DualTextMarker } from "../../i18n/markers.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import type { AttributeName } from "../../model/attributes.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { lineOfRole } from "../../world_data/squad_template.ts";
import type { Scout, ScoutGrade } from "../records.ts";
import type { ScoutCandidate } from "./candidates.ts";
import { isFinished, type Judgement, leastToGrow } from "./judgement.ts";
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

/**
 * An attribute of 10 can still be named as a weakness, one of 11 can't.
 */
const highestWeakness = 10;

/** Two to four lines in his own voice; the first one is also the title of his letter. */
export function writeScoutNotes(
  career: Memory,
  { taste }: Pick<Scout, "taste">,
  player: ScoutCandidate,
  judged: Judgement,
  grade: ScoutGrade,
): DualTextMarker[] {
  // Strengths and weakness come from the player's own attributes. What the scout may misjudge,
  // ability and potential, enters through the stage, the grade and the last word.
  const seen = judgeAttributes(player);
  const stage = stageOf(player.age, judged);
  // Needs the weakness, since praise for a goalscorer would clash with a remark on his poor
  // finishing.
  const last = lastWordOf(taste, player, judged, grade, seen.weakness);
  // Said first but chosen last. A player counts as growing even where no line on his age follows:
  // at 24 with 15 points to go he has no stage, yet "nothing more" would be wrong of him. A future
  // star counts too, as he may have less room than roomOfYoung asks for.
  const fitting = firstWordings(grade, {
    grown: stage === "veteran" || stage === "finished",
    growing: stage === "young" || last === "star" || judged.pa - judged.ca >= roomOfYoung,
    praised: last === "goals" || last === "better" || last === "future",
  });
  // The grade is part of the key, so the openings of each grade are remembered separately.
  const first = takeWording(career, `scout.${grade}`, fitting);
  // The strengths are there in every report; stage and last word may be undefined, and the filter
  // then drops their lines. A lover of youth who grades a player D still has his say, but through
  // futureElsewhere, which doesn't advise buying.
  return [
    dualFromFunction(() => firstWordsOn(grade, first)),
    describeStrengths(career, seen),
    stage && remark(career, remarkOnAge(stage, grade, last), player.age),
    last && remark(career, last === "future" && grade === "D" ? "futureElsewhere" : last, player.age),
  ].filter((note) => note !== undefined);
}

/** What the scouts have said before. */
type Memory = Pick<Career, "said" | "seed">;

interface SeenAttributes {
  first: AttributeName;
  second: AttributeName;
  /**
   * Undefined when nothing is both low enough and fit to be said. The sentence then ends after the
   * strengths.
   */
  weakness: AttributeName | undefined;
}

function judgeAttributes({ role, attrs }: ScoutCandidate): SeenAttributes {
  const seen = scoutedAttributesByLine[lineOfRole[role]];
  // Sorts a copy, because the table is shared by all reports. The sort is stable, so a midfielder
  // with 12 everywhere is praised for passing and vision, the first two of his line.
  const [first, second] = [...seen].sort((a, b) => attrs[b] - attrs[a]) as [AttributeName, AttributeName];
  // nobody waits for the crosses of a man in the middle
  const isAskedOf = (name: AttributeName): boolean => name !== "crossing" || /[LR]$/.test(role);
  const isWeak = (name: AttributeName): boolean =>
    canBeWeak(name, [first, second]) && isAskedOf(name) && attrs[name] <= highestWeakness;
  // The last in the order of the table, not the lowest value. With stamina 8, composure 9 and
  // longShots 3 a midfielder is blamed for composure: it comes after stamina, and longShots has no
  // phrase for a weakness.
  return { first, second, weakness: seen.filter(isWeak).at(-1) };
}

function describeStrengths(career: Memory, { first, second, weakness }: SeenAttributes): DualTextMarker {
  const which = takeWording(career, `scout.${first}`, strengthWordings(first));
  // Has to follow the draw for the first strength, whose place decides what may stand beside it.
  const matching = takeWording(career, `scout.${second}`, matchingStrengths(first, which, second));
  // The places are drawn outside this function, so however often it is called, and in whichever
  // language, it speaks of the same phrases and doesn't use up new ones.
  return dualFromFunction(() => {
    const strength = strengthText(first, which);
    // Only the first phrase opens the sentence and needs a capital. It is set here, on the
    // translated text, as the first letter differs from language to language.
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

/**
 * The named wordings stand in two lists of remarks, the full one and a narrower one for cases
 * where the others would contradict the report. This one says nothing of playing for us, so it
 * also suits a player graded D.
 */
const moreToCome: Words = ["{age} yaşında, göstereceği daha var.", "He's {age}, and there's more to come."];
const bestToCome: Words = [
  "{age} yaşında; en iyi maçı henüz oynamadı.",
  "He's {age}; his best game is still to come.",
];
const sameNextYear: Words = ["Bugün neyse seneye de o.", "What he is today he'll be next year."];
const grownPlayer: Words = [
  "Olgun bir oyuncu; projeye değil, hazıra para verirsiniz.",
  "A grown player: you'd be paying for today, not for tomorrow.",
];
const youthLover: Words = [
  "Genç oyuncu görünce dayanamam, bilirsiniz.",
  "You know me: I can't walk past a young player.",
];

/**
 * The keys are put together elsewhere: a stage, a stage with "Elsewhere" added, or a last word. A
 * new stage or last word needs its list here, and satisfies keeps the exact keys so that the
 * compiler can check this.
 */
const remarks = {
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
    moreToCome,
    bestToCome,
  ],
  // "elsewhere": of whom he doesn't want here
  youngElsewhere: [moreToCome, bestToCome],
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
  veteranElsewhere: [["Daha iyi olacağı yaşı geçmiş ({age}).", "At {age} he won't get any better."]],
  finished: [
    ["Gelişimini tamamlamış, ne görüyorsak o.", "The finished article: what you see is what you get."],
    [
      "Bundan sonra pek gelişmez; bugünkü hâline bakın.",
      "He won't improve much now; judge him as he is today.",
    ],
    ["Ondan sürpriz beklemeyin, ne iyi ne kötü.", "No surprises left in him, good or bad."],
    sameNextYear,
    grownPlayer,
  ],
  // in whom the scout sees more, or may yet
  finishedPerhaps: [sameNextYear, grownPlayer],
  // his last word, by his taste
  goals: [
    [
      "Golcüyü gözünden tanırım, bu oyuncu ağları sarsar.",
      "I know a goalscorer when I see one, and this one will find the net.",
    ],
    [
      "Forvetlere notum hep yarım puan fazladır, bilirsiniz.",
      "You know me: forwards always get half a mark more from me.",
    ],
    ["Ben hep söylerim: önce gol.", "Goals first, I always say."],
  ],
  star: [["Bence ileride dünya yıldızı olur.", "I think he'll be a world star one day."]],
  better: [
    [
      "Bence göründüğünden çok daha iyi; şans verin, görürsünüz.",
      "I think he's far better than he looks; give him a chance and you'll see.",
    ],
  ],
  sure: [
    [
      "Ben hep beklemek için bir neden ararım. Onda bulamadım.",
      "I always look for a reason to wait. With him I found none.",
    ],
    [
      "Ne kadar temkinli olsam da bunda bekleyecek bir şey yok.",
      "Careful as I am, there's nothing to wait for here.",
    ],
  ],
  again: [["Yine de acele etmeyelim, bir daha izleyeyim.", "Still, let's not rush; let me watch him again."]],
  future: [
    ["Bu yaştaki oyuncuya yatırım her zaman kazandırır.", "Investing in a player this age always pays off."],
    youthLover,
    ["Bu yaşta aldığınız oyuncu size yıllarca kalır.", "Sign them at this age and you have them for years."],
    ["Ağacı herkes görür, benim işim fidan.", "Anybody can spot a tree. My job is the seedling."],
  ],
  futureElsewhere: [youthLover],
} satisfies Record<string, readonly Words[]>;

type Remark = keyof typeof remarks;

function remark(career: Memory, about: Remark, age: number): DualTextMarker {
  const wordings: readonly Words[] = remarks[about];
  const which = takeWording(career, `scout.${about}`, placesIn(wordings));
  // The age is passed along even to wordings that have no {age} in them.
  return dualWith(...wordings[which]!, { age });
}

type Stage = "young" | "veteran" | "finished";
type LastWord = "goals" | "star" | "better" | "sure" | "again" | "future";

/** Points that he has still to grow. */
const roomOfYoung = 12;

/**
 * The order of the tests matters. Youth with 12 points or more to grow comes first, then anyone of
 * 31 or older is a veteran, finished or not. The rest are finished or get no line on age: at 20,
 * ability 100 and potential 112 make him young, while 111 leaves it to isFinished.
 */
function stageOf(age: number, judged: Judgement): Stage | undefined {
  if (age <= 21 && judged.pa - judged.ca >= roomOfYoung) return "young";
  if (age >= 31) return "veteran";
  return isFinished(age, judged) ? "finished" : undefined;
}

/** What he says of a man's age takes back neither his first word nor his last. */
function remarkOnAge(stage: Stage, grade: ScoutGrade, last: LastWord | undefined): Remark {
  // "No surprises left in him" would clash with a scout who finds him better than he looks or
  // wants to watch him again. This case goes first, as there is no finishedElsewhere.
  if (stage === "finished") return last === "better" || last === "again" ? "finishedPerhaps" : stage;
  return grade === "D" ? `${stage}Elsewhere` : stage;
}

/** Nobody dreams of less: potential, 1 to 200. */
const leastOfStar = 130;

/**
 * Gives at most one last word. Tastes that no branch names, and those whose conditions fail, end
 * in undefined.
 */
function lastWordOf(
  taste: Scout["taste"],
  { role, age }: ScoutCandidate,
  judged: Judgement,
  grade: ScoutGrade,
  weakness: AttributeName | undefined,
): LastWord | undefined {
  if (taste === "golcu" && lineOfRole[role] === "FW") {
    // Praise for goals needs a grade of A or B, as the openings for C and D would speak against
    // it.
    return grade === "C" || grade === "D" || weakness === "finishing" ? undefined : "goals";
  }
  if (taste === "iyimser" && grade !== "D") {
    // Age, room to grow and potential must all be there. At 24 with ability 120 and potential 132
    // he is a star; with 121 he falls short of 130 and is at most "better".
    if (age <= 24 && judged.pa - judged.ca >= leastToGrow && judged.pa >= leastOfStar) return "star";
    return grade === "A" ? undefined : "better";
  }
  // The careful scout is sure only of an A, wants another look at B and C, and adds nothing to a
  // D.
  if (taste === "temkinli") return grade === "A" ? "sure" : grade === "D" ? undefined : "again";
  return taste === "genc" && age <= 21 ? "future" : undefined;
}
