/** Plain texts and markup; what is false is left out. */
export type Fact = readonly [term: string, markup: string];

/** One below the other. */
export const renderFacts = (facts: readonly (Fact | false | undefined)[], look = ""): string =>
  `<dl class="facts lines${look}">${facts.map((fact) => (fact ? `<div><dt>${fact[0]}</dt><dd>${fact[1]}</dd></div>` : "")).join("")}</dl>`;
