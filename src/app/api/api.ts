import { platform } from "../../platform";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { closeButton, longHeader } from "../../ui/overlays/dialog";
import { tell } from "../../ui/overlays/tell";
import { dialogSize } from "../frame/dialogSize";
import { mirvela } from "../mirvela";
import { indexOrCurrent } from "../pages/pageIndex";
import { html } from "../templates/markup";
import type { ApiAnswer, ApiFailure, MirvelaVars, OptionalIndex, PageIndex } from "../types";
import { reactionTo, rightAnswer } from "./apiErrors";
import { tellOffline } from "./connection";
import { toList } from "./door";
import type { AnswerOf, BatchItem, CallType, EndpointName, ParamsOf, VarsOf, VersionOf } from "./endpoints";
import { isKept, keepCall } from "./keptCalls";
import { isPaused, startPause } from "./pause";
import { sendRequest } from "./request";
import { encodeParameters, requestAddress } from "./requestText";

export type ApiCallback<Answer = ApiAnswer> = (answer: Answer, vars: MirvelaVars) => void;
export type FailureCallback = (failure: ApiFailure, vars: MirvelaVars) => void;

/** `api` for the helpers that have checked the endpoint themselves. */
export type UncheckedApi = (
  vars: MirvelaVars,
  name: string,
  version: string,
  params: object,
  callback: ApiCallback,
  callbackErrors: number[],
  callbackError: ApiCallback,
  callbackErrorAll: FailureCallback,
) => XMLHttpRequest | undefined;

/** One endpoint's part of a batch answer. */
export interface BatchEntry {
  source: BatchItem;
  page: ApiAnswer | null;
}
export type BatchCallback = (source: BatchItem, page: ApiAnswer, vars: MirvelaVars) => void;

const members = {
  domain: settings.apiAddress,
  mainDomain: settings.webAddress,
  apiKey: settings.apiKey,
  /** Asks the service for debug output. */
  apiDebug: false,
  /** Until this time (whole seconds) the service wants no requests. */
  apiExceed: 0,
  appOldVersionMessageDialog: false,

  /**
   * Sends one call and returns it, to follow or abort. While the service wants no requests the call is refused, unless it may
   * wait: nothing is returned and nothing is called back. Screens call it through `ask`, `sendForm` and `loadList`.
   */
  api<Name extends EndpointName, V extends VersionOf<Name>, Type extends CallType = "get">(
    checkedVars: VarsOf<Name, V, Type>,
    name: Name,
    version: V,
    params: NoInfer<ParamsOf<Name, V, Type>>,
    callback: NoInfer<ApiCallback<AnswerOf<Name, V, Type>>> | false = false,
    callbackErrors: number[] | false = false,
    callbackError: ApiCallback | false = false,
    callbackErrorAll: FailureCallback | false = false,
  ): XMLHttpRequest | undefined {
    const vars = checkedVars as MirvelaVars;
    const index = pageOf(vars);
    if (!vars.untilAnswered && isRefused()) return undefined;
    const method = vars.method ?? "GET";
    const encoded = encodeParameters(params);
    const address = addressOf(vars, name, version, vars.getVars);
    const hasUserChanged = userChanges();
    const forget = vars.untilAnswered && vars.type === "set" && keepCall({ name, version, params, vars });
    return sendRequest({
      method,
      address: method === "GET" && encoded ? `${address}&${encoded}` : address,
      body: vars.formData ?? encoded,
      vars,
      // Another window may have made a newer call about the same.
      isPointless: () => hasUserChanged() || Boolean(vars.keptAs && !isKept(({ id }) => id === vars.keptAs)),
      isRefused,
      done(answer) {
        if (forget) forget();
        if (callback) (callback as ApiCallback)(answer, vars);
        hideSplash();
      },
      failed(failure) {
        if (forget) forget();
        mirvela.linearLoading(false, index);
        const answer = failure.responseJSON;
        if (answer && callbackError && handles(callbackErrors, answer)) callbackError(answer, vars);
        else mirvela.errorAjax(failure, false, index, vars.isForm);
        if (callbackErrorAll) callbackErrorAll(failure, vars);
      },
    });
  },

  /** Asks several endpoints in one call; refused like `api`. */
  apiMultiple(
    items: BatchItem[],
    vars: MirvelaVars = {},
    callback: BatchCallback | false = false,
    callbackEnd: ((entries: BatchEntry[], vars: MirvelaVars) => void) | false = false,
    callbackErrors: number[] | false = false,
    callbackError: BatchCallback | false = false,
    callbackErrorAll: ((failure: ApiFailure) => void) | false = false,
  ): XMLHttpRequest | undefined {
    const index = pageOf(vars);
    if (isRefused()) return undefined;
    const pages = items.map((item) => ({ ...item, version: item.version.replace(/^v/, "") }));
    return sendRequest({
      method: "POST",
      address: addressOf({ allowAnonymous: vars.allowAnonymous }, "multi_requests", "v1"),
      body: encodeParameters({ pages: JSON.stringify(pages) }),
      vars,
      isPointless: userChanges(),
      isRefused,
      done({ result }) {
        const entries = toList(result as BatchEntry[]).filter((entry) => entry.source);
        for (const { page } of entries) if (page) rightAnswer(page);
        for (const { source, page } of entries) {
          if (!page) continue;
          if (callback && !page.error?.code) callback(source, page, vars);
          else if (callbackError && handles(callbackErrors, page)) callbackError(source, page, vars);
        }
        if (callbackEnd) callbackEnd(entries, vars);
        hideSplash();
      },
      failed(failure) {
        mirvela.errorAjax(failure, true, index);
        if (callbackErrorAll) callbackErrorAll(failure);
      },
    });
  },

  /** The shared answer to failures. Other codes than the known ones are left to the caller, in silence unless it is a form. */
  errorAjax(failure: ApiFailure, _batch = false, index: OptionalIndex = false, isForm = false): void {
    switch (reactionTo(failure, isForm)) {
      case "signOut":
        mirvela.logout(false);
        break;
      case "pause":
        startPause(failure.responseJSON);
        mirvela.apiExceedError();
        break;
      case "oldVersion":
        mirvela.appOldVersionMessage();
        break;
      case "noNetwork":
        tellOffline();
        mirvela.linearLoading(false, index);
        break;
      case "error500":
        tell("error500", texts.unknown, 10, { bottom: true });
        break;
      case "error520":
        tellServerTrouble();
        break;
      case "log":
        console.error("The service's answer could not be used:", failure.status, failure.statusText);
    }
  },

  apiExceedError(): void {
    const seconds = mirvela.apiExceed - mirvela.time();
    const text = html`Está realizado demasiadas solicitudes.<br>Inténtelo de nuevo en ${seconds} segundos.`;
    tell("apiExceedError", text, seconds, { bottom: true });
  },

  /** A dialog the first time, a short reminder after that. */
  appOldVersionMessage(): void {
    if (!mirvela.loadingFirstPage) {
      // The first page, which opens as soon as the screens are there, would close the dialog.
      void mirvela.loadScreens(true).then(() => mirvela.appOldVersionMessage());
      return;
    }
    if (mirvela.appOldVersionMessageDialog) {
      tellOldVersion();
      return;
    }
    mirvela.appOldVersionMessageDialog = true;
    actions.dialog({
      header: longHeader("No se ha podido acceder a la API"),
      text: texts.update,
      buttons: [closeButton],
      ...dialogSize(innerWidth, [300, 352, 352]),
    });
  },
};

export type Api = typeof members;
Object.assign(mirvela, members);

/** Once the user has been told at length. */
export const tellOldVersion = (): void => tell("appOldVersionMessage", texts.updateAgain, 8);

export const tellServerTrouble = (): void => tell("error520", texts.server, 8, { bottom: true });

const texts = {
  unknown: html`Ha ocurrido un error desconocido. Si el problema persiste contacte con el desarrollador.`,
  server: html`Hay problemas de conexión con el servidor, por favor inténtelo más tarde.`,
  update: html`Esta utilizando una versión demasiado antigua de la app y algunas de las APIs que esta utiliza ya no están disponibles.<br><br>Si continua viendo este error es recomendable que actualice a la ultima versión de la app.`,
  updateAgain: html`Esta utilizando una versión demasiado antigua de la app, por favor actualice a la ultima versión.`,
};

/** Notes in a call's variables to which page it belongs. */
function pageOf(vars: MirvelaVars): PageIndex {
  vars.index = indexOrCurrent(vars.index);
  return vars.index;
}

function isRefused(): boolean {
  const refused = isPaused();
  if (refused) mirvela.apiExceedError();
  return refused;
}

const currentSession = (): string => mirvela.user?.sessionId ?? "";

function addressOf(vars: MirvelaVars, name: string, version: string, getVars: MirvelaVars["getVars"] = ""): string {
  return requestAddress({
    domain: mirvela.domain,
    type: vars.type ?? "get",
    name,
    version,
    apiKey: mirvela.apiKey,
    sessionId: currentSession(),
    appVersion: platform.app.version,
    anonymous: Boolean(vars.allowAnonymous) && mirvela.isAnonymous(),
    getVars: encodeParameters(getVars, true),
    debug: mirvela.apiDebug,
  });
}

const handles = (codes: number[] | false, { error }: ApiAnswer): boolean => Boolean(codes && error && codes.includes(error.code));

/**
 * Tells later whether the user has changed since now. An answer then holds the marks of somebody else, and a refused session
 * says nothing about the present one.
 */
function userChanges(): () => boolean {
  const sessionId = currentSession();
  return () => sessionId !== currentSession();
}

function hideSplash(): void {
  if (!mirvela.hiddenSplashScreen) setTimeout(mirvela.hideSplashScreen, 100);
}
