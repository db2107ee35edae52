import type { Kit } from "../model/kits.ts";
import { safeColour } from "./markup.ts";
import { addSymbols } from "./symbols.ts";

const skins = ["#c9b29a", "#b39a80", "#dcc8b0", "#a0806a", "#8c6b54", "#d2bba2", "#bfa58a"];
const hairs = ["#2e241d", "#4a3a2c", "#1f1a17", "#7a6a5c", "#9a948c", "#3a2f27", "#5b4636"];
const jackets = ["#3c454d", "#2c3a4f", "#4a3d36", "#33403a", "#45404f", "#2a2f36", "#4d4538"];

/** From a short cap to volume; the fourth has hair above the ears alone. */
const hairStyles = [
  "M7.6 9.4C7.6 4.7 10 2.6 14 2.6S20.4 4.7 20.4 9.4Q18.6 6.8 14 6.8T7.6 9.4Z",
  "M7.2 10.4C7.2 4.9 9.6 2.6 14 2.6S20.8 4.9 20.8 10.4L19.3 6.6 14 6.4 8.7 6.6Z",
  "M8 8.6C8.2 4.9 10.4 3 14 3S19.8 4.9 20 8.6Q18.4 6.9 14 6.9T8 8.6Z",
  "M7.8 11C7.8 9.3 8.2 7.8 9.6 7.2 8.9 8.5 8.7 9.7 8.6 11ZM20.2 11C20.2 9.3 19.8 7.8 18.4 7.2 19.1 8.5 19.3 9.7 19.4 11Z",
  "M7 11.6C7 5.2 9.3 2.6 14 2.6S21 5.2 21 11.6Q19.9 8 18.2 7.6 14 10 9.8 7.6 8.1 8 7 11.6Z",
  "M7.6 9.6C7.6 4.8 9.9 2.7 14 2.7S20.4 4.8 20.4 9.6L19.2 7 11.8 6.1 8.8 7.5Z",
  "M8.2 9C8.2 5 10.5 3 14 3S19.8 5 19.8 9Q18.2 7.6 14 7.6T8.2 9Z",
];

/** What all faces refer to. Once, before the first is shown: browsers find nothing in a drawing that is hidden. */
export const addFaceDefs = (): void =>
  addSymbols(
    "faces",
    '<svg width="0" height="0" style="position:absolute" aria-hidden="true"><defs>' +
      '<linearGradient id="face-wall" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".2"/><stop offset="1" stop-opacity=".28"/></linearGradient>' +
      '<pattern id="face-dots" width="1.2" height="1.2" patternUnits="userSpaceOnUse"><circle cx=".6" cy=".6" r=".28"/></pattern></defs></svg>',
  );

const wall = '<path d="M0 0H28V32H0Z" fill="#59626a"/><path d="M0 0H28V32H0Z" fill="url(#face-wall)"/>';

const eyesAndMouth =
  '<circle cx="11.7" cy="12.7" r=".6" fill="#2a211b"/><circle cx="16.3" cy="12.7" r=".6" fill="#2a211b"/>' +
  '<path d="M12.6 17.6Q14 18.4 15.4 17.6" fill="none" stroke="#7a5a48" stroke-width=".5"/>';

const moustache =
  "M14 16.2C13.3 15.4 12.2 15.6 11.8 17 12.7 17.2 13.5 17.1 14 16.8 14.5 17.1 15.3 17.2 16.2 17 15.8 15.6 14.7 15.4 14 16.2Z";

const glasses =
  '<path d="M13.3 12.5H14.7M9.9 12.6A1.7 1.7 0 1 0 13.3 12.6 1.7 1.7 0 1 0 9.9 12.6M14.7 12.6A1.7 1.7 0 1 0 18.1 12.6 1.7 1.7 0 1 0 14.7 12.6" fill="none" stroke="#1d1d1d" stroke-width=".55"/>';

const grain = '<path d="M0 0H28V32H0Z" fill="url(#face-dots)" opacity=".38"/>';

/** Among the hair colours and styles. */
const grey = 4;
const bald = 3;
/** Years before which nobody is either. */
const youth = 30;

/**
 * Head and shoulders of a person, always the same for his number; in a club's colours, or in a jacket of his own.
 * Without an age he may be grey or bald.
 */
export function drawFacePortrait(id: number, kit?: Kit, age = youth): string {
  const features = featuresOf(id);
  if (age < youth) {
    if (features[1] === grey) features[1] = 0;
    if (features[3] === bald) features[3] = 0;
  }
  const [skin, hair, jacket, style, eyewear, beard] = features;
  const hairColour = hairs[hair!]!;
  const [coat, collar] = kit ? kit.map(safeColour) : [jackets[jacket!], "#e8e2d6"];
  return (
    `<svg viewBox="0 0 28 32" aria-hidden="true">${wall}` +
    `<path d="M1.5 32C2 25.5 8 22.4 14 22.4S26 25.5 26.5 32Z" fill="${coat}"/>` +
    `<path d="M11.4 22.6H16.6L14 26Z" fill="${collar}"/>` +
    `<path d="M11.2 19.6H16.8V22.8L14 24.8 11.2 22.8Z" fill="${skins[skin!]}"/>` +
    `<ellipse cx="14" cy="12.6" rx="6" ry="7.2" fill="${skins[skin!]}"/>${eyesAndMouth}` +
    (beard! >= 4 ? `<path d="${moustache}" fill="${hairColour}"/>` : "") +
    (eyewear! >= 5 ? glasses : "") +
    `<path d="${hairStyles[style!]}" fill="${hairColour}" stroke="${hairColour}" stroke-width=".4"/>${grain}</svg>`
  );
}

/** Skin, hair, jacket, hair style, glasses, moustache: each 0 to 6. The rounding of large products is part of a face. */
function featuresOf(id: number): number[] {
  const mixed = Math.abs(Math.trunc(id)) * 2654435761;
  return [1, 2, 3, 4, 5, 6].map((place) => Math.floor(mixed / 8 ** place) % 7);
}
