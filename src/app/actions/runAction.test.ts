/*
 * Runs action texts against a small scope of recording functions and compares the calls they log
 * with what each text should do. The scope is one object shared with the runner, so it is emptied
 * and refilled before each test, along with the log. Most cases go through `run`, which declines
 * to postpone, so that a missing name throws; the test of late scripts passes its own function and
 * resumes by hand.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { type Action, steps, thisElement, action as typedAction } from "./action";
import { runAction } from "./runAction";
import { addToScope, scope } from "./scope";

/** These cases have a scope of their own. */
const action = typedAction as (name: string, ...values: unknown[]) => Action;

let calls: unknown[][];
/**
 * Returning the first value lets a nested call be followed: `loadUser(7)` gives 7, which `open`
 * then receives.
 */
const record =
  (name: string) =>
  (...values: unknown[]) => {
    calls.push([name, ...values]);
    return values[0];
  };

const run = (text: string, carrier = {}) => runAction(text, carrier, () => false);

beforeEach(() => {
  calls = [];
  // Emptied in place, because the runner holds this very object.
  for (const name of Object.keys(scope)) delete scope[name];
  const data = { filter: { year: 1999 }, isSerie: false, isDocumentary: true, crew: [{ list: ["first", "second"] }] };
  // `open` sits on the prototype and not on the object itself, so the cases that call it show that
  // inherited operations of an engine can be reached.
  class Statistics {
    show = 1;
    open(...values: unknown[]) {
      calls.push(["open", ...values]);
    }
  }
  Object.assign(scope, {
    mirvela: { goBack: record("goBack"), logout: record("logout"), currentPageData: { data } },
    actions: { loadUser: record("loadUser"), closeDialog: record("closeDialog") },
    userStats: new Statistics(),
    loadList: record("loadList"),
    yes: () => true,
  });
});

const page = "mirvela.currentPageData.data";

test.each<[string, unknown[][]]>([
  ["actions.closeDialog();", [["closeDialog"]]],
  ["javascript: actions.closeDialog() ; ;mirvela.goBack()", [["closeDialog"], ["goBack"]]],
  [
    `loadList(1.5, -2, 'it\\'s "so"', "a\\\\b;)", true, !1, null)`,
    [["loadList", 1.5, -2, `it's "so"`, "a\\b;)", true, false, null]],
  ],
  [`loadList({"id":3,name:'Ana',of:{deep:[1,[]]}}, [])`, [["loadList", { id: 3, name: "Ana", of: { deep: [1, []] } }, []]]],
  [`${page}.filter.year=2001;loadList(${page}.filter)`, [["loadList", { year: 2001 }]]],
  [`${page}.language=255;loadList(${page}.language)`, [["loadList", 255]]],
  ["changed=true;loadList(changed)", [["loadList", true]]],
  [`loadList(${page}.crew[0]['list'][1])`, [["loadList", "second"]]],
  ["loadList.call('receiver', 2)", [["loadList", "receiver", 2]]],
  [
    "userStats.open(actions.loadUser(7))",
    [
      ["loadUser", 7],
      ["open", 7],
    ],
  ],
  [
    "if(yes()){loadList(1)};loadList(2)",
    [
      ["loadList", 1],
      ["loadList", 2],
    ],
  ],
  ["if(!yes()){loadList(1)}loadList(2)", [["loadList", 2]]],
  ["if(userStats.show){return};loadList(2)", []],
  [`loadList((${page}.isSerie?1:${page}.isDocumentary?3:2))`, [["loadList", 3]]],
])("runs %s", (text, expected) => {
  run(text);
  expect(calls).toEqual(expected);
});

test("a delayed action runs after its time, the next step at once", () => {
  vi.useFakeTimers();
  run("setTimeout(function(){loadList(1);loadList(2)}, 200);loadList(3)");
  vi.advanceTimersByTime(199);
  expect(calls).toEqual([["loadList", 3]]);
  vi.advanceTimersByTime(1);
  expect(calls).toHaveLength(3);
  vi.useRealTimers();
});

// Some of these fail while being read and others only when run. Both must leave `goBack` done and
// `logout` undone.
test.each([
  "nowhere.loadUser(1)",
  "mirvela.nothing()",
  "loadList(1)+1",
  "loadList(1) loadList(2)",
  "loadList",
  "loadList.constructor('return 1')()",
  "mirvela.constructor.constructor('return 1')()",
  "mirvela.toString()",
  "mirvela.__proto__.polluted=1",
  "mirvela.currentPageData.__proto__=1",
  "actions.loadUser.prototype=1",
  "constructor('return 1')",
  "__proto__=1",
  "globalThis.alert(1)",
  "this.click()",
  "var a = 1",
  "loadList(function(){})",
])("%s stops the action, and the steps before it have run", (text) => {
  expect(() => run(`mirvela.goBack();${text};mirvela.logout()`)).toThrow();
  expect(calls[0]).toEqual(["goBack"]);
  expect(calls).not.toContainEqual(["logout"]);
});

// Joined in unquoted, these would end the argument or the call early. Each travels as a value and
// as a record's key, since both are written and read back.
test.each([
  `O'Brien "el Grande"`,
  "</script><script>",
  `");mirvela.logout("`,
  "');mirvela.logout('",
  "\\",
  "\\u0022);mirvela.logout(",
  "línea\n\u2028;{}",
])("a text from outside arrives as it is: %j", (name) => {
  const user = { [name]: [name] };
  // `steps` drops the null, while the undefined argument keeps its place before `name`.
  run(steps(action("actions.loadUser", name, user), null, action("loadList", undefined, name)));
  expect(calls).toEqual([
    ["loadUser", name, user],
    ["loadList", undefined, name],
  ]);
});

test("an action whose operation is still to come goes on there once it has arrived", () => {
  let resume = () => {};
  const text = "mirvela.goBack();if(yes()){graph.draw(1);loadList(2)};loadList(3)" as Action;
  runAction(text, {}, (later) => {
    // True means that the rest is taken care of, so `runAction` returns without throwing.
    resume = later;
    return true;
  });
  expect(calls).toEqual([["goBack"]]);
  scope.graph = { draw: record("draw") };
  // The `if` had already been replaced by its steps when `graph` was missed, so neither `goBack`
  // nor the condition runs again.
  resume();
  expect(calls).toEqual([["goBack"], ["draw", 1], ["loadList", 2], ["loadList", 3]]);
});

test("an operation gets the element that carries its action", () => {
  const element = {};
  // The bare `this` becomes the element, whereas the quoted one stays a text.
  run(action("loadList", thisElement, "this"), { element });
  expect(calls[0]![1]).toBe(element);
  expect(calls[0]![2]).toBe("this");
});

// The first four would replace a part of an engine, which is refused even for plain data such as
// `[]`. The next three try to store an element or a function, however deep, and the last calls a
// member of the window itself.
test.each([
  "store.all=this",
  "store.all=[]",
  "store=1",
  "store.read=1",
  "store.all.held=this",
  "store.all.held={deep:[this]}",
  "store.flag=store.read",
  "store.window().alert(1)",
])("%s does not open a way to the window", (text) => {
  const window = { [Symbol.toStringTag]: "Window", alert: record("alert") };
  const element = new (class {
    ownerDocument = { defaultView: window };
  })();
  const store = { all: {}, flag: false, read: record("read"), window: () => window };
  scope.store = store;
  expect(() => run(text, { element })).toThrow();
  expect(scope.store).toEqual({ all: {}, flag: false, read: expect.any(Function), window: store.window });
  expect(calls).toEqual([]);
});

test("a name that has an owner cannot be taken", () => {
  expect(() => addToScope({ mirvela: {} })).toThrow("mirvela");
  // The object offered above has no `goBack`, so finding it shows that the first owner is still in
  // place.
  expect(scope.mirvela).toHaveProperty("goBack");
});
