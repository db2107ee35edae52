/** The unit tests read the shipped world, which no fresh copy of the repository has. */
export { makeFiles as setup } from "./made_files.mjs";
