/** Plain texts and markup; what is false is left out. */
export type Fact = readonly [term: string, markup: string];

/** One below the other. */
export const renderFacts = (facts: readonly (Fact | false | undefined)[], look = ""): string =>
  `<dl class="facts lines${look}">${facts.map((pair) => (pair ? fact(...pair) : "")).join("")}</dl>`;

/** One entry of a list; all of it is markup. */
export const fact = (name: string, value: string, note = ""): string =>
  `<div><dt>${name}</dt><dd>${value}${note && `<small>${note}</small>`}</dd></div>`;
