/*
 * Checks line by line which TypeScript calls come out of small templates, covering nested helpers,
 * inline partials, icon text split by conditions and templates inside comments.
 */
import { expect, test } from "vitest";
import { templateUses } from "./templateUses.mjs";

test.each([
  ['<a data-onclick="{{action "a.b" 1 "c" null id (thisElement)}}">', 'action("a.b", 1, "c", null, untyped, thisElement);'],
  ['{{action "a" thisElement}}', 'action("a", parenthesesAreMissing);'],
  ['{{#if a}}{{else}}{{> row icon="home" tap=(action "go")}}{{/if}}', 'component("row");icon("home");action("go");'],
  ['{{#*inline "own"}}{{> @partial-block}}{{/inline}}{{> own icon="picture.svg"}}', ""],
  ['<i class="materialIcon {{#if a}}red{{/if}}">{{#if a}}close{{else}}check{{/if}}</i>', 'icon("close");icon("check");'],
  ['<a data-onclick="go()">{{> row change="go"}}', 'component("row");spelledOut("go");spelledOut("go()");'],
  ['{{!-- {{> row}} <a data-onclick="go()"> --}}', ""],
])("%s names %s, in its own line", (line, uses) => {
  const lines = templateUses(`{{!-- two\nlines --}}\n${line}\n`);
  expect(lines.map((code) => code.replaceAll("use.", ""))).toEqual(["", "", uses, ""]);
});
