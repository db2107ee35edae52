import "./home.css";
import { formatWeek, seasonLabel } from "../i18n/labels.ts";
import { translate } from "../i18n/translate.ts";
import { fitTextToWidth } from "../markup/fit_text.ts";
import { clubNameMarkup } from "../markup/markup.ts";
import { reloadPage } from "../platform/page.ts";
import { archiveRefusal } from "../storage/live_career.ts";
import { isStorageUnreadable } from "../storage/persistence.ts";
import { listSaveSlots } from "../storage/slots.ts";
import { countryOfClubId } from "../world_data/world_queries.ts";
import { getWorldIndex, loadWorldIndex } from "../world_data/world_store.ts";
import { type CareerSummary, careerPort } from "./career_port.ts";
import { composeMenuTicker } from "./led_titles.ts";
import {
  closeMainMenu,
  hasMenuScreen,
  holdBehindSheet,
  type MenuScreenName,
  mainMenuHandlers,
  queryMainMenu,
  refreshMainMenu,
  showMenuScreen,
  showToast,
} from "./menu.ts";
import { modsPort } from "./mods_state.ts";
import { accreditationCard, matchPass } from "./press_pass.ts";
import { chosenHomeClub } from "./quick_prefs.ts";
import { tickerStrap } from "./strap.ts";

/** Whether the screen asks before it begins a new career. */
let newCareerAskOpen = false;

export function renderMenuHome(): void {
  const home = queryMainMenu('[data-screen="home"]')!;
  const careers = hasMenuScreen("career");
  const summary = careers ? careerPort.summary() : null;
  const club = chosenHomeClub();
  home.querySelector(".mm-passw")!.innerHTML = careers ? accreditationCard(summary) : matchPass(club);
  // a crest from abroad takes its shape from those of its league
  if (club && countryOfClubId(club.id) && !getWorldIndex()) {
    void loadWorldIndex().then((index) => index && refreshMainMenu());
  }
  home.querySelector(".mm-console")!.innerHTML =
    (isStorageUnreadable() ? storageNotice() : "") + consoleKeys(summary).map(consoleKeyHtml).join("");
  home.querySelector(".mm-ask")?.remove();
  if (newCareerAskOpen && summary) home.insertAdjacentHTML("beforeend", newCareerSheet(summary));
  holdBehindSheet(home);
  home.querySelector<HTMLElement>("[data-ask]")?.focus();
  // one gold key on a screen
  home.querySelector(".pass .key")?.classList.toggle("gold", mainMenuHandlers.resume === null);

  fitTextToWidth(home.querySelectorAll<HTMLElement>(".pass strong"), 17, true);
  for (const key of home.querySelectorAll<HTMLElement>("[data-go]")) {
    key.onclick = () => go(key.dataset["go"]!);
  }
  const answers = home.querySelectorAll<HTMLButtonElement>("[data-ask]");
  for (const key of answers) {
    key.onclick = () => {
      for (const answer of answers) answer.disabled = true;
      void answerNewCareer(key.dataset["ask"] === "yes");
    };
  }
  composeMenuTicker(careerPort.headlines(3), tickerStrap(careers, hasMenuScreen("mods"), modsPort.packsOn()));
}

function go(place: string): void {
  if (place === "resume") {
    const { resume } = mainMenuHandlers;
    closeMainMenu();
    resume?.();
  } else if (place === "restart") reloadPage();
  else if (place === "new") {
    newCareerAskOpen = true;
    renderMenuHome();
  } else showMenuScreen(place);
}

async function answerNewCareer(wanted: boolean): Promise<void> {
  const begins = wanted && (await careerPort.startNewKeepingOld());
  newCareerAskOpen = false;
  if (begins) {
    showMenuScreen("career");
    return;
  }
  if (wanted) showToast(archiveRefusal());
  renderMenuHome();
}

/** What could not be read is not lost, but nothing may be written over it. */
function storageNotice(): string {
  const text = translate(
    "Kayıtlı kariyerlerin okunamadı. Hiçbiri silinmedi; oyunu yeniden açınca geri gelebilirler.",
    "Your saved careers couldn't be read. None was deleted; they may be back when the game restarts.",
  );
  return `<p class="trouble">${text} <button type="button" class="key small" data-go="restart">${translate("Yeniden aç", "Restart")}</button></p>`;
}

interface ConsoleKey {
  go: MenuScreenName | "resume" | "new";
  title: string;
  line: string;
  state?: "gold" | "on" | "";
}

/** Each only when there is something behind it. */
function consoleKeys(summary: CareerSummary | null): ConsoleKey[] {
  const keys: ConsoleKey[] = [];
  const slots = listSaveSlots().length;
  const resumable = mainMenuHandlers.resume !== null;
  if (resumable) {
    keys.push({
      go: "resume",
      title: translate("Maça dön", "Back to match"),
      line: translate("yarım kalan maç", "match in progress"),
      state: "gold",
    });
  }
  if (summary) {
    keys.push({
      go: "new",
      title: translate("Yeni kariyer", "New career"),
      line: translate("başka bir kulüp", "another club"),
    });
  }
  if (slots > 0) {
    keys.push({ go: "saves", title: translate("Kariyerler", "Careers"), line: savedCareersText(slots) });
  }
  keys.push({
    go: "quick",
    title: translate("Hızlı maç", "Quick match"),
    line: translate("iki kulüp, tek maç", "two clubs, one match"),
    state: resumable || hasMenuScreen("career") ? "" : "gold",
  });
  if (hasMenuScreen("mods")) {
    const packs = modsPort.packsOn();
    const line = packs > 0 ? packsText(packs) : translate("veri paketleri · armalar", "data packs · crests");
    keys.push({ go: "mods", title: translate("Modlar", "Mods"), line, state: packs > 0 ? "on" : "" });
  }
  keys.push(
    {
      go: "settings",
      title: translate("Ayarlar", "Settings"),
      line: translate("yedek · görüntü · dil", "backup · display · language"),
    },
    { go: "credits", title: translate("Künye", "Credits"), line: translate("kaynaklar", "sources") },
  );
  return keys;
}

const consoleKeyHtml = ({ go, title, line, state }: ConsoleKey): string =>
  `<button type="button" class="key lines ${state ?? ""}" data-go="${go}"><b>${title}</b><small>${line}</small></button>`;

function savedCareersText(n: number): string {
  return translate(`${n} kayıtlı kariyer`, `${n} saved ${n === 1 ? "career" : "careers"}`, (language) => {
    switch (language) {
      case "pt":
        return n === 1 ? "1 carreira salva" : `${n} carreiras salvas`;
      case "es":
        return n === 1 ? "1 carrera guardada" : `${n} carreras guardadas`;
      case "fr":
        return n === 1 ? "1 carrière enregistrée" : `${n} carrières enregistrées`;
      case "de":
        return n === 1 ? "1 gespeicherte Karriere" : `${n} gespeicherte Karrieren`;
      case "it":
        return n === 1 ? "1 carriera salvata" : `${n} carriere salvate`;
      case "pl":
        return `zapisane kariery: ${n}`;
      case "ja":
        return `保存したキャリア ${n}件`;
      case "ko":
        return `저장된 커리어 ${n}개`;
    }
  });
}

function packsText(n: number): string {
  return translate(`${n} paket kurulu`, `${n} ${n === 1 ? "pack" : "packs"} installed`, (language) => {
    switch (language) {
      case "pt":
        return n === 1 ? "1 pacote instalado" : `${n} pacotes instalados`;
      case "es":
        return n === 1 ? "1 paquete instalado" : `${n} paquetes instalados`;
      case "fr":
        return n === 1 ? "1 pack installé" : `${n} packs installés`;
      case "de":
        return n === 1 ? "1 Paket installiert" : `${n} Pakete installiert`;
      case "it":
        return n === 1 ? "1 pacchetto installato" : `${n} pacchetti installati`;
      case "pl":
        return `zainstalowane pakiety: ${n}`;
      case "ja":
        return `パック${n}個を導入済み`;
      case "ko":
        return `팩 ${n}개 설치됨`;
    }
  });
}

function newCareerSheet({ club, clubName, season, round }: CareerSummary): string {
  const name = `<b>${clubNameMarkup(club, clubName)}</b>`;
  const year = seasonLabel(season);
  const week = formatWeek(round);
  const text = translate(
    `Şimdiki kariyerin silinmez: ${name}, ${year} · ${round}. hafta <b>Kariyerler</b>'e kaldırılır; oradan istediğin an devam edersin.`,
    `Your current career is not deleted: ${name}, ${year} · week ${round} is kept under <b>Careers</b>, ready to pick up whenever you like.`,
    (language) => {
      switch (language) {
        case "pt":
          return `Sua carreira atual não é apagada: ${name}, ${year} · ${week} fica guardada em <b>Carreiras</b>, pronta para continuar quando você quiser.`;
        case "es":
          return `Tu carrera actual no se borra: ${name}, ${year} · ${week} se guarda en <b>Carreras</b>, lista para seguir cuando quieras.`;
        case "fr":
          return `Ta carrière actuelle n'est pas supprimée : ${name}, ${year} · ${week} est conservée dans <b>Carrières</b>, prête à être reprise quand tu veux.`;
        case "de":
          return `Deine jetzige Karriere wird nicht gelöscht: ${name}, ${year} · ${week} liegt unter <b>Karrieren</b> bereit, wann immer du weiterspielen willst.`;
        case "it":
          return `La tua carriera attuale non viene cancellata: ${name}, ${year} · ${week} resta in <b>Carriere</b>, pronta da riprendere quando vuoi.`;
        case "pl":
          return `Twoja obecna kariera nie zostanie usunięta: ${name}, ${year} · ${week} czeka w sekcji <b>Kariery</b>, wrócisz do niej, kiedy zechcesz.`;
        case "ja":
          return `今のキャリアは消えません。${name}（${year}・${week}）は<b>キャリア</b>に保存され、いつでも再開できます。`;
        case "ko":
          return `지금 커리어는 삭제되지 않습니다. ${name}(${year} · ${week})은 <b>커리어</b>에 보관되며 언제든 이어서 할 수 있습니다.`;
      }
    },
  );
  return `<div class="mm-ask sheet"><div role="dialog" aria-modal="true">
    <h2 class="heading">${translate("Yeni kariyer", "New career")}</h2>
    <p>${text}</p>
    <div class="answers">
      <button type="button" class="key" data-ask="no">${translate("Vazgeç", "Cancel")}</button>
      <button type="button" class="key gold" data-ask="yes">${translate("Yeni kariyere başla", "Start a new career")}</button>
    </div>
  </div></div>`;
}
