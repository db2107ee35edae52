import { formatCountWithNoun, formatNumber } from "../i18n/numbers.ts";
import { translate } from "../i18n/translate.ts";

// Texts of the team sheet that carry a number, and so have their own wording in every language.

export const subsLeftText = (n: number): string =>
  translate(
    `değişiklik ${n}/5`,
    `subs ${n}/5`,
    (language) =>
      ({
        pt: `trocas ${n}/5`,
        es: `cambios ${n}/5`,
        fr: `remplacements ${n}/5`,
        de: `Wechsel ${n}/5`,
        it: `cambi ${n}/5`,
        pl: `zmiany ${n}/5`,
        ja: `交代 ${n}/5`,
        ko: `교체 ${n}/5`,
      })[language],
  );

export const countText = (n: number): string =>
  translate(`${formatNumber(n)} oyuncu`, formatCountWithNoun(n, "player"), (language) => {
    const count = formatNumber(n);
    return {
      pt: `${count} ${n === 1 ? "jogador" : "jogadores"}`,
      es: `${count} ${n === 1 ? "jugador" : "jugadores"}`,
      fr: `${count} ${n < 2 ? "joueur" : "joueurs"}`,
      de: `${count} Spieler`,
      it: `${count} ${n === 1 ? "giocatore" : "giocatori"}`,
      pl: `${count} ${n === 1 ? "zawodnik" : "zawodników"}`,
      ja: `${count}人`,
      ko: `${count}명`,
    }[language];
  });

export const gamesText = (n: number): string =>
  translate(
    `${n} maç`,
    `${n} g`,
    (language) =>
      ({
        pt: `${n} j`,
        es: `${n} p`,
        fr: `${n} m`,
        de: `${n} Sp.`,
        it: `${n} p`,
        pl: `${n} m.`,
        ja: `${n}試合`,
        ko: `${n}경기`,
      })[language],
  );

export const injuredText = (n: number): string =>
  translate(
    `sakat, ${n} maç`,
    `injured, ${formatCountWithNoun(n, "game")}`,
    (language) =>
      ({
        pt: `lesionado, ${n} ${n === 1 ? "jogo" : "jogos"}`,
        es: `lesionado, ${n} ${n === 1 ? "partido" : "partidos"}`,
        fr: `blessé, ${n} ${n === 1 ? "match" : "matchs"}`,
        de: `verletzt, ${n} ${n === 1 ? "Spiel" : "Spiele"}`,
        it: `infortunato, ${n} ${n === 1 ? "partita" : "partite"}`,
        pl: `kontuzja, mecze: ${n}`,
        ja: `負傷、${n}試合`,
        ko: `부상, ${n}경기`,
      })[language],
  );

export const bannedText = (n: number): string =>
  translate(
    `cezalı, ${n} maç`,
    `banned, ${formatCountWithNoun(n, "game")}`,
    (language) =>
      ({
        pt: `suspenso, ${n} ${n === 1 ? "jogo" : "jogos"}`,
        es: `sancionado, ${n} ${n === 1 ? "partido" : "partidos"}`,
        fr: `suspendu, ${n} ${n === 1 ? "match" : "matchs"}`,
        de: `gesperrt, ${n} ${n === 1 ? "Spiel" : "Spiele"}`,
        it: `squalificato, ${n} ${n === 1 ? "partita" : "partite"}`,
        pl: `zawieszenie, mecze: ${n}`,
        ja: `出場停止、${n}試合`,
        ko: `출장 정지, ${n}경기`,
      })[language],
  );
