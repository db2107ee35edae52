/** Where the line breaks, its dot stays with what comes before. */
export const keepDotsAtTheEnd = (line: string): string => line.replaceAll(" · ", "\u00a0· ");
