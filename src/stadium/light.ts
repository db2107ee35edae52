import { colours } from "../styles/colours.ts";
import { stadiumLook } from "./look.ts";

/** In what light the ground is painted. */
export interface GroundLight {
  night: boolean;
  grass: string;
  /** round the grass */
  apron: string;
  terrace: string;
  seat: string;
  /** colour of the light, and its strength in the middle and at the edge of the picture */
  glow: readonly [rgb: string, middle: number, edge: number];
  /** how dark the picture gets toward its edge */
  vignette: number;
  /** how dark the roof leaves the first rows, those behind them, and the last */
  roof: readonly [number, number, number];
  /** of a player, measured in his radius: its middle, its half axes, and how far it is turned */
  shadow: readonly [x: number, y: number, rx: number, ry: number, turn: number];
}

/** Under floodlights: the menu's stadium, and the maps on which figures must be read. */
export const floodlight: GroundLight = {
  night: true,
  grass: colours.grass,
  apron: colours.apron,
  terrace: "#101713",
  seat: colours.seat,
  glow: ["236,255,236", 0.34, 0],
  vignette: 0.42,
  roof: [0.04, 0.3, 0.72],
  shadow: [0.25, 0.35, 0.95, 0.6, 0],
};

const daylight: GroundLight = {
  night: false,
  grass: "#4a8434",
  apron: "#6d6f5c",
  terrace: "#7c8076",
  seat: "#a5aa9f",
  glow: ["255,242,190", 0.5, 0.38],
  vignette: 0.06,
  roof: [0, 0.04, 0.34],
  // the sun stands behind the stand above the pitch, and a little to the left of it
  shadow: [0.5, 1, 0.85, 1.35, -0.46],
};

/** That of the match to which the stadium is dressed. */
export const matchLight = (): GroundLight => ((stadiumLook?.night ?? true) ? floodlight : daylight);
