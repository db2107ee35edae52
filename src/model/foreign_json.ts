const deepest = 32;
const mostLists = 3_000_000;

/** Undefined for what is no JSON, and for lists in lists without end, which would fill the memory. */
export function parseForeign(text: string): unknown {
  if (!isBounded(text)) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function isBounded(text: string): boolean {
  let depth = 0;
  let lists = 0;
  let isQuoted = false;
  for (let i = 0; i < text.length; i++) {
    const character = text.charCodeAt(i);
    if (isQuoted) {
      if (character === 0x5c) i++;
      else if (character === 0x22) isQuoted = false;
    } else if (character === 0x22) isQuoted = true;
    // [ and {, then ] and }
    else if (character === 0x5b || character === 0x7b) {
      if (++depth > deepest || ++lists > mostLists) return false;
    } else if (character === 0x5d || character === 0x7d) depth--;
  }
  return true;
}
