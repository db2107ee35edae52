/*
 * Turns the growth gathered since the last report into a letter from the assistant. It picks up to
 * three players who improved most and up to two who declined most, names the current training
 * focus and puts the letter into the inbox. The counters are emptied at every call, whether or not
 * a letter is sent. The caller has to keep the interval, which is not checked here.
 */
import { dualWith } from "../../i18n/dual_builders.ts";
import { dualText, makeDualTextObject } from "../../i18n/markers.ts";
import type { Week } from "../../model/ids.ts";
import { nameAmong } from "../../model/match_team.ts";
import type { CareerPlayer } from "../../world_data/people/records.ts";
import { ageIn } from "../../world_data/people/values.ts";
import type { Career } from "../career.ts";
import { pushInbox } from "../inbox.ts";
import { findOwnPlayer, getOwnSquad } from "../whereabouts.ts";

/** Weeks between two reports. */
export const weeksOfTrainingReport = 6;

/**
 * Holds in both directions: a change of 0.04 is left out, one of -0.05 is told.
 */
const smallestNews = 0.05;

const focusWords = makeDualTextObject(
  { dengeli: "dengeli", hucum: "hücum", savunma: "savunma", fizik: "fizik", dinlenme: "dinlenme" },
  {
    dengeli: "balanced||training",
    hucum: "attacking",
    savunma: "defending",
    fizik: "fitness",
    dinlenme: "rest",
  },
);

/** The assistant tells who has grown and who grows old, and begins to count anew. */
export function sendTrainingReport(career: Career, round: Week): void {
  // Object keys are strings, hence Number(id). Whoever is no longer in the squad drops out here.
  const changes = Object.entries(career.growth).flatMap(([id, change]) => {
    const player = findOwnPlayer(career, Number(id));
    return player && Math.abs(change) >= smallestNews ? [{ player, change }] : [];
  });
  // Emptied before the early return below, so changes too small to tell are not carried into the
  // next report.
  career.growth = {};
  const playsForUs = ({ id }: CareerPlayer): boolean => {
    const { inj, apps = 0 } = career.status[id] ?? {};
    return !inj && apps > 0;
  };
  // From the greatest gain to the greatest loss, on which both slices rely. Losses of -0.1, -0.3
  // and -0.6 leave the last two, and the reversal puts -0.6 first.
  changes.sort((a, b) => b.change - a.change);
  const improved = changes.filter(({ change }) => change > 0).slice(0, 3);
  // who is injured, or never plays, has no minutes to be managed
  const declining = changes
    .filter(({ player, change }) => change < 0 && playsForUs(player))
    .slice(-2)
    .reverse();
  if (!improved.length && !declining.length) return;

  const squad = getOwnSquad(career);
  const body = [
    dualWith("Antrenman programımız: {focus}.", "Our training focus: {focus}.", {
      focus: focusWords[career.training],
    }),
  ];
  if (improved.length) {
    // nameAmong gets the whole squad, not just the players in the letter.
    const names = improved.map(({ player }) => ({
      name: nameAmong(player, squad),
      age: ageIn(career.season, player),
    }));
    body.push(
      dualWith(
        "{n:Gelişen|Gelişenler}: {names}. Oynadıkça daha da {n:açılır|açılırlar}.",
        "Improving: {names}. {n:He|They} will grow further with games.",
        {
          n: names.length,
          names: names.map((values) => dualWith("{name} ({age} yaş)", "{name} ({age})", values)).join(", "),
        },
      ),
    );
  }
  if (declining.length) {
    body.push(
      dualWith(
        "Fiziği {n:düşen|düşenler}: {names}. Yaş ilerliyor; dakikalarını iyi ayarlayalım.",
        "Declining physically: {names}. Age is catching up; let's manage {n:his|their} minutes.",
        { n: declining.length, names: declining.map(({ player }) => nameAmong(player, squad)).join(", ") },
      ),
    );
  }
  const title = dualText("Antrenman raporu", "Training report");
  // Compared with the latest letter of this title alone; a new focus, name or age makes the text
  // different and lets it through.
  const last = career.inbox.filter((letter) => letter.title === title).at(-1);
  // nobody needs to read the same once more
  if (last?.body.join() !== body.join()) pushInbox(career, round, "yardimci", title, body);
}
