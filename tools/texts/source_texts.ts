/*
 * Parses one source file and collects the Turkish and English texts that its calls hand to the
 * functions named in textFunctions. declarationsIn first gathers constants and functions by name.
 * The syntax tree is then walked twice: the first walk adds to takesTexts the functions that
 * merely hand their own parameters on, and the second resolves the arguments of each call through
 * fixedTexts, so it needs the first to be finished. Throughout, undefined means "not known from
 * the source", while an empty map or set is a real answer.
 */
import { type ESTree, parseSync, Visitor } from "vite";

export interface GameText {
  english: string;
  turkish: string;
  /** below src/ */
  file: string;
  /** the line of the file, or the list that holds the text */
  place: string;
}

export interface SourceTexts {
  texts: GameText[];
  /** calls that no dictionary can serve, or that leave a slot open, a sentence each */
  faults: string[];
}

/** Places of the Turkish and the English text among the arguments; the values for their slots are the third. */
const textFunctions = new Map<string, readonly [turkish: number, english: number]>([
  ["translate", [0, 1]],
  ["translateWith", [0, 1]],
  ["dualText", [0, 1]],
  ["dualWith", [0, 1]],
  ["makeTranslatedObject", [0, 1]],
  ["makeDualTextObject", [0, 1]],
  ["translateSame", [0, 0]],
  ["textPair", [0, 1]],
]);

export function textsOfSource(file: string, source: string): SourceTexts {
  const texts: GameText[] = [];
  const faults: string[] = [];
  const { program, errors } = parseSync(file, source);
  if (errors[0]) throw new Error(`${file}: ${errors[0].message}`);
  const { constants, functions } = declarationsIn(program);
  // A copy, because functions found in this file must not count in the next, and because
  // textFunctions itself later tells the built-in names from the found ones.
  const takesTexts = new Map(textFunctions);
  const eachTextCall = (use: (call: ESTree.CallExpression, turkish: Argument, english: Argument) => void) =>
    new Visitor({
      // Only a plain name counts as callee: `context.translate(1, 2)` has a member expression
      // there and is passed over.
      CallExpression(call) {
        const places = call.callee.type === "Identifier" && takesTexts.get(call.callee.name);
        if (places) use(call, call.arguments[places[0]], call.arguments[places[1]]);
      },
    }).visit(program);

  /** The function around a call that only hands its own arguments on. */
  const handingOn = (call: ESTree.CallExpression, turkish: Argument, english: Argument) => {
    if (turkish?.type !== "Identifier" || english?.type !== "Identifier") return undefined;
    for (const { name, start, end, parameters } of functions) {
      const places = [parameters.indexOf(turkish.name), parameters.indexOf(english.name)] as const;
      // indexOf gives -1 for a name that is no parameter, so the smaller place must be at least 0.
      // In `award(id, turkish, english)` a call `dualText(turkish, english)` gives the places [1,
      // 2].
      if (start < call.start && call.end < end && Math.min(...places) >= 0) return { name, places };
    }
    return undefined;
  };
  // The walk reads the same map that it adds to, so a function that hands on to one found earlier
  // in the file is found as well.
  eachTextCall((...call) => {
    const outer = handingOn(...call);
    if (outer) takesTexts.set(outer.name, outer.places);
  });

  eachTextCall((call, turkish, english) => {
    // The texts are collected where the surrounding function is called; here there are only
    // parameter names.
    if (handingOn(call, turkish, english)) return;
    const place = String(source.slice(0, call.start).split("\n").length);
    const [first] = call.arguments;
    // `dualWith(...news[way], { club })` passes both texts in one argument, so each half is taken
    // from it and the values move from place 2 to place 1.
    const pair = first?.type === "SpreadElement" ? first.argument : undefined;
    const turkishTexts = pair ? fixedTexts(pair, constants, 0) : fixedTexts(turkish, constants);
    const englishTexts = pair ? fixedTexts(pair, constants, 1) : fixedTexts(english, constants);
    // what a table holds is collected where its pairs are written
    if (!englishTexts && pair) return;
    if (!englishTexts) {
      faults.push(`${file}:${place}: no dictionary can hold this text; translateWith takes values`);
      return;
    }
    for (const [key, text] of englishTexts) {
      // Both maps have the same keys when their tables are built alike, which pairs the texts up.
      // Where the Turkish is not fixed, its code stands in: `translate(stage, {…}[stage])` gives
      // "stage".
      const turkishText = turkishTexts?.get(key) ?? source.slice(turkish?.start, turkish?.end);
      texts.push({ english: text, turkish: turkishText, file, place });
    }
    // The place of the values is known only for the built-in names. In `award(1, "Golcü", "Top
    // scorer")` the argument at place 2 is the English text.
    if (!textFunctions.has((call.callee as ESTree.IdentifierReference).name)) return;
    const names = valueNames(call.arguments[pair ? 1 : 2]);
    // Both `{n}` and `{n:goal|goals}` need the value n, since the match ends with the word after
    // the brace. If the names are unknown, the filter lets no slot through and nothing is
    // reported.
    const open = [...englishTexts.values(), ...(turkishTexts?.values() ?? [])]
      .flatMap((text) => [...text.matchAll(/\{(\w+)/g)].map((match) => match[1]!))
      .filter((name) => names && !names.has(name));
    for (const name of new Set(open)) faults.push(`${file}:${place}: {${name}} gets no value`);
  });
  return { texts, faults };
}

type Argument = ESTree.Argument | undefined;

interface NamedFunction {
  name: string;
  start: number;
  end: number;
  parameters: string[];
}

interface Constant {
  value: ESTree.Node;
  /** of the pairs [Turkish, English] that the value holds */
  half?: 0 | 1;
}

/**
 * Scopes are not told apart: of two constants with the same name, the one visited later counts.
 */
function declarationsIn(program: ESTree.Program) {
  const constants = new Map<string, Constant>();
  const functions: NamedFunction[] = [];
  const add = (name: string, { start, end, params }: ESTree.Function | ESTree.ArrowFunctionExpression) => {
    // A destructured or defaulted parameter leaves an empty name, so that those behind it keep
    // their places.
    const parameters = params.map((parameter) => (parameter.type === "Identifier" ? parameter.name : ""));
    functions.push({ name, start, end, parameters });
  };
  new Visitor({
    FunctionDeclaration(declared) {
      if (declared.id) add(declared.id.name, declared);
    },
    VariableDeclarator({ id, init }) {
      if (!init) return;
      if (id.type === "ArrayPattern") {
        // `const [turkish, english] = news[way]` stores the same value under both names, with half
        // 0 for the first and 1 for the second.
        for (const half of [0, 1] as const) {
          const name = id.elements[half];
          if (name?.type === "Identifier") constants.set(name.name, { value: init, half });
        }
      } else if (id.type === "Identifier") {
        if (init.type === "ArrowFunctionExpression") add(id.name, init);
        else constants.set(id.name, { value: init });
      }
    },
  }).visit(program);
  return { constants, functions };
}

/**
 * All texts that an expression can give, by the keys of its tables; undefined where it gives others too. Of pairs
 * [Turkish, English] it takes the given half.
 */
function fixedTexts(
  node: ESTree.Node | undefined,
  constants: ReadonlyMap<string, Constant>,
  half?: 0 | 1,
): Map<string, string> | undefined {
  switch (node?.type) {
    case "Literal":
      return typeof node.value === "string" ? new Map([["", node.value]]) : undefined;
    case "TemplateLiteral":
      return node.expressions.length === 0 ? new Map([["", node.quasis[0]!.value.cooked!]]) : undefined;
    case "Identifier": {
      // The name is taken out before its value is followed, so a constant that refers to itself
      // ends in undefined instead of endless recursion.
      const others = new Map(constants);
      others.delete(node.name);
      const constant = constants.get(node.name);
      return fixedTexts(constant?.value, others, constant?.half ?? half);
    }
    case "MemberExpression":
      // The index is not worked out: `lists[which]` stands for every text in lists, under its key.
      return fixedTexts(node.object, constants, half);
    case "TSAsExpression":
    case "TSSatisfiesExpression":
    case "TSNonNullExpression":
      return fixedTexts(node.expression, constants, half);
    case "ConditionalExpression":
      // The keys "?" and ":" bring the same branches of two conditions together: "Evet" with
      // "Yes", "Hayır" with "No".
      return joined([
        ["?", fixedTexts(node.consequent, constants, half)],
        [":", fixedTexts(node.alternate, constants, half)],
      ]);
    case "ArrayExpression": {
      const { elements } = node;
      // An array whose first element is no list is itself the pair, and its element at half is the
      // text. In `[shared, ["İki", "Two"]]` the first element names an array, so this is a list of
      // pairs and half is passed further in.
      const isPair = half !== undefined && !isList(elements[0] ?? undefined, constants);
      if (isPair) return fixedTexts(elements[half] ?? undefined, constants);
      return joined(
        elements.map((element, i) => [String(i), fixedTexts(element ?? undefined, constants, half)]),
      );
    }
    case "ObjectExpression":
      // A spread adds an empty key, so `{ ...rounds, qf: … }` has the keys sf and qf, as if
      // written in one table.
      return joined(
        node.properties.map((property) =>
          property.type === "Property"
            ? [keyOf(property), fixedTexts(property.value, constants, half)]
            : ["", fixedTexts(property.argument, constants, half)],
        ),
      );
  }
  return undefined;
}

function isList(node: ESTree.Node | undefined, constants: ReadonlyMap<string, Constant>): boolean {
  const value = node?.type === "Identifier" ? constants.get(node.name)?.value : node;
  return value?.type === "ArrayExpression";
}

function joined(
  parts: [key: string, texts: Map<string, string> | undefined][],
): Map<string, string> | undefined {
  // Keys grow from the outside in: the second pair of `{ b: [shared, ["İki", "Two"]] }` gets "b1".
  // One unknown part makes the whole unknown, so a table is not collected by halves.
  const all = new Map<string, string>();
  for (const [key, texts] of parts) {
    if (!texts) return undefined;
    for (const [inner, text] of texts) all.set(key + inner, text);
  }
  return all;
}

/** Undefined where the call does not tell them. */
function valueNames(node: ESTree.Node | undefined): Set<string> | undefined {
  // Without an argument there are surely no values, so each slot is open. A variable or a spread,
  // in contrast, could hold any names.
  if (!node) return new Set();
  if (node.type !== "ObjectExpression") return undefined;
  const names = new Set<string>();
  for (const property of node.properties) {
    if (property.type !== "Property") return undefined;
    names.add(keyOf(property));
  }
  return names;
}

function keyOf({ key }: { key: ESTree.Node }): string {
  return key.type === "Identifier" ? key.name : String((key as ESTree.StringLiteral).value);
}
