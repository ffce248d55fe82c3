import Handlebars from "handlebars";

/** Helpers that the type check calls as the functions they are. */
const checkedHelpers = ["action", "assign", "operation", "steps"];
const lentValues = ["thisElement", "thisEvent"];

/** Attributes, and values of components, that hold an action or the name of an operation. */
const carriers = String.raw`data-on\w+|data-long-touch-(?:start|move|end)|(?:data-)?function[\w-]*|on|off|onclick|onsort|tap|change|values|range_values_function`;
const carrierName = new RegExp(`^(?:${carriers})$`);
const spelledAction = new RegExp(String.raw`(?<=\s(?:${carriers})="\s*)[^"\s][^"]*`, "g");
const iconElement = /(?<=class="[^"]*\bmaterialIcon\b[^>]*>)[^<]+/g;

/**
 * What a template names, as TypeScript: line for line the actions, components and icons that stand in the same line of the
 * template. Values that come from its context are `untyped`.
 * @param {string} source
 * @returns {string[]}
 */
export function templateUses(source) {
  const lines = source.split("\n").map(() => "");
  const add = (line, code) => {
    lines[line - 1] += `${code};`;
  };
  usesInTree(Handlebars.parse(source), add);
  usesInMarkup(source, add);
  return lines;
}

function usesInTree(tree, add) {
  const nodes = [...walk(tree)];
  const inline = nodes.filter((node) => node.type === "DecoratorBlock").map((node) => node.params[0]?.value);
  for (const node of nodes) {
    const code = useOf(node, inline);
    if (code) add(node.loc.start.line, code);
  }
}

function* walk(node) {
  yield node;
  const inner = [node.body, node.params, node.hash?.pairs, node.program, node.inverse, node.type === "HashPair" && node.value];
  for (const child of inner.flat()) if (child) yield* walk(child);
}

function useOf(node, inlinePartials) {
  if (node.type.startsWith("Partial")) {
    const name = node.name.original;
    const isComponent = name && name !== "@partial-block" && !inlinePartials.includes(name);
    return isComponent && call("component", name);
  }
  if (node.type === "HashPair" && node.value.type === "StringLiteral") {
    const { value } = node.value;
    if (carrierName.test(node.key)) return call("spelledOut", value);
    // An `icon` with an ending is a picture.
    return /^(material)?icon$/i.test(node.key) && !value.includes(".") && call("icon", value);
  }
  const helper = node.path?.original;
  return checkedHelpers.includes(helper) && `use.${helper}(${node.params.map(argument).join(", ")})`;
}

/** A helper's call among the values is checked in its own line. */
function argument(node) {
  if (node.type.endsWith("Literal")) return JSON.stringify(node.type === "NullLiteral" ? null : node.value) ?? "undefined";
  if (lentValues.includes(node.path?.original)) return `use.${node.path.original}`;
  // Without parentheses it would be looked up in the context.
  if (lentValues.includes(node.original)) return "use.parenthesesAreMissing";
  return "use.untyped";
}

function usesInMarkup(source, add) {
  const markup = source.replace(/\{\{~?!--.*?--~?\}\}|\{\{.*?\}\}+/gs, (mustache) => mustache.replace(/[^\n]/g, " "));
  const lineAt = (index) => markup.slice(0, index).split("\n").length;
  for (const { 0: text, index } of markup.matchAll(spelledAction)) add(lineAt(index), call("spelledOut", text));
  for (const { 0: text, index } of markup.matchAll(iconElement)) {
    for (const word of text.matchAll(/\S+/g)) add(lineAt(index + word.index), call("icon", word[0]));
  }
}

const call = (check, text) => `use.${check}(${JSON.stringify(text)})`;
