import Handlebars from "handlebars/runtime";
import { isIos } from "../../platform";
import { mirvela } from "../mirvela";
import { helpers } from "./helpers";
import type { Markup } from "./markup";

export type Template = (context: unknown, options?: object) => string;
export type TemplateValues = object | null | false;

/** Every `name.hbs` under `src`; `npm run check` fills it in from the names of the files. */
// biome-ignore lint/suspicious/noEmptyInterface: a type could not be filled in
export interface Components {}
export type ComponentName = keyof Components;

const members = {
  templatesCache: {} as Record<string, Template>,
  componentCache: {} as Record<string, Template>,
  /** What every template sees: standing facts about the app, and the fields that screens put here before they render. */
  context: { isIos } as Record<string, any>,
  /** The style variables alone. */
  varsContext: {} as Record<string, string | number>,

  /** Renders a page's template; see `component` for what it sees. */
  template(name: string, values: TemplateValues = null, merge = true, vars = false): Markup {
    return render(mirvela.templatesCache, name, values, merge, vars);
  },

  /**
   * Renders a component. It sees the shared context, with the given values over it; without `merge` only the values, over
   * the style variables if `vars` asks for them.
   */
  component(name: ComponentName, values: TemplateValues = null, merge = true, vars = false): Markup {
    return render(mirvela.componentCache, name, values, merge, vars);
  },

  loadTemplate(name: string, values: TemplateValues = null, merge = true): Markup {
    return mirvela.template(name, values, merge);
  },

  loadComponent(name: ComponentName, values: TemplateValues = null, merge = true): Markup {
    return mirvela.component(name, values, merge);
  },
};

export type Templates = typeof members;
Object.assign(mirvela, members);

Handlebars.registerHelper(helpers);

/**
 * Takes the results of `import.meta.glob("…/*.hbs", { eager: true })`: components, by the names of their files. Several scripts
 * may register the same file, but no two files the same name.
 */
export function registerComponents(modules: Record<string, unknown>): void {
  for (const [path, module] of Object.entries(modules)) {
    const name = path.slice(path.lastIndexOf("/") + 1, -".hbs".length);
    const { default: template } = module as { default: Template };
    const known = mirvela.componentCache[name];
    if (known && known !== template) throw new Error(`${path}: another file is the component ${name} already`);
    mirvela.componentCache[name] = template;
    // Templates include components by their name.
    Handlebars.registerPartial(name, template);
  }
}

function render(registry: Record<string, Template>, name: string, values: TemplateValues, merge: boolean, vars: boolean): Markup {
  const template = registry[name];
  if (!template) throw new Error(`There is no template named ${name}`);
  return template(seenBy(values, merge, vars)) as Markup;
}

function seenBy(values: TemplateValues, merge: boolean, vars: boolean): object {
  if (values === null) return mirvela.context;
  if (values === false) return {};
  if (merge) return { ...mirvela.context, ...values };
  return vars ? { ...mirvela.varsContext, ...values } : values;
}
