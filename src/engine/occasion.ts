import { translate } from "../i18n/translate.ts";
import { translateWith } from "../i18n/translate_with.ts";
import { clamp } from "../model/clamp.ts";

export interface TablePlace {
  /** 1-based */
  pos: number;
  pts: number;
}

/** What the occasion is read from; the fixture's story has these fields. */
export interface OccasionStory {
  derby?: boolean;
  /** between two clubs of one town */
  townDerby?: boolean;
  cup?: boolean;
  final?: boolean;
  euro?: "lp" | "first" | "second";
  conti?: "group" | "first" | "second" | "single";
  /** name of the competition */
  trophy?: string;
  /** expected crowd as a share of the open seats; seats closed by building works */
  gate?: { fill: number; works?: boolean };
  round?: number;
  rounds?: number;
  teams?: number;
  /** home, away */
  table?: readonly [TablePlace, TablePlace];
  /** what both still play for; from the deepest league nobody goes down */
  aims?: readonly (string | null)[];
}

export interface AtmosphereInput {
  story: OccasionStory;
  homeLevel: number;
  awayLevel: number;
  neutral: boolean;
  seed: number;
}

export interface LeagueStakes {
  kind: "title" | "relegation" | null;
  /** heat added by the table */
  weight: number;
  /** points between the sides */
  gap: number;
}

export interface TitleCard {
  title: string;
  sub: string;
}

/** How big the occasion is, and how it looks and sounds. */
export interface MatchAtmosphere {
  /** 0 to 1 */
  heat: number;
  /** share of seats taken */
  fill: number;
  /** share of the ground held by away fans */
  away: number;
  night: boolean;
  /** strength of the flares in both ends, 0 for none */
  flares: number;
  /** rate of camera flashes in the stands, 0 to 1 */
  flashes: number;
  tifo: boolean;
  confetti: boolean;
  label: TitleCard | null;
  works: boolean;
}

const unit = (value: number): number => clamp(value, 0, 1);

const clubLevelScale = (level: number): number => unit((level - 8) / 7);

export function computeMatchAtmosphere(input: AtmosphereInput): MatchAtmosphere {
  const { story, neutral, seed } = input;
  const home = clubLevelScale(input.homeLevel);
  const stakes = leagueStakes(story);
  const heat = unit(
    0.12 + 0.25 * (0.6 * home + 0.4 * clubLevelScale(input.awayLevel)) + stakes.weight + occasionHeat(story),
  );
  // heat to the power of three quarters; the crowd enters the match, so it must be the same everywhere
  const draw = Math.sqrt(heat) * Math.sqrt(Math.sqrt(heat));
  const big = Boolean(story.cup || story.euro || story.conti || story.final || story.derby);
  return {
    heat,
    fill: unit(story.gate ? story.gate.fill : 0.3 + 0.62 * draw + 0.22 * home),
    away: neutral ? 0.5 : unit(0.06 + 0.1 * heat + (story.derby ? 0.05 : 0)),
    night: big || heat > 0.5 || seed % 3 === 0,
    flares: unit((heat - 0.42) / 0.45),
    flashes: unit(0.15 + 0.85 * heat),
    tifo: heat >= 0.55,
    confetti: story.final === true,
    label: matchTitleCard(story, stakes, heat),
    works: story.gate?.works === true,
  };
}

export function leagueStakes({
  table,
  cup,
  teams = 18,
  round,
  rounds,
  aims = ["survival"],
}: OccasionStory): LeagueStakes {
  if (!table || cup) return { kind: null, weight: 0, gap: 0 };
  const progress = round && rounds ? unit((round / rounds - 0.35) / 0.55) : 0.4;
  const [home, away] = table;
  const gap = Math.abs(home.pts - away.pts);
  const close = 0.5 + 0.5 * (gap <= 6 ? 1 : gap <= 10 ? 0.5 : 0);
  if (home.pos <= 3 && away.pos <= 3) return { kind: "title", weight: (0.12 + 0.2 * progress) * close, gap };
  const isFought = aims.includes("survival") && !aims.includes("lost");
  if (isFought && home.pos > teams - 4 && away.pos > teams - 4) {
    return { kind: "relegation", weight: (0.08 + 0.18 * progress) * close, gap };
  }
  return { kind: null, weight: 0, gap };
}

/** The home crowd's strength in the match itself. */
export const engineCrowdFactor = ({ fill, heat }: MatchAtmosphere): number =>
  0.55 + 0.45 * (fill / 0.75) * (0.9 + 0.2 * heat);

const euroHeat = { lp: 0.3, first: 0.36, second: 0.44 } as const;
const contiHeat = { group: 0.28, first: 0.36, second: 0.44, single: 0.44 } as const;

function occasionHeat({ derby, cup, final, euro, conti }: OccasionStory): number {
  return (
    (derby ? 0.45 : 0) +
    (cup && !euro && !conti && !final ? 0.06 : 0) +
    (final ? 0.55 : 0) +
    (euro ? euroHeat[euro] : 0) +
    (conti ? contiHeat[conti] : 0)
  );
}

/** Rounds in which the table alone no longer says who can still win something. */
const lastRounds = 5;

const isOpen = ({ aims = ["title"], round = 0, rounds = Infinity }: OccasionStory): boolean =>
  !aims.includes("won") &&
  (rounds - round >= lastRounds || aims.includes("title") || aims.includes("promotion"));

/** The card shown before the match; the first occasion that fits names it. */
function matchTitleCard(story: OccasionStory, stakes: LeagueStakes, heat: number): TitleCard | null {
  const { trophy } = story;
  if (story.final && story.cup && !story.euro) {
    return { title: translate("FİNAL", "FINAL"), sub: trophy ? finalLine(trophy) : cupFinalLine() };
  }
  if (story.euro) {
    const stage =
      story.euro === "lp"
        ? translate("Lig aşaması", "League phase")
        : story.euro === "first"
          ? firstLegLine()
          : secondLegLine();
    return { title: translate("AVRUPA GECESİ", "EUROPEAN NIGHT"), sub: withTrophy(trophy, stage) };
  }
  if (story.conti) {
    const stage =
      story.conti === "group"
        ? translate("Grup maçı", "Group game")
        : story.conti === "first"
          ? firstLegLine()
          : story.conti === "second"
            ? secondLegLine()
            : translate("Tek maç, tarafsız saha", "One game, neutral venue");
    return { title: translate("KITA GECESİ", "CONTINENTAL NIGHT"), sub: withTrophy(trophy, stage) };
  }
  if (story.derby) {
    return {
      title: translate("DERBİ", "DERBY"),
      sub:
        stakes.kind === "title" && isOpen(story)
          ? translate(
              "Zirve yarışında derbi: kazanan bir adım öne geçer",
              "A derby in the title race: the winner moves a step ahead",
            )
          : story.townDerby
            ? translate("Şehrin gözü bu maçta", "The whole city is watching")
            : translate("Ülkenin gözü bu maçta", "The whole country is watching"),
    };
  }
  if (stakes.kind === "title") {
    return {
      title: translate("ZİRVE MAÇI", "TOP OF THE TABLE"),
      sub:
        stakes.gap === 0
          ? translate("İki takım puanda eşit", "The two sides are level on points")
          : pointsGapLine(stakes.gap),
    };
  }
  if (stakes.kind === "relegation" && heat > 0.3) {
    return {
      title: translate("DÜŞME HATTI", "RELEGATION BATTLE"),
      sub: translate("Kaybedenin ligde kalma umudu azalır", "The loser's survival hopes fade"),
    };
  }
  if (story.cup && !story.final) {
    return {
      title: translate("KUPA GECESİ", "CUP NIGHT"),
      sub:
        trophy ||
        translate(
          "Tek maç: berabere biterse uzatma ve penaltılar",
          "One game: a draw means extra time and penalties",
        ),
    };
  }
  return null;
}

const withTrophy = (trophy: string | undefined, stage: string): string =>
  trophy ? `${trophy} · ${stage}` : stage;

const firstLegLine = (): string => translate("Eleme turu, ilk maç", "Knockout round, first leg");

const secondLegLine = (): string =>
  translate(
    "Eleme turu, rövanş: tur burada belli olacak",
    "Knockout round, second leg: the tie is decided here",
  );

const cupFinalLine = (): string => translate("Kupa için son 90 dakika", "The last 90 minutes for the cup");

const finalLine = (trophy: string): string =>
  translateWith("{trophy} için son 90 dakika", "The last 90 minutes for the {trophy}", { trophy });

const pointsGapLine = (gap: number): string =>
  translateWith("Aradaki fark {gap} puan", "{gap} {gap:point|points} between them", { gap });
