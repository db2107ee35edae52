/*
 * Lists the six talks a coach can choose from, with a title and two speeches for each in Turkish
 * and English. The types above the list are the keys by which the other dressing-room modules look
 * up reactions, reasons and effects. The texts are getters that call translate when read, so
 * nothing here is tied to one language. The list also serves as the search order when the best
 * talk is chosen.
 */
import { translate } from "../../i18n/translate.ts";

/**
 * These ids key the reactions table in talk_texts.ts, a full Record, so a kind added here won't
 * compile there until it has its texts.
 */
export type TalkKind = "calm" | "praise" | "warn" | "demand" | "angry" | "freedom";
/** Before kick-off, at half-time, before extra time. */
export type TalkPhase = "pre" | "half" | "et";
/**
 * How a change of morale is put into words, for the whole room or for one player.
 */
export type TalkMood = "up" | "flat" | "down";

/** What the coach can tell his players; the texts follow the language. */
interface TeamTalkKind {
  /**
   * Stays the same in both languages, unlike the title, so code must compare ids.
   */
  readonly id: TalkKind;
  readonly title: string;
  /** his words before kick-off */
  readonly pre: string;
  /** his words at half-time and before extra time */
  readonly half: string;
}

/**
 * The order has meaning: bestTalk replaces its choice only for a strictly greater effect, so of
 * two equal talks the earlier one wins.
 */
export const teamTalkKinds: readonly TeamTalkKind[] = [
  {
    id: "calm",
    // A plain string here would be translated once, on loading the module, and would keep that
    // language after a switch.
    get title() {
      return translate("Sakin", "Calm");
    },
    get pre() {
      return translate(
        "Kendi oyunumuzu oynayalım, gerisi gelir.",
        "Let's play our own game and the rest will come.",
      );
    },
    get half() {
      return translate("Panik yok, oyunumuzu oynayın.", "No panic, play our game.");
    },
  },
  {
    id: "praise",
    get title() {
      return translate("Güven", "Faith");
    },
    get pre() {
      return translate("Size inanıyorum, bu maçı alırız!", "I believe in you, we'll win this!");
    },
    get half() {
      return translate("Harika gidiyorsunuz, devam!", "You're doing great, keep going!");
    },
  },
  {
    id: "warn",
    get title() {
      return translate("Uyarı", "Caution");
    },
    get pre() {
      return translate("Rakibi sakın hafife almayın.", "Don't you dare underestimate them.");
    },
    get half() {
      return translate("Dikkat, maç daha bitmedi!", "Careful, it's not over yet!");
    },
  },
  {
    id: "demand",
    get title() {
      return translate("Daha fazlası", "Demand more");
    },
    get pre() {
      return translate("Bugün kazanmak zorundayız!", "We have to win today!");
    },
    get half() {
      return translate("Daha fazlasını istiyorum!", "I want more from you!");
    },
  },
  {
    id: "angry",
    get title() {
      return translate("Fırça", "Hairdryer");
    },
    get pre() {
      return translate(
        "Bugün tek bir bahane duymak istemiyorum!",
        "I don't want to hear a single excuse today!",
      );
    },
    get half() {
      return translate("Bu kabul edilemez!", "This is unacceptable!");
    },
  },
  {
    id: "freedom",
    get title() {
      return translate("Baskı yok", "No pressure");
    },
    get pre() {
      return translate("Kaybedecek bir şeyimiz yok, keyfini çıkarın.", "We've nothing to lose, enjoy it.");
    },
    get half() {
      return translate("Kaybedecek bir şeyimiz yok!", "We've nothing to lose!");
    },
  },
];
