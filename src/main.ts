/*
 * Loads the style sheets, then starts the program without awaiting its result.
 */
import "./styles/fonts.css";
import "./styles/tokens.css";
import "./styles/kit.css";
import { startProgram } from "./start_up.ts";

void startProgram();
