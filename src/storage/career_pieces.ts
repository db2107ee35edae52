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

    const add = (path: string, value: unknown) => {
      if (isRecord(value) && divided.test(path)) addFields(path, value);
      else addPart(path, value);
    };
    const addFields = (path: string, record: object) => {
      const isList = Array.isArray(record);
      gathered += isList ? "[" : "{";
      let before = "";
      for (const [key, value] of Object.entries(record)) {
        if (value === undefined) continue;
        gathered += isList ? before : `${before}${JSON.stringify(key)}:`;
        add(path ? `${path}.${key}` : key, value);
        before = ",";
      }
      gathered += isList ? "]" : "}";
    };
    const addPart = (path: string, value: unknown) => {
      const part = parts.get(path) ?? { trace: { sum: 0, cross: 0, words: [] }, texts: [] };
      kept.set(path, part);
      if (hasChanged(part.trace, value, depthOf(path)) || part.texts.length === 0) {
        part.texts = cutAnew(JSON.stringify(value), part.texts);
      }
      const small = part.texts.length === 1 && part.texts[0]!.length < smallPart;
      if (small) gathered += part.texts[0];
      if (small && gathered.length < smallPart) return;
      pieces.push(gathered);
      gathered = "";
      if (!small) pieces.push(...part.texts);
    };

    add("", career);
    parts = kept;
    return [...pieces, gathered].filter(Boolean);
  };
}

/** Letters. */
const smallPart = 4000;

/** Records and lists of records whose fields are parts of their own. */
const divided = /^(|world(\.clubs)?|archive|deep(\.\d+)?|abroad(\.countries(\.\d+(\.leagues(\.\d+)?)?)?)?)$/;

/** What is written in the archive stays as it is, only new rows come: its lists are counted, their rows not gone over. */
const depthOf = (path: string): number => (path.startsWith("archive.") ? 1 : Infinity);

/** The pieces before and after what has changed stay as they are. */
function cutAnew(text: string, old: readonly string[]): string[] {
  let from = 0;
  let first = 0;
  for (; first < old.length && text.startsWith(old[first]!, from); first++) from += old[first]!.length;
  let to = text.length;
  let last = old.length;
  for (; last > first; last--) {
    const start = to - old[last - 1]!.length;
    if (start < from || !text.startsWith(old[last - 1]!, start)) break;
    to = start;
  }
  return [...old.slice(0, first), ...cutText(text.slice(from, to)), ...old.slice(last)];
}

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

const isRecord = (value: unknown): value is object => typeof value === "object" && value !== null;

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
  let size = 0;
  if (Array.isArray(value)) {
    size = value.length;
    if (depth > 0) for (let i = 0; i < size; i++) see(value[i], depth);
  } else {
    // makes no lists of keys and values: there are tens of thousands of records
    for (const key in value) {
      note(key);
      size++;
      if (depth > 0) see((value as Record<string, unknown>)[key], depth);
    }
  }
  addNumber(size);
}

function see(item: unknown, depth: number): void {
  if (typeof item === "number") addNumber(item);
  else if (typeof item === "object" && item !== null) goOver(item, depth - 1);
  else note(item);
}

function addNumber(value: number): void {
  double[0] = value;
  const low = halves[0]!;
  const high = halves[1]!;
  sum = (Math.imul(sum ^ low, 0x9e3779b1) + high) | 0;
  cross = (Math.imul(cross ^ high, 0x85ebca6b) + low) | 0;
  // a product carries its bits upwards only: without this, two numbers that change places can leave both sums as they were
  sum ^= sum >>> 15;
  cross ^= cross >>> 13;
}

function note(word: unknown): void {
  if (words[count] !== word) {
    words[count] = word;
    differs = true;
  }
  count++;
}
