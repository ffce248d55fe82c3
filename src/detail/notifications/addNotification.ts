/*
 * Shows the choice of a kind of notification for a title, then that kind's form, and sends the
 * form. Both views are one page script, told apart by `section`. The form's values live in the
 * page's data as `config`: the controls write there through `fichaNotsSet`, and sending reads from
 * there. What a form holds comes from the tables in `kinds`, so the code here has no case for a
 * single kind.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageScript } from "../../app/types";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { selectOne, textOf } from "../../ui/menus/selectOne";
import { objectTo } from "../../ui/overlays/tell";
import template from "./ficha_notifications_config_add.page.hbs";
import { kinds, rivalsOf, switchesOf } from "./kinds";
import "./notifications.css";
import type { NotificationKind, NotificationValues, SelectField, SwitchField } from "./records";

registerComponents(import.meta.glob(["./ficha_notifications_intro.hbs", "./ficha_notifications_kind.hbs"], { eager: true }));

const PAGE = "ficha_notifications_config_add";

/** Without a section the choice of a kind of notification, with one that kind's form. */
export default {
  template,

  // `??=` keeps what the user has already chosen when the page loads again. The values are copied
  // because `fichaNotsSet` writes into them, which would otherwise change the defaults of the kind
  // for later forms.
  load({ id, section }) {
    const data = pageData(PAGE)!;
    data.fichaId = id;
    if (section) {
      data.section = section;
      data.config ??= { ...kinds[section].values };
    }
    mirvela.linearLoading(false);
    mirvela.content(PAGE, mirvela.template(PAGE, section ? formView(section, data.config!, fichasJs.isSerie(id)) : false, false));
  },
} satisfies PageScript<typeof PAGE>;

/**
 * Joins the tables with the current values: each select gets the text of its chosen option, and
 * each switch its state.
 */
const formView = (section: NotificationKind, config: NotificationValues, isSerie: boolean) => ({
  section,
  isSerie,
  selects: kinds[section].selects.map((select) => ({ ...select, text: textOf(select.options, config[select.field]) })),
  switches: switchesOf(section, isSerie).map((each) => ({ ...each, active: config[each.field] })),
  aboutToExpire: action("mirvela.loadPage", "vod_list", "vod_list", { aboutToExpire: true }),
});

/**
 * The section is part of the page's key, so each kind's form is a page apart from the choice.
 */
function addFichaNotificationConf(section: NotificationKind): void {
  const id = pageData(PAGE)?.fichaId;
  if (id) mirvela.loadPage(PAGE, `${PAGE}--${section}`, { id, section });
}

function fichaNotsSet(field: SelectField | SwitchField, value: number): void {
  const config = pageData(PAGE)?.config;
  if (config) config[field] = value;
}

/**
 * The menu gets an action for each option, which stores that option's value when chosen.
 */
function fichaNotsSelect(box: HTMLElement, field: SelectField): void {
  const { section, config } = pageData(PAGE) ?? {};
  const select = section && kinds[section].selects.find((each) => each.field === field);
  if (select) selectOne(box, select.options, config?.[field], (value) => action("fichaNotsSet", field, value));
}

/**
 * Only turning a switch on looks for rivals. Turning on "onlyPending" clicks "onlyNotSeen" if that
 * is active; a value of 0 gives an empty list, so turning off sets nothing else in motion.
 */
function fichaNotsSwitch(field: SwitchField, value: number): void {
  for (const rival of value ? rivalsOf(field) : []) {
    const other = document.querySelector<HTMLElement>(`.mainPage .fichaNots--${rival} .switch.active`);
    if (other) actions.switchClick(other);
  }
  fichaNotsSet(field, value);
}

/**
 * The kind's own code for a duplicate is answered with its own text.
 */
function fichaNotsAddNew(): void {
  const { fichaId, section, config } = pageData(PAGE) ?? {};
  if (!fichaId || !section) return;
  const { index } = mirvela.currentPageData;
  const [code, text] = kinds[section].duplicate;
  sendForm({
    name: `ficha_notifications_config_${section}`,
    version: "v1",
    vars: { method: "GET" },
    params: { fichaId, ...config },
    errors: { [code]: () => objectTo("errorFichaNotsAdd", html`${text}`, 8, false) },
    // The form is left only if it is still in front. The second check comes after that step, so
    // that the list of notifications is reloaded to show the new one.
    done() {
      if (mirvela.currentPageData.index === index) mirvela.goBack();
      if (pageData("ficha_notifications_config")) mirvela.reloadPage();
    },
  });
}

const operations = { addFichaNotificationConf, fichaNotsSet, fichaNotsSelect, fichaNotsSwitch, fichaNotsAddNew };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
