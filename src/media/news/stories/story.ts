/*
 * Turns a news item into the title and paragraphs a reader sees. The item's kind picks a teller,
 * which returns a draft of text keys and values; the draft's sentences are then worded by number,
 * joined into paragraphs and resolved into the current language last. Press items have no draft,
 * and their stored lines are only resolved.
 */
import type { Career } from "../../../career/career.ts";
import { getCareerCountry } from "../../../career/pyramid/league_format.ts";
import { resolveDualText } from "../../../i18n/markers.ts";
import { translate } from "../../../i18n/translate.ts";
import type { ClubId } from "../../../model/ids.ts";
import { paragraph } from "../../../profiles/career_book/chapter.ts";
import { squadCountry } from "../../../world_data/world_queries.ts";
import type { NewsItem, NewsKind } from "../../records.ts";
import { leagueStories, type Teller } from "./league_stories.ts";
import { peopleStories } from "./people_stories.ts";
import { type Draft, sentenceNumber, tell } from "./texts.ts";
import { worldStories } from "./world_stories.ts";

type WrittenKind = Exclude<NewsKind, "press">;

/**
 * The Record type makes a written kind without a teller a compile error. On a shared key the later
 * spread would win.
 */
const stories: Readonly<Record<WrittenKind, Teller>> = {
  ...leagueStories,
  ...peopleStories,
  ...worldStories,
};

type Reader = Pick<Career, "club" | "manager" | "world">;

export interface NewsStory {
  title: string;
  /** a paragraph each */
  body: string[];
}

/** An item as the paper prints it, in the language of the moment. */
export function writeNewsStory(career: Reader, item: NewsItem): NewsStory {
  const draft = draftOf(career, item);
  if (!draft) {
    const [title = translate("Basın toplantısı", "Press conference"), ...lines] = item.t ?? [];
    return { title: resolveDualText(title), body: lines.map((line) => resolveDualText(line)) };
  }
  const { title, body, values } = draft;
  // The headline uses this number as it is, while each body sentence mixes it with its own key. A
  // stored v of 0 still counts, since only null or undefined falls back to the id.
  const number = item.v ?? item.id;
  const paragraphs = body.map((sentences) =>
    paragraph(
      ...sentences.flatMap((sentence) =>
        sentence ? tell(sentence, values, sentenceNumber(sentence, number)) : [],
      ),
    ),
  );
  return {
    title: resolveDualText(tell(title, values, number)),
    body: paragraphs.filter(Boolean).map((text) => resolveDualText(text)),
  };
}

/** Nothing for a press conference, whose lines are stored. */
export function draftOf(career: Reader, item: Omit<NewsItem, "id" | "season">): Draft | undefined {
  const { k, clubs, n = [], who = [], w, round, scope } = item;
  if (k === "press") return undefined;
  return stories[k]({ clubs, n, who, w, round, scope, manager: career.manager, own: sideOf(career, clubs) });
}

/**
 * Picks the club whose side the story takes: the career's own club, else the first from the
 * career's country, else the home club. Only the first two ids are looked at, so a winner in third
 * place has no say.
 */
function sideOf(career: Reader, [home = "", away = ""]: readonly ClubId[]): ClubId {
  const country = getCareerCountry(career);
  return (
    [home, away].find((club) => club === career.club) ??
    [home, away].find((club) => squadCountry(club) === country) ??
    home
  );
}
