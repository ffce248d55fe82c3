/**
 * All that the app asks of the phone, facility by facility. The browser, the real phone and the simulated phone each answer
 * it in their own way; a facility that one of them lacks is absent, and callers test for that.
 */
export interface Platform {
  device: {
    model: string;
    /** System version text, such as "13" or "16.4.1". */
    version: string;
    vendor: string;
  };
  app: {
    version?: string;
    packageId: string;
    /** Ends the app; answers false where the system leaves that to the user. */
    exit(): boolean;
    onPause(listener: () => void): void;
    onResume(listener: () => void): void;
    onBackButton(listener: () => void): void;
  };
  keyValue: KeyValueStore;
  database?: DatabaseFacility;
  files: { readBundle(path: string): Promise<string> };
  statusBar?: {
    overlay(): void;
    /** Light icons (for dark grounds) or dark ones. */
    lightContent(): void;
    defaultContent(): void;
    height(): Promise<number>;
  };
  navigationBar?: {
    size(): Promise<BarSize>;
    background(colour: string, lightBar: boolean, drawBehind: boolean): void;
  };
  splash?: { hide(): void };
  keyboard?: {
    onShow(listener: (event: { keyboardHeight: number }) => void): void;
    onHide(listener: () => void): void;
    isVisible(): boolean;
    hide(): void;
    hideAccessoryBar(): void;
  };
  /** Android's own report of day and night; iOS and browsers answer the media query. */
  darkMode?: {
    isAvailable(): Promise<boolean>;
    isDark(): Promise<boolean>;
    onChange(listener: (dark: boolean) => void): void;
  };
  haptics?: { impact(style: ImpactStyle): void; selection(): void };
  push?: PushFacility;
  analytics?: { setCollection(on: boolean): void; setScreen(name: string): void };
  browser: { open(address: string): void };
  launcher?: { launch(request: { address: string; packageName?: string; newTask: true }): Promise<void> };
  links?: {
    on(route: LinkRoute, listener: (address: string) => void): void;
    /** One has launched the app, and nobody has listened for it yet. */
    isWaiting(): boolean;
  };
  shortcuts?: {
    isSupported(): Promise<boolean>;
    publish(shortcuts: PublishedShortcut[]): Promise<void>;
    /** The intent that launched the app, if any, and every later one. */
    onIntent(listener: (intent: { action?: string; extras?: Record<string, unknown> }) => void): void;
  };
  review?: {
    isAvailable(): boolean;
    /** Calls back with what the store reports; iOS says "shown". */
    request(report: (answer: string) => void): void;
    openStorePage?(): void;
  };
  ads?: AdFacility;
  share?: {
    /** The system's share sheet. */
    send(content: SharedContent): Promise<void>;
    instagramStory?(story: Story): Promise<void>;
  };
  photos?: {
    /** One picture of the library as a JPEG in base64, scaled to fit; null when the user changes their mind. */
    pickPicture(options: PictureOptions): Promise<string | null>;
    /** One item of the library as it is (a moving GIF), at an address that the page can fetch; null as above. */
    pickFile(): Promise<string | null>;
  };
  clipboard: { write(text: string): Promise<void> };
  /** A notification that the app itself shows. */
  notify?(notification: Record<string, unknown>): void;
  /** The system's own palette by day and by night: colours by their role, such as "on-primary". */
  dynamicColours?(): Promise<{ light: Record<string, string>; dark: Record<string, string> }>;
}

export type PlatformName = "browser" | "android" | "ios";
/** What an address of the service's web site shows, by the name under which the phone delivers it. */
export type LinkRoute = "ficha" | "user" | "list" | "vod" | "comment";
export type ImpactStyle = "rigid" | "heavy" | "medium" | "light" | "soft";

export interface BarSize {
  height: number;
  width: number;
  position: "bottom" | "left" | "right";
  /** All that the phone keeps for itself beside the app: the camera's hole may lie opposite the bar. */
  sides?: { left: number; right: number };
}

export interface SharedContent {
  message: string;
  subject?: string;
  url?: string;
  /** Pictures as data addresses. */
  files?: string[];
}

/** The pictures are data addresses. */
export interface Story {
  appId: string;
  stickerImage: string;
  backgroundImage: string;
}

export interface PictureOptions {
  /** From 1 to 100. */
  quality: number;
  width?: number;
  height?: number;
  /** The user may crop it first. */
  edit?: boolean;
}

export interface KeyValueStore {
  keys(): Promise<string[]>;
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
}

export interface DatabaseFacility {
  /** Fails for a damaged file, so that the store can make it anew. */
  open(name: string): Promise<Database>;
  /** Deletes the file; fails when there is none. */
  remove(name: string): Promise<void>;
  info(name: string): Promise<DatabaseFile>;
  /** Writes a text over the beginning of the file: the debug screen's way to a broken database. */
  overwrite(name: string, text: string): Promise<void>;
  /** The binding's own checks, for error reports. */
  echoTest(): Promise<unknown>;
  selfTest(): Promise<unknown>;
}

export interface DatabaseFile {
  path: string;
  /** The address under which the web view knows the file. */
  address: string;
  size: number;
}

export interface Database {
  /** Runs one statement in its own transaction; statements run in the order in which they were issued. */
  run(sql: string, values?: (string | number | null)[]): Promise<Record<string, unknown>[]>;
}

export interface PushChannel {
  id: string;
  name: string;
  description: string;
  importance: number;
  vibration: boolean;
  visibility: number;
}

export interface PushFacility {
  requestPermission(): Promise<void>;
  token(): Promise<string>;
  onToken(listener: (token: string) => void): void;
  onMessage(listener: (payload: Record<string, any>) => void, onError: (error: unknown) => void): void;
  /** A tapped message has launched the app, and nobody has listened for it yet. */
  isWaiting(): boolean;
  createChannel(channel: PushChannel): Promise<void>;
  setDefaultChannel(channel: PushChannel): Promise<void>;
  listChannels(): Promise<{ id: string }[]>;
  deleteChannel(id: string): Promise<void>;
}

export interface PublishedShortcut {
  id: string;
  shortLabel: string;
  longLabel: string;
  intent: { action: string; extras: Record<string, string> };
  iconBitmap?: string;
  iconAdaptiveBitmap?: string;
}

export interface AdFacility {
  start(): Promise<void>;
  /** The iOS tracking answer: 0 not determined, 1 restricted, 2 denied, 3 authorised. */
  requestTracking?(): Promise<number>;
  /** Shows the service's own consent form again; answers whether this user has one. */
  reopenConsentForm?(): Promise<boolean>;
  banner?(options: Record<string, unknown>): AdUnit;
  configureBanner?(options: { offset: number }): void;
  interstitial?(options: Record<string, unknown>): AdUnit;
  webView?(options: Record<string, unknown>): {
    addAd(slot: Record<string, unknown>): void;
    /** Returns the resulting virtual address. */
    setPage(name: string, parameters: Record<string, unknown>): string;
    /** The host's own tools for trying it out, where it has them. */
    checkIntegration?(): Promise<unknown>;
    originalHref?(): string;
    restoreHref?(): string;
    replaceState?(address: string): void;
  };
}

export interface AdUnit {
  on(event: "load" | "loadfail" | "size" | "dismiss", listener: (event?: { height?: number }) => void): void;
  load(): Promise<void>;
  show(): Promise<void>;
  hide(): Promise<void>;
}
