import { formatPercent } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";
import { clamp } from "../model/clamp.ts";

const settled = 0.8;

/** How well the squad knows the tactics, 0 to 1. */
export function familiarityBadge(familiarity: number): string {
  const games = gamesToSettle(familiarity);
  const text = games > 0 ? learningText(games) : settledText();
  const low = familiarity < 0.6 ? " low" : "";
  return (
    `<span class="familiarity${low}" role="img" title="${text}" aria-label="${text}">${translate("Uyum", "Familiarity")} ` +
    `<b>${formatPercent(familiarity)}</b><i class="meter" style="--value:${Math.round(100 * clamp(familiarity, 0, 1))}%"></i></span>`
  );
}

/** What is still strange to the squad shrinks by a fifth with every game. */
export const gamesToSettle = (familiarity: number): number =>
  familiarity >= settled ? 0 : Math.ceil(Math.log((1 - settled) / (1 - familiarity)) / Math.log(0.8));

const learningText = (games: number): string =>
  translate(
    `Takım bu taktiğe alışıyor: ~${games} maçta oturur`,
    `The squad is still learning this: ~${games} games to settle`,
    (language) =>
      ({
        pt: `O elenco ainda está aprendendo: ~${games} jogos para assimilar`,
        es: `El equipo aún lo está aprendiendo: ~${games} partidos para asimilarlo`,
        fr: `L'équipe apprend encore : ~${games} matchs pour s'y faire`,
        de: `Das Team lernt es noch: sitzt in ~${games} Spielen`,
        it: `La squadra sta ancora imparando: ~${games} partite per assimilarlo`,
        pl: `Zespół jeszcze się tego uczy: potrzeba ~${games} meczów`,
        ja: `チームはまだ習得中：定着まで約${games}試合`,
        ko: `아직 익히는 중: 정착까지 약 ${games}경기`,
      })[language],
  );

const settledText = (): string =>
  translate(
    "Takım bu taktiğe alışık",
    "The squad knows this system well",
    (language) =>
      ({
        pt: "O elenco conhece bem este sistema",
        es: "El equipo conoce bien este sistema",
        fr: "L'équipe maîtrise ce système",
        de: "Das Team beherrscht dieses System",
        it: "La squadra conosce bene questo sistema",
        pl: "Zespół dobrze zna ten system",
        ja: "チームはこの戦術に慣れている",
        ko: "팀이 이 전술에 익숙하다",
      })[language],
  );
