/** The steps that an action text consists of. Reading a text runs nothing; `runAction` gives the steps their meaning. */
export type Step =
  | { kind: "call"; path: Path }
  | { kind: "assign"; path: Path; value: Value }
  | { kind: "if"; negated: boolean; condition: Value; steps: Step[] }
  | { kind: "later"; steps: Step[]; delay: number }
  | { kind: "return" }
  /** From here on the text is no action; the steps before it still run. */
  | { kind: "malformed"; reason: string };

/** A first name, and the members, indexes and calls that follow it. */
export interface Path {
  first: string;
  links: Link[];
}

/**
 * An index is a member too, kept as text: `crew[0]` gives the member "0".
 */
export type Link = { member: string } | { call: Value[] };

export type Value =
  | { kind: "literal"; value: unknown }
  | { kind: "path"; path: Path }
  | { kind: "list"; items: Value[] }
  | { kind: "record"; members: [string, Value][] }
  | { kind: "choice"; condition: Value; yes: Value; no: Value };

/**
 * Every caller with the same text gets the same array, so the steps must not be changed while they
 * run. Malformed texts are kept as well.
 */
const cache = new Map<string, Step[]>();

export function readAction(text: string): Step[] {
  let steps = cache.get(text);
  if (!steps) {
    steps = new Reader(text.replace(/^\s*javascript:/, "")).action();
    // Texts that carry a whole record are hardly ever met again.
    if (cache.size >= 1000) cache.clear();
    // Stored after the clearing, so the new entry survives and the map never exceeds 1000.
    cache.set(text, steps);
  }
  return steps;
}

type TokenKind = "name" | "number" | "text" | "sign";

/**
 * The sticky flag makes a match start exactly at `lastIndex`. The order counts: `sign` takes
 * whatever character the others leave, even a quote that is never closed, which the reader then
 * refuses. A minus before a digit belongs to the number, so `-2` is one token.
 */
const tokens = new RegExp(
  [
    String.raw`(?<name>[\p{L}$_][\p{L}\p{N}$_]*)`,
    String.raw`(?<number>-?(?:\d+(?:\.\d*)?|\.\d+)(?:[eE][+-]?\d+)?)`,
    String.raw`(?<text>"[^"\\]*(?:\\.[^"\\]*)*"|'[^'\\]*(?:\\.[^'\\]*)*')`,
    String.raw`(?<sign>\S)`,
  ].join("|"),
  "suy",
);

/**
 * A map finds no inherited names such as `constructor`, and `has` tells the constant undefined
 * from an unknown name.
 */
const constants = new Map<string, unknown>([
  ["true", true],
  ["false", false],
  ["null", null],
  ["undefined", undefined],
]);

/**
 * Reads by descent with one token of lookahead. Each reading method finds its first token looked
 * at but not taken, and leaves the token after its last one in that state. A reader serves one
 * text, once.
 */
class Reader {
  #source: string;
  #position = 0;
  /** The token that has been looked at and not yet taken; its kind is "end" after the last one. */
  #kind: TokenKind | "end" = "end";
  #token = "";

  constructor(source: string) {
    this.#source = source;
    this.#advance();
  }

  /**
   * An error ends the reading but keeps the finished steps: `a();var b = 1;c()` gives the call of
   * `a` and then a malformed step; `c` is never read. An error inside a block loses the whole step
   * around it, since that was not added yet.
   */
  action(): Step[] {
    const steps: Step[] = [];
    try {
      while (this.#kind !== "end") this.#stepInto(steps, "");
    } catch (error) {
      steps.push({ kind: "malformed", reason: (error as Error).message });
    }
    return steps;
  }

  #advance(): void {
    while (/\s/.test(this.#source[this.#position] ?? "")) this.#position++;
    tokens.lastIndex = this.#position;
    const match = tokens.exec(this.#source);
    // Only the alternative that matched has a defined group, and its name is the kind. As spaces
    // are skipped first and `sign` takes any other character, no match means the end of the text.
    const [kind, token] = Object.entries(match?.groups ?? {}).find(([, found]) => found !== undefined) ?? ["end", ""];
    this.#kind = kind as TokenKind | "end";
    this.#token = token!;
    this.#position += this.#token.length;
  }

  #take(kind: TokenKind): string {
    if (this.#kind !== kind) this.#fail();
    const token = this.#token;
    this.#advance();
    return token;
  }

  #is(token: string): boolean {
    return this.#token === token && this.#kind !== "text";
  }

  #accept(token: string): boolean {
    const found = this.#is(token);
    if (found) this.#advance();
    return found;
  }

  #expect(...all: string[]): void {
    for (const token of all) if (!this.#accept(token)) this.#fail();
  }

  #fail(): never {
    throw new SyntaxError(`Unexpected ${this.#token || "end"} in the action ${this.#source}`);
  }

  /** Reads one step, or the ";" of an empty one. A step that is not followed by its end is not added. */
  #stepInto(steps: Step[], end: string): void {
    if (this.#accept(";")) return;
    const step = this.#step();
    // The check comes before the push, so in `loadList(1)+1` the call does not run either. An `if`
    // needs no ";" after its block.
    if (step.kind !== "if" && this.#kind !== "end" && !this.#is(end)) this.#expect(";");
    steps.push(step);
  }

  #block(): Step[] {
    const steps: Step[] = [];
    this.#expect("{");
    // A block that is never closed does not loop: at the end of the text the next step finds no
    // name and fails.
    while (!this.#accept("}")) this.#stepInto(steps, "}");
    return steps;
  }

  #step(): Step {
    if (this.#accept("return")) return { kind: "return" };
    if (this.#accept("if")) return this.#conditional();
    if (this.#accept("setTimeout")) return this.#delayed();
    const path = this.#path();
    // Only a path that ends in a call can stand alone. The path of an assignment thus never ends
    // in a call, which `assign` in the runner relies on.
    const last = path.links.at(-1);
    if (last && "call" in last) return { kind: "call", path };
    this.#expect("=");
    return { kind: "assign", path, value: this.#value() };
  }

  #conditional(): Step {
    this.#expect("(");
    // Takes the "!" before `#value` sees it, as that accepts one only before a number.
    const negated = this.#accept("!");
    const condition = this.#value();
    this.#expect(")");
    return { kind: "if", negated, condition, steps: this.#block() };
  }

  #delayed(): Step {
    // Only this spelling of a delay is read: a function without parameters, then a literal number.
    this.#expect("(", "function", "(", ")");
    const steps = this.#block();
    this.#expect(",");
    const delay = Number(this.#take("number"));
    this.#expect(")");
    return { kind: "later", steps, delay };
  }

  #path(): Path {
    const path: Path = { first: this.#take("name"), links: [] };
    while (true) {
      if (this.#accept(".")) {
        // `loadList.call('a', 2)` therefore reads as `loadList('a', 2)`; without a parenthesis
        // after it, `call` is an ordinary member.
        const member = this.#take("name");
        // Operations take their element as the first argument, so a given receiver is simply the first value.
        if (member !== "call" || !this.#is("(")) path.links.push({ member });
      } else if (this.#accept("[")) {
        path.links.push({ member: this.#kind === "text" ? unquote(this.#take("text")) : this.#take("number") });
        this.#expect("]");
      } else if (this.#accept("(")) {
        path.links.push({ call: this.#values(")") });
      } else return path;
    }
  }

  #values(end: string): Value[] {
    const values: Value[] = [];
    while (!this.#accept(end)) {
      // A comma must be followed by a value, so `[1,]` is refused.
      if (values.length) this.#expect(",");
      values.push(this.#value());
    }
    return values;
  }

  #value(): Value {
    if (this.#kind === "text") return literal(unquote(this.#take("text")));
    if (this.#kind === "number") return literal(Number(this.#take("number")));
    // Reads `!0` as true and `!1` as false; no other negation is a value.
    if (this.#accept("!")) return literal(!Number(this.#take("number")));
    if (this.#accept("[")) return { kind: "list", items: this.#values("]") };
    if (this.#accept("{")) return this.#record();
    if (this.#accept("(")) {
      const value = this.#choice();
      this.#expect(")");
      return value;
    }
    if (constants.has(this.#token)) return literal(constants.get(this.#take("name")));
    return { kind: "path", path: this.#path() };
  }

  #record(): Value {
    const members: [string, Value][] = [];
    while (!this.#accept("}")) {
      if (members.length) this.#expect(",");
      const key = this.#kind === "text" ? unquote(this.#take("text")) : this.#take(this.#kind === "number" ? "number" : "name");
      this.#expect(":");
      members.push([key, this.#value()]);
    }
    return { kind: "record", members };
  }

  /** The alternatives of a choice may be choices themselves, without parentheses of their own. */
  #choice(): Value {
    const condition = this.#value();
    if (!this.#accept("?")) return condition;
    const yes = this.#choice();
    this.#expect(":");
    // `(a?1:b?3:2)` becomes a choice on `a` between 1 and a second choice on `b` between 3 and 2.
    return { kind: "choice", condition, yes, no: this.#choice() };
  }
}

const literal = (value: unknown): Value => ({ kind: "literal", value });

const controls: Record<string, string> = { n: "\n", r: "\r", t: "\t", b: "\b", f: "\f" };

function unquote(text: string): string {
  return text
    .slice(1, -1)
    .replace(/\\(?:u([\da-f]{4})|(.))/gis, (_, code, character) =>
      code ? String.fromCharCode(Number.parseInt(code, 16)) : (controls[character] ?? character),
    );
}
