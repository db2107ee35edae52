import "./analysis.css";
import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { translate } from "../../i18n/translate.ts";
import { sideNameMarkup } from "../../markup/markup.ts";
import { teamDisplayColour } from "../panels/display_colour.ts";
import { drawHeatMap, drawMatchFlow, drawPassNetwork, drawShotMap } from "./analysis_maps.ts";
import { playerRatingsTable } from "./player_ratings.ts";

type ReportTab = "sut" | "pas" | "isi" | "oyuncu" | "akis";

/** What the user looks at; kept from match to match. */
const reportState: { reportTab: ReportTab; reportTeam: TeamNumber } = {
  reportTab: "oyuncu",
  reportTeam: 0,
};

const reportTabs = (): [ReportTab, string][] => [
  ["sut", translate("Şut haritası", "Shot map")],
  ["pas", translate("Pas ağı", "Pass network")],
  ["isi", translate("Isı haritası", "Heat map")],
  ["oyuncu", translate("Oyuncular", "Players")],
  ["akis", translate("Maçın akışı", "Match flow")],
];

/** The match up to a moment of the playback; infinity shows all of it. */
export function renderMatchReport(container: HTMLElement, engine: MatchState, time: number): void {
  const { reportTab, reportTeam } = reportState;
  const tabs = reportTabs().map(
    ([key, name]) =>
      `<button type="button" class="tab${key === reportTab ? " on" : ""}" data-tab="${key}">${name}</button>`,
  );
  container.innerHTML =
    `<div class="report"><nav class="tabs">${tabs.join("")}</nav>` +
    `<div class="report-body scroll">${reportMarkup(engine, time)}</div></div>`;

  const canvas = container.querySelector("canvas");
  if (canvas) {
    if (reportTab === "sut") drawShotMap(canvas, engine, time);
    else if (reportTab === "pas") drawPassNetwork(canvas, engine, reportTeam, time);
    else if (reportTab === "isi") drawHeatMap(canvas, engine, reportTeam, time);
    else drawMatchFlow(canvas, engine, time);
  }
  for (const key of container.querySelectorAll<HTMLElement>("[data-tab], [data-team]")) {
    key.onclick = () => {
      const { tab, team } = key.dataset;
      if (tab) reportState.reportTab = tab as ReportTab;
      if (team) reportState.reportTeam = team === "1" ? 1 : 0;
      renderMatchReport(container, engine, time);
      const again = tab ? `[data-tab="${tab}"]` : `[data-team="${team}"]`;
      container.querySelector<HTMLElement>(again)?.focus();
    };
  }
}

function reportMarkup(engine: MatchState, time: number): string {
  switch (reportState.reportTab) {
    case "sut":
      return mapMarkup(shotLegend(engine), shotNote());
    case "pas":
      return mapMarkup(
        teamToggle(engine),
        translate(
          "Daire: oyuncunun takımı topa sahipken ortalama yeri, boyu pasları. Çizgi: aralarındaki pas. Hücum sağa.",
          "Circle: a player's average place in possession, sized by his passes. Line: passes between two. Attack to the right.",
        ),
      );
    case "isi":
      return mapMarkup(
        teamToggle(engine),
        translate(
          "Takımın en çok bulunduğu yerler; kaleci hariç. Hücum sağa.",
          "Where the side spent most of its time, goalkeeper excluded. Attack to the right.",
        ),
      );
    case "oyuncu":
      return playerRatingsTable(engine, time);
    case "akis":
      return `<canvas></canvas><p class="small soft">${flowNote()}</p>`;
  }
}

const mapMarkup = (beside: string, note: string): string =>
  `<div class="map"><canvas></canvas><div class="beside">${beside}</div></div><p class="small soft">${note}</p>`;

const mark = (colour: string): string => `<i class="mark" style="--fill:${colour}"></i>`;

const teamName = ({ teams }: MatchState, team: TeamNumber): string => sideNameMarkup(teams[team]);

function teamToggle(engine: MatchState): string {
  const key = (team: TeamNumber) =>
    `<button type="button" class="chip${team === reportState.reportTeam ? " on" : ""}" data-team="${team}">` +
    `${mark(teamDisplayColour(engine, team))}<span class="cut">${teamName(engine, team)}</span></button>`;
  return key(0) + key(1);
}

function shotLegend(engine: MatchState): string {
  const entry = (colour: string, text: string) => `<p class="small">${mark(colour)} ${text}</p>`;
  return (
    entry("var(--goal)", translate("gol", "goal")) +
    entry(teamDisplayColour(engine, 0), teamName(engine, 0)) +
    entry(teamDisplayColour(engine, 1), teamName(engine, 1))
  );
}

const shotNote = (): string =>
  translate(
    "Dairenin boyu gol beklentisi. Ev sahibi sağdaki, deplasman soldaki kaleye atar.",
    "A circle's size is its expected goals. The home side shoots at the right-hand goal, the away side at the left-hand one.",
    (language) =>
      ({
        pt: "O tamanho do círculo é o gol esperado. O mandante ataca o gol da direita, o visitante o da esquerda.",
        es: "El tamaño del círculo son los goles esperados. El local ataca la portería derecha, el visitante la izquierda.",
        fr: "La taille du cercle donne les buts attendus. Le club à domicile attaque à droite, l'autre à gauche.",
        de: "Die Größe des Kreises zeigt die erwarteten Tore. Heim schießt aufs rechte Tor, Gast aufs linke.",
        it: "La grandezza del cerchio indica i gol attesi. I padroni di casa attaccano a destra, gli ospiti a sinistra.",
        pl: "Wielkość koła to oczekiwane gole. Gospodarze atakują prawą bramkę, goście lewą.",
        ja: "円の大きさはゴール期待値。ホームは右のゴール、アウェーは左のゴールを攻める。",
        ko: "원의 크기는 기대 득점. 홈은 오른쪽, 원정은 왼쪽 골문을 공격합니다.",
      })[language],
  );

const flowNote = (): string =>
  translate(
    "Baskı grafiği: yukarı ev sahibi, aşağı deplasman. Şut, korner ve son bölgeye paslardan çıkar; toplar gollerdir.",
    "Pressure, up for the home side and down for the away side, from shots, corners and passes into the final third. The balls are goals.",
    (language) =>
      ({
        pt: "Pressão: para cima o mandante, para baixo o visitante. Vem de chutes, escanteios e passes no terço final; as bolas são gols.",
        es: "Presión: arriba el local, abajo el visitante. Sale de tiros, córners y pases al último tercio; los balones son goles.",
        fr: "Pression\u00a0: en haut le club à domicile, en bas l'autre. Tirs, corners et passes dans le dernier tiers\u00a0; les ballons sont les buts.",
        de: "Druck: oben Heim, unten Gast. Aus Schüssen, Ecken und Pässen ins letzte Drittel; die Bälle sind Tore.",
        it: "Pressione: in alto i padroni di casa, in basso gli ospiti. Da tiri, corner e passaggi nell'ultimo terzo; i palloni sono i gol.",
        pl: "Napór: w górę gospodarze, w dół goście. Ze strzałów, rożnych i podań w ostatnią tercję; piłki to gole.",
        ja: "圧力の推移。上がホーム、下がアウェー。シュート、CK、敵陣深くへのパスから算出。ボールはゴール。",
        ko: "압박 그래프: 위는 홈, 아래는 원정. 슈팅, 코너킥, 공격 진영 패스로 계산하며 공은 골입니다.",
      })[language],
  );
