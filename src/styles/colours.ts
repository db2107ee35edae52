/** The colours of tokens.css that drawing code uses, under the same names. */
export const colours = {
  nightOutside: "#070a09",
  floodlit: "#f1f3ec",

  led: "#ffb83d",
  ledClock: "#ff8a3d",
  ledGlint: "#ffd27a",
  ledTicker: "#ffd48a",
  ledUnlit: "rgb(255 190 90 / 0.07)",
  ledGround: "#020302",
  ledOff: "#ff3b30",
  ledOn: "#2bd96b",

  cardYellow: "#ffd21f",
  cardRed: "#e3262f",
  goal: "#f5d76e",
  save: "#a8e6ff",
  woodwork: "#ffcf6a",
  chartGround: "#0f2617",
  darkKit: "#e9ece6",

  grass: "#24663a",
  markings: "rgb(240 246 236 / 0.86)",
  apron: "#141c18",
  seat: "#3d4643",
  seatWorks: "#57605c",
} as const;
