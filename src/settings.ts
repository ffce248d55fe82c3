/**
 * Everything that the build can set. Values come from the environment or a `.env` file under the names below; without
 * them the app talks to the origin that served it.
 */
const env = import.meta.env as Record<string, string | undefined>;

const origin = globalThis.location?.origin ?? "";

const webAddress = env.VITE_WEB_ADDRESS || "https://www.mirvela.example";
const accountPage = (mode: string): string => `${webAddress}/settings.php?module=profile&mode=${mode}`;
const webSocket = (port: number): string => (env.VITE_WEB_ADDRESS ? `wss://${new URL(webAddress).hostname}:${port}/` : "");

export const settings = {
  /** Base address of the service's API. */
  apiAddress: env.VITE_API_ADDRESS || origin,
  /** The service's web site: links to it open in the app, and shared links start with it. */
  webAddress,
  /** The pages of that site which the app sends its users to. */
  webPages: {
    password: `${webAddress}/ucp.php?mode=sendpassword`,
    terms: `${webAddress}/terms_and_conditions.php`,
    dataCollected: `${webAddress}/data_collected.php`,
    unsubscribe: accountPage("unsubscribe"),
    importData: accountPage("import_data"),
    exportData: accountPage("my_data"),
    tests: `${webAddress}/tests.php?showIframe=1`,
    referrer: `${webAddress}/referer_info.php`,
  },
  /** The services whose data the web site can import, as the settings screen names them. */
  importSources: env.VITE_IMPORT_SOURCES || "Cinedario, Serieteca, Filmario",
  /** The day of the build, unless another is set. */
  versionDate: env.VITE_VERSION_DATE || env.VITE_BUILD_DATE || "",
  /** Application keys, each 24 lowercase hexadecimal digits. */
  apiKey: env.VITE_API_KEY || "0123456789abcdef01234567",
  apiKeyIos: env.VITE_API_KEY_IOS || "76543210fedcba9876543210",
  /** The service's sockets listen at the host of its web site; without that address, on the two ports after the API's. */
  chatSocket: env.VITE_CHAT_SOCKET || webSocket(8443),
  notificationSocket: env.VITE_NOTIFICATION_SOCKET || webSocket(2053),
  packageId: env.VITE_PACKAGE_ID || "com.mirvela.app",
  storePage: env.VITE_STORE_PAGE || "https://play.google.com/store/apps/details?id=com.mirvela.app",
  socialAddress: env.VITE_SOCIAL_ADDRESS || "https://social.example/mirvela",
  boardAddress: env.VITE_BOARD_ADDRESS || "https://board.example/mirvela",
  /** The outside database from whose links missing titles are added. */
  filmDatabaseAddress: env.VITE_FILM_DATABASE_ADDRESS || "https://filmaffinity.example/",
  markdownHelp: env.VITE_MARKDOWN_HELP || "https://es.wikipedia.org/wiki/Markdown",
  /** The GIF service: where it is asked, where its pictures are, and its key of 32 letters and digits. */
  gifApi: env.VITE_GIF_API || `${env.VITE_API_ADDRESS || origin}/gifs`,
  gifMedia: env.VITE_GIF_MEDIA || `${env.VITE_API_ADDRESS || origin}/gifs`,
  gifKey: env.VITE_GIF_KEY || "0123456789abcdef0123456789abcdef",
  /** Names the app to the story share of Instagram. */
  facebookAppId: env.VITE_FACEBOOK_APP_ID || "",
  administratorId: Number(env.VITE_ADMINISTRATOR_ID || 2),
  debuggerId: Number(env.VITE_DEBUGGER_ID || 50),
  consentScript: env.VITE_CONSENT_SCRIPT || "",
  adScript: env.VITE_AD_SCRIPT || "",
  adClient: env.VITE_AD_CLIENT || "",
  /** Ad identifiers as JSON: `{ banner, interstitial, webview: { <placement>: <id> } }`, one set for each platform. */
  ads: env.VITE_ADS || "{}",
  adsIos: env.VITE_ADS_IOS || "{}",
};
