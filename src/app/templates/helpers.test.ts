import Handlebars from "handlebars";
import { describe, expect, test } from "vitest";
import { readAction } from "../actions/actionText";
import { calculate } from "./arithmetic";
import { helpers, normalizeNumber } from "./helpers";

const engine = Handlebars.create();
engine.registerHelper(helpers);
const render = (template: string, context: object = {}) => engine.compile(template)(context);

test.each([
  ["3 *71 + 16", 229],
  ["100/  3", 100 / 3],
  ["5 % 2", 1],
  ["-7 % 4", -3],
  ["12  - 4", 8],
  ["2 + 3 * 4 - 10 / 4", 11.5],
  ["8 / 2 / 2 % 2", 0],
  [".5 * -2", -1],
  ["", Number.NaN],
  ["2 +", Number.NaN],
  ["2 3", Number.NaN],
  ["2 + alert(1)", Number.NaN],
])("%s is %d", (text, value) => {
  expect(calculate(text)).toBe(value);
});

describe("template helpers", () => {
  const context = { n: 3, text: "5", five: 5, none: null, no: "0", list: [], lines: "a<b\r\nc\nd", ids: [7, 8] };

  test.each([
    ["{{calc n '*71 + 16'}}", "229"],
    ["{{calc '100/ ' n missing}}", "33.333333333333336"],
    ["{{#each ids}}{{#if (calc @index '% 2')}}odd{{else}}even{{/if}} {{/each}}", "even odd "],
    ["{{#compare five '==' text}}same{{else}}other{{/compare}}", "same"],
    ["{{#compare five '===' text}}same{{else}}other{{/compare}}", "other"],
    ["{{#compare n '<' text}}less{{/compare}}", "less"],
    ["{{#compare text 'typeof' 'string'}}text{{/compare}}", "text"],
    ["{{#ifOr no list none}}some{{else}}none{{/ifOr}}{{#ifNot no list}}none{{else}}some{{/ifNot}}", "nonenone"],
    ["{{#ifOr no n}}{{n}}{{/ifOr}}", "3"],
    ["{{#times 3}}{{this}},{{/times}}", "0,1,2,"],
    [
      "{{and n list}} {{or none no}} {{or none missing}} {{eq five text}} {{eqs five text}} {{gte n 3}}",
      "true true false true false true",
    ],
    ["{{breaklines lines}}", "a&lt;b<br>c<br>d"],
    ["{{chain 'encodeURI' 'json' 'ñ a/b'}}", "&quot;%C3%B1%20a/b&quot;"],
  ])("%s gives %s", (template, expected) => {
    expect(render(template, context)).toBe(expected);
  });
});

test.each([
  [7, "0.00", "7.00"],
  [7.5, "0.00", "7.50"],
  [7, "0", "7"],
])("normalizeNumber(%d, %s) gives %s", (number, pattern, expected) => {
  expect(normalizeNumber(number, pattern)).toBe(expected);
});

test("a name from outside stays one value of an action in an attribute", () => {
  const name = `"><img src=x onerror=alert(1)>'");mirvela.logout(`;
  const markup = render(`<a data-onclick="{{steps (action 'actions.closeDialog') (action 'actions.loadUser' 1 name)}}">`, {
    name,
  });
  const [, attribute] = /^<a data-onclick="([^"<>]*)">$/.exec(markup)!;
  const text = attribute!.replace(/&(quot|lt|gt|#x27|#x3D|amp);/g, (_, reference) => characters[reference]!);
  expect(readAction(text)).toEqual([
    { kind: "call", path: { first: "actions", links: [{ member: "closeDialog" }, { call: [] }] } },
    {
      kind: "call",
      path: {
        first: "actions",
        links: [
          { member: "loadUser" },
          {
            call: [
              { kind: "literal", value: 1 },
              { kind: "literal", value: name },
            ],
          },
        ],
      },
    },
  ]);
});

const characters: Record<string, string> = { quot: '"', lt: "<", gt: ">", "#x27": "'", "#x3D": "=", amp: "&" };
