/*
 * Turns the effects of one press answer into a list of arrows that can be read before the answer
 * is given. Each effect is divided by a unit of its own, so that changes on very different scales
 * come out as the same one or two arrows. Items that come out empty vanish in the join, and a list
 * with nothing left says that the effect is small. A vow adds a last line whose note depends on
 * the vows already open in the career.
 */
import type { Career } from "../../career/career.ts";
import { findOwnPlayer } from "../../career/whereabouts.ts";
import { quoted } from "../../i18n/labels.ts";
import { translate } from "../../i18n/translate.ts";
import { escapeHtml } from "../../markup/markup.ts";
import type { PressAnswer } from "../../media/press/records.ts";
import { vowText } from "../../media/press/vow_texts.ts";
import { findOpenVow } from "../../media/press/vows.ts";

/** Two units or more are two arrows, half a unit is one. */
function arrowItem(label: string, value: number, unit: number): string {
  const size = Math.abs(value) / unit;
  // With the squad's unit of 0.025, a change of 0.05 gives 2 and so two arrows, 0.0125 gives 0.5
  // and one arrow, and anything smaller gives no item.
  if (size < 0.5) return "";
  const arrow = value > 0 ? "↑" : "↓";
  return `<li class="${value > 0 ? "up" : "dn"}"><b>${arrow.repeat(size >= 2 ? 2 : 1)}</b>${escapeHtml(label)}</li>`;
}

/** What it will do, before he says it. */
export function renderAnswerEffects(career: Career, { fx, vow }: PressAnswer): string {
  const { team = 0, fans = 0, board = 0, player, trust = 0, rival } = fx;
  // The name stays undefined when the player is not found; the item then falls back to a general
  // label.
  const name = player && findOwnPlayer(career, player.id)?.name;
  // For a player, `happy` goes first, and morale is shown only when `happy` is zero or missing.
  const items = [
    arrowItem(translate("Takım", "Squad"), team, 0.025),
    arrowItem(translate("Taraftar", "Fans"), fans, 1),
    arrowItem(translate("Yönetim", "Board"), board, 0.5),
    player
      ? arrowItem(name ?? translate("Oyuncu", "Player"), player.happy || (player.morale ?? 0), 0.05)
      : "",
    arrowItem(translate("Soyunma odasının güveni", "Dressing-room trust"), trust, 1),
    rival ? `<li class="dn"><b>!</b>${translate("Rakip hırslanır", "Fires up the rival")}</li>` : "",
    vow ? vowItem(career, vow) : "",
  ].join("");
  return `<ul class="pr-fx">${items || `<li class="flat">${translate("Etkisi küçük", "Little effect")}</li>`}</ul>`;
}

function vowItem(career: Career, vow: NonNullable<PressAnswer["vow"]>): string {
  const note = findOpenVow(career, vow)
    ? translate("bu sözü zaten verdin", "you have promised this already")
    : translate("kamuoyu hesap sorar", "the public will hold you to it");
  return `<li class="vow"><b>${translate("Söz", "Vow")}</b> ${escapeHtml(quoted(vowText(vow)))} · ${note}</li>`;
}
