/*
 * Joins the Turkish phrase tables into one object, each under its own name.
 */
import { booth } from "./booth.ts";
import { chances } from "./chances.ts";
import { fragments } from "./fragments.ts";
import { goals } from "./goals.ts";
import { incidents } from "./incidents.ts";
import { play } from "./play.ts";
import { pundit } from "./pundit.ts";
import { stoppages } from "./stoppages.ts";

/**
 * Nested rather than spread, so equal keys in two tables cannot overwrite each other.
 */
export const banks = { pundit, booth, chances, goals, play, stoppages, incidents, fragments };
