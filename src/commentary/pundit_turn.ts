import { otherTeam } from "../engine/pitch.ts";
import { lowerCase } from "../i18n/labels.ts";
import { currentLanguage } from "../i18n/language.ts";
import { translateSame } from "../i18n/translate.ts";
import {
  type Composer,
  chance,
  commentaryPlayerName,
  minuteAt,
  predictionHolds,
  say,
  scheduleLine,
  shotsBetween,
  sideValues,
} from "./composer_state.ts";
import { type PunditTopic, punditTopics } from "./pundit_topics.ts";

/** Gives the pundit the word: a prediction, or something worth talking about. False when he has nothing to say. */
export function punditTurn(c: Composer, t: number): boolean {
  if (c.prediction && t - c.prediction.t > predictionHolds) c.prediction = null;
  return predict(c, t) || discuss(c, t);
}

function predict(c: Composer, t: number): boolean {
  const shots = shotsBetween(c, t - 360, t + 0.01);
  const team = shots[0] >= shots[1] ? 0 : 1;
  const pressing = shots[team] >= 3 && shots[otherTeam(team)] <= 1;
  if (c.prediction || !pressing || minuteAt(c, t) >= 86 || !chance(c, 0.55)) return false;
  const text = c.picker.pick("y-guess", c.banks.B.PREDICT, sideValues(c, team));
  if (text === "") return false;
  say(c, t, "info", text, team, "y");
  c.prediction = { team, t };
  c.lastPunditTurnAt = t;
  return true;
}

function discuss(c: Composer, t: number): boolean {
  const found = chooseTopic(c, t);
  if (!found) return false;
  const { topic, line } = found;
  const { picker } = c;
  const { A, B } = c.banks;
  c.topicLastUsed.set(topic.topic, t);
  c.topicLastUsed.set(topic.key, t);
  c.lastPunditTurnAt = t;

  const question = chance(c, 0.45) ? askPundit(c, topic) : "";
  say(c, t, "flow", question);
  const answer = withPunditOpener(c, picker.maybe(0.3, "y-open", A.OPEN), line);
  if (question) scheduleLine(c, { t: t + 3, text: answer, kind: "info", voice: "y" });
  else say(c, t, "info", answer, undefined, "y");
  const reaction = picker.maybe(0.22, "react", B.REACT);
  scheduleLine(c, { t: t + 11, text: reaction, kind: "flow", voice: "s", isReply: true });
  return true;
}

/** Asked on the subject or at large, but never twice the same. */
function askPundit({ picker, random, banks: { B } }: Composer, { topic, v }: PunditTopic): string {
  const onTopic = random() < 0.5 ? picker.pickNew(`ask-${topic}`, B.ASK_ON[topic], v) : "";
  return onTopic || picker.pickNew("ask", B.ASK);
}

/** One of the three subjects that have rested longest, or the next one that has a line. */
function chooseTopic(c: Composer, t: number): { topic: PunditTopic; line: string } | undefined {
  const lastUsed = (key: string) => c.topicLastUsed.get(key) ?? -1e9;
  const staleness = ({ topic, key }: PunditTopic) => Math.min(lastUsed(topic), lastUsed(key) + 300);
  const topics = punditTopics(c, t).sort((a, b) => staleness(a) - staleness(b));
  const first = topics[Math.floor(c.random() * Math.min(3, topics.length))]!;
  for (const topic of [first, ...topics.slice(1)]) {
    const line = c.picker.pick(topic.key, topic.bank, topic.v);
    if (line) return { topic, line };
  }
  return undefined;
}

/** Puts opening words before a line, which then goes on in lower case unless it begins with a name or a figure. */
export function withPunditOpener(c: Composer, opener: string, line: string): string {
  if (opener === "") return line;
  const written = writtenOpener(c, opener);
  const blank = /[、：]$/.test(written) ? "" : " ";
  return written + blank + (keepsCapital(c, line) ? line : lowerCase(line.charAt(0)) + line.slice(1));
}

function keepsCapital(c: Composer, line: string): boolean {
  const language = currentLanguage();
  if (language === "de" || /^[\d%]/.test(line) || (language === "en" && /^I\b/.test(line))) return true;
  return c.engine.teams.some(
    ({ name, players }) =>
      line.startsWith(name) ||
      players.some(
        ({ id, name: full }) => line.startsWith(full) || line.startsWith(commentaryPlayerName(c, id)),
      ),
  );
}

/** The opener with the comma or colon that the tidying of a line takes off its end. */
function writtenOpener(c: Composer, opener: string): string {
  const bare = (text: string) => text.replace(/[,:、：]$/, "");
  const templates = c.banks.A.OPEN.map((text) => (currentLanguage() === "tr" ? text : translateSame(text)));
  return templates.find((text) => bare(text) === bare(opener)) ?? opener;
}
