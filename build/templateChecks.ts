/** What the files in `generated/` call in the place of a template. They are only ever read by the type check. */
import type { ComponentName } from "../src/app/templates/templates";
import type { IconName } from "../src/ui/styles/icons";

export { action, assign, operation, steps, thisElement, thisEvent } from "../src/app/actions/action";

export declare const untyped: any;
export declare function component(name: ComponentName): void;
export declare function icon(name: IconName): void;
export declare function spelledOut(text: "written with the helper `action`, `assign` or `operation`"): void;
