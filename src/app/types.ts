import type { IconName } from "../ui/styles/icons";
import type { Action } from "./actions/action";
import type { RecordName } from "./api/overlaps";
import type { PageName, ParametersOf, SharedData } from "./pages/screens";
import type { Markup } from "./templates/markup";
import type { Template } from "./templates/templates";

/** A page's number for the whole run; 0 is a page, only false or an absent value means "none". */
export type PageIndex = number;
export type OptionalIndex = PageIndex | false | undefined;

export type Parameters = Record<string, unknown>;

export interface HeaderButton {
  materialIcon?: IconName;
  html?: Markup;
  class?: string;
  buttonText?: string;
  iconText?: string;
  function?: Action;
  touchEffect?: boolean;
  disabled?: boolean;
  /** For a button that is on or off. */
  pressed?: boolean;
  width?: number;
  /** What a screen reader says for a button without a text. */
  label?: string;
}

/** Laid out from the right edge, in the record's order. */
export interface HeaderButtons {
  not?: true;
  search?: true;
  more?: Action;
  [name: string]: HeaderButton | Action | true | undefined;
}

export type HeaderKind = "normal" | "goBack" | "close" | "immersive" | "input";

/** What a page asks of its frame and of the shell around it. */
export interface PageConfig {
  title?: Markup;
  /** Screen name for analytics, where it differs from the title. */
  titleFB?: string;
  header?: HeaderKind | false;
  headerButtons?: HeaderButtons | false;
  headerNotShadow?: boolean;
  headerTransparent?: boolean;
  headerImmersive?: boolean;
  headerInput?: boolean;
  headerColor?: string;
  closeFunction?: Action;
  goBackFunction?: Action;
  reloadable?: boolean;
  reloadablePosition?: "top" | "bottom";
  bottomNavigation?: boolean;
  allowAnonymous?: boolean;
  hideHeaderScroll?: boolean;
  startHideHeaderIn?: number;
  rightMenu?: boolean;
  rightMenuOnclick?: Action;
  statusBar?: "white" | "black";
  navigationBar?: "white" | "black" | "pureBlack";
  ads?: boolean;
  webViewUrl?: boolean;
  contentSafeArea?: boolean;
  actionSheetStandar?: boolean;
  floatTab?: boolean;
  floatTabMargin?: Record<string, number>;
  removePrevHistoryKey?: string;
  runAtTheEnd?: boolean;
  upAnimation?: boolean;
}

export interface WindowSize {
  width: number;
  height: number;
}

/** One open page: the current one, one behind it in the history, or one left a short while ago. */
export interface PageData {
  page: PageName | false;
  historyKey: string | false;
  parameters: Parameters | false;
  config: PageConfig;
  index: PageIndex;
  currentScroll: HTMLElement | false;
  currentScrollName: string;
  scrolls: Record<string, number>;
  headerScrollStatus: number;
  windowSize: WindowSize;
  /** What shared mechanisms keep here; `pageData` answers it with the page's own fields. */
  data: SharedData;
  goBackData: { fichasLoadedInAnotherIndex: boolean };
  removedHistory: boolean;
  removedTime?: number;
}

export interface GoBackInfo {
  windowSizeChanged: boolean;
  fichasLoadedInAnotherIndex: boolean;
}

/** In the place of a page's name, for code that serves all pages and knows the parameters of none. */
export type AnyPage = "any page";
type OpenedWith<Name> = Name extends PageName ? ParametersOf<Name> : Parameters | false;

/** What a page does once its frame stands. */
export interface PageScript<Name extends PageName | AnyPage> {
  /** Fills the page's content; `mirvela.template` renders it by the page's name. */
  template?: Template;
  load: (parameters: OpenedWith<Name>, reload?: boolean) => void;
  goBack?(info: GoBackInfo): void;
  /** Runs just before the page stops being current. */
  leaving?(): void;
}

export interface PageRegistration<Name extends PageName | AnyPage = AnyPage> extends PageScript<Name> {
  config: (parameters: OpenedWith<Name>) => PageConfig;
}

/** A page whose own script comes when it is first opened. */
export interface LaterPage<Name extends PageName | AnyPage> {
  config: (parameters: OpenedWith<Name>) => PageConfig;
  script(): Promise<{ default: PageScript<Name> }>;
}

export interface Pagination {
  results: number;
  next: number;
}

export interface ApiAnswer<Result = unknown> {
  result: Result;
  pagination?: Pagination;
  error?: { code: number };
  requests?: { blockExpiresIn?: number };
}

/** Travels with a call and comes back in its callbacks. */
export interface MirvelaVars {
  index?: PageIndex | false;
  type?: "get" | "set";
  method?: "GET" | "POST";
  getVars?: object | string;
  formData?: FormData;
  upload?: boolean;
  /**
   * The user has sent it: a refusal that nobody handles is told, where other calls are silent. `sendForm` says so, and `ask` of
   * type "set" with a loading bar.
   */
  isForm?: boolean;
  xhr?: () => XMLHttpRequest;
  allowAnonymous?: boolean;
  /** What the call asks for or changes. It ends an earlier call about the same that still waits for its answer. */
  subject?: string;
  /**
   * The call says how a thing shall be, so it may go out twice: when it finds no network, no answer comes or the service wants a
   * pause, it goes out again later, until it has been answered.
   */
  untilAnswered?: boolean;
  /** The app has been closed before the call was answered, and finds it under this name in the store. */
  keptAs?: string;
  /** Runs when it has to go out again later. */
  waits?(): void;
  /** Runs each time it goes out. */
  goesOut?(): void;
  /** The records that the call changes. */
  changes?: readonly RecordName[];
  /** Shows the change once more, for when an answer had to be drawn that may not know of it. */
  showAgain?(): void;
  /** What the call tells of, such as each episode that it marks. It goes out after earlier calls about any of that. */
  inTurn?: readonly string[];
  /** The records that the answer tells of: one that is older than the user's changes to them is asked for again. */
  brings?: readonly RecordName[];
  /** The answer fills a form that is sent as a whole, so it has to know of every change to these records. */
  fillsForm?: boolean;
}

export interface ApiFailure {
  responseJSON?: ApiAnswer;
  status: number;
  readyState: number;
  statusText: string;
}

export interface UserSession {
  id: number;
  sessionId: string;
  name: string;
  email: string;
  avatar: string;
  /** Seconds to add to the device's clock to get the user's clock as the service sees it. */
  dateOffset: number;
  registrationDate?: { unix: number };
  onboardingShown?: boolean;
}
