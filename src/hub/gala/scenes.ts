/*
 * Turns a season's awards into the markup of the gala's scenes, one function for each. All scenes
 * share one signature, so the gala page can pick them by index from the exported list and pass the
 * awards and the manager's club. That club is used to highlight its own players and to set off
 * confetti. Small helpers build the nominee cards, the envelopes and the line of figures that the
 * scenes have in common.
 */
import type { AwardEntry, SeasonAwards } from "../../club/records.ts";
import { formatOrdinal } from "../../i18n/numbers.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { confettiMarkup } from "../../markup/confetti.ts";
import { clubNameMarkup, escapeHtml, kitColourVariables, playerNameMarkup } from "../../markup/markup.ts";
import { findClub } from "../../model/club_registry.ts";
import type { ClubId } from "../../model/ids.ts";
import type { PositionGroup } from "../../model/positions.ts";
import { surnameOf } from "../../world_data/people/newcomers.ts";
import { knownClubCrest } from "../frame/crests.ts";
import { ageText } from "../frame/people.ts";

/**
 * The second argument is the manager's club. A scene only returns markup and keeps no state.
 */
type Scene = (awards: SeasonAwards, ours: ClubId) => string;

/** Attack on top; the number is when the first of a line appears. */
const lines: readonly [PositionGroup, number][] = [
  ["FW", 7],
  ["MF", 4],
  ["DF", 0],
  ["GK", 10],
];

const teamOfTheYear: Scene = ({ xi }, ours) => {
  // The order of lines sets the rows from top to bottom, while its numbers set the order of
  // appearance, which starts with the defence.
  const rows = lines.map(([line, first]) => {
    const plates = xi
      .filter(({ pos }) => pos === line)
      .map((entry, i) => {
        const look = entry.club === ours ? ' class="me"' : "";
        // The delay index is the line's start plus the place in it: the second midfielder gets 4 +
        // 1 = 5. The indexes stay distinct with up to four defenders, three midfielders and three
        // forwards.
        return `<p${look} style="--i:${first + i};${clubColours(entry.club)}">${knownClubCrest("crest", entry.club)}<b>${playerNameMarkup(entry, surnameOf(entry.name))}</b><small>${clubNameMarkup(entry.club)}</small></p>`;
      });
    return `<div>${plates.join("")}</div>`;
  });
  return `<h2>${translate("Yılın 11'i", "Team of the Year")}</h2><div class="eleven">${rows.join("")}</div>`;
};

/**
 * Only the first of the young players is shown; with an empty list the heading stands over an
 * empty frame.
 */
const youngPlayer: Scene = ({ young: [talent] }) =>
  `<h2>${translate("Yılın genç oyuncusu", "Young Player of the Year")}</h2><div class="single">${talent ? envelope(nomineeCard(talent)) : ""}</div>`;

const playerOfTheYear: Scene = ({ player }, ours) => {
  // Places are laid out as second, first, third, so the winner stands in the middle. A missing
  // place yields nothing: two nominees give place-2 and place-1.
  const places = [1, 0, 2].flatMap((i) => {
    const entry = player[i];
    if (!entry) return [];
    const points = `<b class="points">${translateWith("{n} puan", "{n} {n:point|points}", { n: entry.pts })}</b>`;
    // The winner's points go on the envelope, which also turns it golden; the others have theirs
    // on the card.
    const card = i === 0 ? envelope(nomineeCard(entry), points) : nomineeCard(entry, points);
    return `<div class="place-${i + 1}">${card}<p class="step">${formatOrdinal(i + 1)}</p></div>`;
  });
  return `<h2>${translate("Yılın oyuncusu", "Player of the Year")}</h2><div class="podium">${places.join("")}</div>${player[0]?.club === ours ? confettiMarkup(24) : ""}`;
};

const votes: Scene = ({ player, ballot = [] }, ours) => {
  // The floor of 1 keeps the division below from being 0 / 0 when nobody has points. With 100 as
  // the most, 50 points fill 50% of the meter.
  const most = Math.max(1, ...player.map(({ pts }) => pts));
  const rows = player.map(({ key, name, nat, club, pts }, i) => {
    // The place on the manager's ballot, counted from 1. A player who isn't on it gives -1 + 1 =
    // 0, which counts as no vote.
    const vote = ballot.indexOf(key) + 1;
    // Both forms finish the opening tag that the row leaves unclosed: one adds a title and the
    // number, the other just ends the tag.
    const mark = vote ? ` title="${translate("Senin oyun", "Your vote")}">${vote}` : ">";
    const look = `${i === 0 ? " first" : ""}${club === ours ? " me" : ""}`;
    return `<div class="row${look}" style="${clubColours(club)}"><b class="place-no">${i + 1}</b><span class="club">${knownClubCrest("crest", club)}<span>${playerNameMarkup({ name, ...(nat && { nat }) })}</span><small>${clubNameMarkup(club)}</small></span><span class="ink hand"${mark}</span><i class="meter" style="--value:${Math.round((100 * pts) / most)}%"></i><b class="num">${pts}</b></div>`;
  });
  const title = translate("Jürinin oyları", "The jury's votes");
  const rule = translate(
    "her jüri üyesi ilk beşini yazar: 6, 4, 3, 2, 1 puan",
    "each juror lists a top five: 6, 4, 3, 2, 1 points",
  );
  return `<h2>${title} <small>${rule}</small></h2><div class="votes card paper scroll" tabindex="0" aria-label="${title}">${rows.join("")}</div>`;
};

/** In their order; the last one stays. */
export const galaScenes: readonly Scene[] = [teamOfTheYear, youngPlayer, playerOfTheYear, votes];

const positionWords = makeTranslatedObject<PositionGroup>(
  { GK: "kaleci", DF: "defans", MF: "orta saha", FW: "forvet" },
  { GK: "goalkeeper", DF: "defender", MF: "midfielder", FW: "forward" },
);

/**
 * A club that the registry doesn't know, or one without colours, gives an empty string, so the
 * style attribute stays valid.
 */
const clubColours = (club: ClubId): string => {
  const colors = findClub(club)?.colors;
  return colors ? kitColourVariables(colors) : "";
};

/** The card has risen out of it; golden for the winner of the night. */
const envelope = (card: string, points = ""): string =>
  `<div class="envelope${points && " winner"}">${card}${points}</div>`;

function nomineeCard(entry: AwardEntry, points = ""): string {
  const { name, nat, club, age, pos } = entry;
  const line = playerLine(entry);
  const about = ageText(age);
  // The line of figures is escaped here because playerLine returns plain text. If it is empty, its
  // element is left out.
  return `<article class="nominee card paper" style="${clubColours(club)}">${knownClubCrest("crest", club)}<b>${playerNameMarkup({ name, ...(nat && { nat }) })}</b><small class="small soft">${clubNameMarkup(club)} · ${about} · ${positionWords[pos]}</small>${line && `<em>${escapeHtml(line)}</em>`}${points}</article>`;
}

/** "38 apps · 14 goals · 19 assists"; what is not known is left out, and that a keeper hasn't scored. */
export function listAwardFigures({ pos, apps, goals, assists = 0 }: AwardEntry): string[] {
  // A keeper's 0 goals are hidden while a forward's are shown, and unknown goals are hidden for
  // both. Assists of 0 are left out for everyone.
  const isCounted = goals !== undefined && (goals > 0 || pos !== "GK");
  return [
    ...(apps === undefined ? [] : [translateWith("{n} maç", "{n} {n:app|apps}", { n: apps })]),
    ...(isCounted ? [translateWith("{n} gol", "{n} {n:goal|goals}", { n: goals })] : []),
    ...(assists > 0 ? [translateWith("{n} asist", "{n} {n:assist|assists}", { n: assists })] : []),
  ];
}

/**
 * Honours follow the figures as they are: 30 apps, 0 goals and one honour give "30 apps · 0 goals
 * · champions".
 */
const playerLine = (entry: AwardEntry): string =>
  [...listAwardFigures(entry), ...(entry.honours ?? [])].join(" · ");
