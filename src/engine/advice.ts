import type { TranslatedLanguage } from "../i18n/language.ts";
import { type PerLanguageText, translate } from "../i18n/translate.ts";
import { clamp } from "../model/clamp.ts";
import type { TacticSliders, Tactics } from "../model/tactics.ts";
import { matchMinute, matchPeriod } from "./match_clock.ts";
import type { MatchState, TeamNumber } from "./match_state.ts";
import { firstLegLead } from "./queries.ts";
import { type WindowStats, windowStats } from "./statistics.ts";

export interface AdviceItem {
  /** in the current language, like the button's caption */
  text: string;
  apply?: {
    /** the change of tactics */
    t: Partial<Tactics>;
    label: string;
    button: string;
  };
}

/** Up to three notes of the assistant on the last quarter of an hour. */
export function assistantAdvice(engine: MatchState, team: TeamNumber, at = engine.t): AdviceItem[] {
  if (at < 480) {
    return [
      {
        text: translate(
          "Maç yeni başladı; rakibi birkaç dakika izleyip öneri vereceğim.",
          "The game has just started; I'll watch them for a few minutes before advising.",
        ),
      },
    ];
  }
  const situation: Situation = {
    tactics: engine.teams[team].tactics,
    window: windowStats(engine, team, Math.max(0, at - 900), at),
    minute: matchMinute(engine, at),
    lastMinute: matchPeriod(engine, at) >= 3 ? 120 : 90,
    lead: leadAt(engine, team, at),
  };
  const items = adviceRules.flatMap((rule) => rule(situation) ?? []).slice(0, 3);
  return items.length > 0 ? items : [reassurance(situation.window)];
}

interface Situation {
  tactics: Tactics;
  window: WindowStats;
  minute: number;
  lastMinute: number;
  /** on aggregate */
  lead: number;
}

/** The engine runs ahead of what the user sees: only goals up to that time count. */
function leadAt(engine: MatchState, team: TeamNumber, at: number): number {
  let lead = firstLegLead(engine, team);
  for (const event of engine.events) {
    if (event.type === "goal" && event.t <= at) lead += event.team === team ? 1 : -1;
  }
  return lead;
}

function reassurance({ xg, xgAgainst }: WindowStats): AdviceItem {
  return {
    text:
      xg > xgAgainst
        ? translate("Plan işliyor, böyle devam.", "The plan is working, keep it up.")
        : translate(
            "Dengeli bir dönem; şimdilik değişikliğe gerek yok.",
            "An even spell; no change needed for now.",
          ),
  };
}

/** The value rounded to the nearest 0.05, halves upward, from 0 to 1. */
export function clampSlider(value: number): number {
  return clamp(Math.round(value * 20) / 20, 0, 1);
}

/** New values of the sliders that a piece of advice moves. */
function moved(tactics: Tactics, steps: Partial<TacticSliders>): Partial<Tactics> {
  const change: Partial<Tactics> = {};
  for (const slider of Object.keys(steps) as (keyof TacticSliders)[]) {
    change[slider] = clampSlider(tactics[slider] + steps[slider]!);
  }
  return change;
}

type NumberedText = Readonly<Record<TranslatedLanguage, string>>;

/** Puts a number in the place of the # of each language's text. */
function numbered(texts: NumberedText, n: number): PerLanguageText {
  return (language) => texts[language].replace("#", String(n));
}

/** Tested in this order; nothing when a rule does not apply. */
const adviceRules: readonly ((situation: Situation) => AdviceItem | null)[] = [
  ({ tactics, minute, lastMinute, lead }) => {
    if (minute <= 70 || lead >= 0 || tactics.mentality >= 0.8) return null;
    const left = Math.max(1, Math.round(lastMinute - minute));
    return {
      text: translate(
        `Geride kaldık ve ${left} dakika var. Oyunu öne açmanın zamanı.`,
        `We're behind with ${left} minutes left. Time to open up.`,
        numbered(behindTexts, left),
      ),
      apply: {
        t: moved(tactics, { mentality: 0.3, tempo: 0.2 }),
        label: "mentality:+",
        button: translate("Hücuma geç", "Attack"),
      },
    };
  },
  ({ tactics, minute, lead }) => {
    if (minute <= 78 || lead !== 1 || tactics.line <= 0.25) return null;
    return {
      text: translate(
        "Tek farkla öndeyiz. Hattı geri çekip skoru koruyabiliriz.",
        "We're a goal up. We can drop the line and protect the lead.",
      ),
      apply: {
        t: moved(tactics, { line: -0.3, mentality: -0.25 }),
        label: "line:-",
        button: translate("Skoru koru", "Protect lead"),
      },
    };
  },
  ({ tactics, window }) => {
    const losses = window.ownThirdLosses;
    if (losses < 6 || tactics.directness >= 0.7) return null;
    return {
      text: translate(
        `Rakip önde basıyor; son 15 dakikada kendi bölgemizde ${losses} top kaybettik. Uzun toplarla presi aşalım.`,
        `They're pressing high; we lost the ball ${losses} times in our own third in the last 15 minutes. Let's go long over the press.`,
        numbered(pressedTexts, losses),
      ),
      apply: {
        t: moved(tactics, { directness: 0.3 }),
        label: "directness:+",
        button: translate("Direkt oyna", "Go direct"),
      },
    };
  },
  ({ tactics, window }) => {
    if (window.oppLine <= 40 || tactics.directness >= 0.75) return null;
    return {
      text: translate(
        "Rakip savunması çok önde, arkası boş. Savunmanın arkasına atılacak toplar işe yarar.",
        "Their defence is very high with space behind. Balls in behind will work.",
      ),
      apply: {
        t: moved(tactics, { directness: 0.25, tempo: 0.15 }),
        label: "directness:+",
        button: translate("Arkaya oyna", "Play in behind"),
      },
    };
  },
  ({ tactics, window }) => {
    const crosses = window.crossesAgainst;
    if (crosses < 7 || tactics.width >= 0.75) return null;
    return {
      text: translate(
        `Rakip kanatlardan çok orta yapıyor (${crosses} orta). Kanatları kapatalım.`,
        `They're crossing a lot from wide (${crosses} crosses). Let's close the flanks.`,
        numbered(crossesTexts, crosses),
      ),
      apply: {
        t: moved(tactics, { width: 0.25 }),
        label: "width:+",
        button: translate("Kanatları kapat", "Close flanks"),
      },
    };
  },
  ({ tactics, window }) => {
    if (window.possession <= 0.6 || window.shots > 2 || tactics.mentality >= 0.85) return null;
    const share = Math.round(window.possession * 100);
    return {
      text: translate(
        `Topa sahibiz (%${share}) ama pozisyon üretemiyoruz. Daha cesur olalım.`,
        `We have the ball (${share}%) but no chances. Let's be bolder.`,
        numbered(sterileTexts, share),
      ),
      apply: {
        t: moved(tactics, { mentality: 0.2, width: 0.15 }),
        label: "mentality:+",
        button: translate("Cesur ol", "Be bold"),
      },
    };
  },
  ({ tactics, window }) => {
    const shots = window.shotsAgainst;
    if (window.xgAgainst <= 0.9 || shots < 5 || tactics.line <= 0.3) return null;
    return {
      text: translate(
        `Çok pozisyon veriyoruz (${shots} şut). Hatları geri çekip sıkışık savunalım.`,
        `We're giving away too many chances (${shots} shots). Let's drop deeper and stay compact.`,
        numbered(exposedTexts, shots),
      ),
      apply: {
        t: moved(tactics, { line: -0.25, pressing: -0.15 }),
        label: "line:-",
        button: translate("Kapan", "Sit deep"),
      },
    };
  },
  ({ tactics, window }) => {
    if (window.stamina >= 0.8 || tactics.pressing <= 0.6) return null;
    return {
      text: translate(
        "Oyuncular yoruldu. Presi biraz azaltalım ya da taze oyuncu sokalım.",
        "The players are tiring. Ease the press or bring on fresh legs.",
      ),
      apply: {
        t: moved(tactics, { pressing: -0.25 }),
        label: "pressing:-",
        button: translate("Presi azalt", "Ease press"),
      },
    };
  },
];

const behindTexts: NumberedText = {
  pt: "Estamos perdendo e faltam # minutos. Hora de abrir o jogo.",
  es: "Vamos por detrás y quedan # minutos. Es hora de abrir el juego.",
  fr: "On est menés et il reste # minutes. Il est temps de se découvrir.",
  de: "Wir liegen zurück, noch # Minuten. Zeit, aufzumachen.",
  it: "Siamo sotto e mancano # minuti. È ora di aprirsi.",
  pl: "Przegrywamy, a do końca # min. Czas się otworzyć.",
  ja: "負けています。残り#分、前に出る時間です。",
  ko: "지고 있고 #분 남았습니다. 이제 공격적으로 나갈 때입니다.",
};

const pressedTexts: NumberedText = {
  pt: "Eles marcam alto; perdemos a bola # vezes no nosso terço nos últimos 15 minutos. Vamos de bola longa por cima da pressão.",
  es: "Presionan arriba; hemos perdido # balones en nuestro tercio en los últimos 15 minutos. Saltemos la presión en largo.",
  fr: "Ils pressent haut ; on a perdu # ballons dans notre tiers en 15 minutes. Jouons long par-dessus le pressing.",
  de: "Sie pressen hoch; in den letzten 15 Minuten haben wir im eigenen Drittel #-mal den Ball verloren. Spielen wir lang über das Pressing.",
  it: "Pressano alto; negli ultimi 15 minuti abbiamo perso # palloni nel nostro terzo. Saltiamo il pressing con i lanci.",
  pl: "Grają wysokim pressingiem; liczba naszych strat na własnej tercji w ostatnich 15 minutach: #. Grajmy długą piłką nad pressingiem.",
  ja: "相手は前から来ています。この15分で自陣のロストが#回。ロングボールでプレスを越えましょう。",
  ko: "상대가 높은 위치에서 압박합니다. 최근 15분 동안 우리 진영에서 공을 #번 잃었습니다. 긴 패스로 압박을 넘깁시다.",
};

const crossesTexts: NumberedText = {
  pt: "Eles cruzam muito pelos lados (# cruzamentos). Vamos fechar os corredores.",
  es: "Centran mucho desde las bandas (# centros). Cerremos los costados.",
  fr: "Ils centrent beaucoup depuis les ailes (# centres). Fermons les couloirs.",
  de: "Sie flanken viel von außen (# Flanken). Machen wir die Flügel zu.",
  it: "Crossano molto dalle fasce (# cross). Chiudiamo le corsie.",
  pl: "Dużo dośrodkowują z boków (dośrodkowania: #). Zamknijmy skrzydła.",
  ja: "サイドからのクロスが多いです（#本）。サイドを閉じましょう。",
  ko: "상대가 측면에서 크로스를 많이 올립니다(#회). 측면을 막읍시다.",
};

const sterileTexts: NumberedText = {
  pt: "Temos a bola (#%), mas não criamos chances. Vamos ser mais ousados.",
  es: "Tenemos el balón (#%), pero no creamos ocasiones. Seamos más valientes.",
  fr: "On a le ballon (# %), mais aucune occasion. Soyons plus audacieux.",
  de: "Wir haben den Ball (# %), aber keine Chancen. Seien wir mutiger.",
  it: "Abbiamo la palla (#%) ma non creiamo occasioni. Osiamo di più.",
  pl: "Mamy piłkę (#%), ale nie ma z tego sytuacji. Zagrajmy odważniej.",
  ja: "ボールは持てていますが（#%）、チャンスがありません。もっと大胆に行きましょう。",
  ko: "공은 우리가 갖고 있지만(#%) 기회가 없습니다. 더 과감하게 갑시다.",
};

const exposedTexts: NumberedText = {
  pt: "Estamos cedendo chances demais (# finalizações). Vamos recuar as linhas e defender compactos.",
  es: "Concedemos demasiadas ocasiones (# tiros). Retrasemos las líneas y juntémonos.",
  fr: "On concède trop d'occasions (# tirs). Reculons et restons compacts.",
  de: "Wir lassen zu viele Chancen zu (# Schüsse). Ziehen wir uns zurück und stehen kompakt.",
  it: "Concediamo troppe occasioni (# tiri). Abbassiamoci e restiamo compatti.",
  pl: "Dopuszczamy do zbyt wielu sytuacji (strzały: #). Cofnijmy się i brońmy zwarcie.",
  ja: "チャンスを与えすぎています（シュート#本）。ラインを下げてコンパクトに守りましょう。",
  ko: "기회를 너무 많이 내주고 있습니다(슈팅 #개). 라인을 내리고 촘촘하게 수비합시다.",
};
