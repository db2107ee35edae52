/*
 * Draws the corner routine as rows of chips and works out the routine that follows from a tapped
 * one. Both functions lay the given routine over the same defaults, so missing fields are filled
 * before anything is compared or returned. They meet in the chip's value, which the sheet writes
 * as field:value and changeRoutine splits again. The routine passed in is not changed.
 */
import { translate } from "../i18n/translate.ts";
import { chipMarkup } from "../markup/chips.ts";
import type { SetPieceRoutine } from "../model/match_team.ts";

/**
 * Each default must also be among the values offered below, or a fresh routine would show a row
 * with no key lit.
 */
const defaultRoutine: Required<SetPieceRoutine> = { ck: "mix", box: 5, up: 1 };

/** How the side takes its corners: three rows of keys. */
export function setPieceSheet(routine: SetPieceRoutine): string {
  const current = { ...defaultRoutine, ...routine };
  const row = (
    field: keyof SetPieceRoutine,
    title: string,
    options: readonly [value: string, label: string][],
  ) =>
    `<p class="label">${title}</p><div class="chips">${options
      .map(([value, label]) =>
        chipMarkup("routine", `${field}:${value}`, String(current[field]) === value, label),
      )
      .join("")}</div>`;
  // The number 5 becomes the pair "5", "5", text like the other options, which is why the row
  // compares with String(current[field]).
  const numbers = (...values: number[]) => values.map((n): [string, string] => [`${n}`, `${n}`]);
  return (
    row("ck", translate("Korner ortası", "Corner delivery"), [
      ["near", translate("Ön direk", "Near post")],
      ["far", translate("Arka direk", "Far post")],
      ["mix", translate("Karışık", "Mixed")],
    ]) +
    row("box", translate("Ceza sahasına", "Men in the box"), numbers(3, 5, 7)) +
    row("up", translate("Kornerde önde", "Left up at corners"), numbers(0, 1, 2)) +
    `<p class="small soft">${translate(
      "Arka direk kalecinin uzağına gider, en çok golü getirir; ön direk kısa ve isabetli, kalabalıkla kaleciyi keser. Kalabalık ceza sahası gol arar ama kontraya açık bırakır.",
      "Far post goes beyond the keeper and brings the most goals; near post is short and accurate, the crowd blocks the keeper. A crowded box hunts goals but leaves you open to the counter.",
    )}</p>`
  );
}

/** The whole routine after a tap on one of the keys, which name their field and value. */
export function changeRoutine(routine: SetPieceRoutine, choice: string): Required<SetPieceRoutine> {
  // "box:7" gives box the number 7, while "ck:far" stays text. A value must not contain a colon,
  // since what follows a second one is dropped.
  const [field, value] = choice.split(":") as [keyof SetPieceRoutine, string];
  return { ...defaultRoutine, ...routine, [field]: field === "ck" ? value : Number(value) };
}
