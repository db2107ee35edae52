export { redrawScreen } from "../../src/markup/redraw.ts";
export { listenForTaps } from "../../src/markup/taps.ts";
