import { cutText } from "./cut_text.ts";

// A career grows to many millions of letters, and every change of it is saved. So its text is kept in parts: a
// top-level field, a club of the world. A part that has not changed keeps its text; that it has not is seen by going
// over its values, which costs a small part of writing them.

/** Makes the pieces of one career's text, which joined are its JSON. They are the same strings as long as nothing changed. */
export function careerWriter(): (career: object) => string[] {
  let parts = new Map<string, Part>();

  return (career) => {
    const kept = new Map<string, Part>();
    const pieces: string[] = [];
    /** small parts share a piece */
    let gathered = "";

    const add = (name: string, value: unknown, depth = Infinity) => {
      const part = parts.get(name) ?? { trace: { sum: 0, cross: 0, words: [] }, texts: [] };
      kept.set(name, part);
      if (hasChanged(part.trace, value, depth) || part.texts.length === 0) {
        part.texts = cutText(JSON.stringify(value));
      }
      const small = part.texts.length === 1 && part.texts[0]!.length < smallPart;
      if (small) gathered += part.texts[0];
      if (small && gathered.length < smallPart) return;
      pieces.push(gathered);
      gathered = "";
      if (!small) pieces.push(...part.texts);
    };
    const addFields = (record: object, path: string, addField: (name: string, value: unknown) => void) => {
      let before = "{";
      for (const [key, value] of Object.entries(record)) {
        if (value === undefined) continue;
        gathered += `${before}${JSON.stringify(key)}:`;
        addField(path + key, value);
        before = ",";
      }
      gathered += before === "{" ? "{}" : "}";
    };

    addFields(career, "", (name, value) => {
      if (name === "world" && isRecord(value)) {
        addFields(value, "world.", (name, value) => {
          if (name === "world.clubs" && isRecord(value)) addFields(value, "world.clubs.", add);
          else add(name, value);
        });
      } else if (name === "archive" && isRecord(value)) {
        // What is written there stays as it is: only new rows come
        addFields(value, "archive.", (name, value) => add(name, value, rowLists));
      } else add(name, value);
    });

    parts = kept;
    return [...pieces, gathered].filter(Boolean);
  };
}

/** Letters. */
const smallPart = 4000;

/** The archive's lists are counted, their rows not gone over. */
const rowLists = 1;

interface Part {
  trace: Trace;
  texts: string[];
}

/** What a value was when it was last gone over: its numbers in two sums, its words and keys one by one. */
interface Trace {
  sum: number;
  cross: number;
  words: unknown[];
}

const isRecord = (value: unknown): value is object =>
  typeof value === "object" && value !== null && !Array.isArray(value);

const double = new Float64Array(1);
const halves = new Uint32Array(double.buffer);

let sum = 0;
let cross = 0;
let words: unknown[] = [];
let count = 0;
let differs = false;

function hasChanged(trace: Trace, value: unknown, depth: number): boolean {
  sum = cross = count = 0;
  words = trace.words;
  differs = false;
  goOver([value], depth + 1);
  differs ||= sum !== trace.sum || cross !== trace.cross || count !== words.length;
  words.length = count;
  trace.sum = sum;
  trace.cross = cross;
  return differs;
}

function goOver(value: object, depth: number): void {
  let values = value as unknown[];
  if (!Array.isArray(value)) {
    for (const key of Object.keys(value)) note(key);
    values = Object.values(value);
  }
  addNumber(values.length);
  if (depth === 0) return;
  for (let i = 0; i < values.length; i++) {
    const item = values[i];
    if (typeof item === "number") addNumber(item);
    else if (typeof item === "object" && item !== null) goOver(item, depth - 1);
    else note(item);
  }
}

function addNumber(value: number): void {
  double[0] = value;
  const low = halves[0]!;
  const high = halves[1]!;
  sum = (Math.imul(sum ^ low, 0x9e3779b1) + high) | 0;
  cross = (Math.imul(cross ^ high, 0x85ebca6b) + low) | 0;
}

function note(word: unknown): void {
  if (words[count] !== word) {
    words[count] = word;
    differs = true;
  }
  count++;
}
