import { halfwayX } from "../engine/constants.ts";

/** The drawing is flat; height is suggested by lifting a point up the screen and leaning it away from halfway. */
const lift = 0.72;
const lean = 0.0055;

/** Radians by which the running scene has turned the camera. */
export let cameraAngle = 0;
let liftX = 0;
let liftY = lift;

/** For the time of a scene's drawing: the lift goes on pointing up the screen. */
export function setCameraAngle(angle: number): void {
  cameraAngle = angle;
  liftX = lift * Math.sin(angle);
  liftY = lift * Math.cos(angle);
}

/** Metres on the drawing plane of a point so high above the pitch. */
export const projectedX = (x: number, z: number): number => x + (x - halfwayX) * lean * z - liftX * z;
export const projectedY = (y: number, z: number): number => y - liftY * z;
