/*
 * Builds the groups of rows that the settings template draws. Small helpers make each row from an
 * icon, two texts and an optional action that opens a page, a web address or a function of the
 * scope. The user's own settings are read again on each call, while the rows about the service are
 * built once, as the module loads. Summaries that the device can't know begin as a placeholder and
 * are rewritten later under the row's `live` name.
 */
import { version } from "../../../package.json";
import { type Action, action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { BarePage } from "../../app/pages/screens";
import { sectionOrderSummary } from "../../collections/myTitles/sectionOrder";
import { homeOrderSummary } from "../../discovery/home/homeOrder";
import { platform } from "../../platform";
import { settings } from "../../settings";
import { adKinds } from "../../shell/ads/adRules";
import { storedBottomNavigation } from "../../shell/bottomBar/bottomNavigation";
import { bottomNavigationSummary } from "../../shell/bottomBar/destinations";
import { nightModeSummary } from "../../shell/themes/themeChoice";
import type { IconName } from "../../ui/styles/icons";

interface Row {
  icon: IconName;
  title: string;
  summary: string;
  tap?: Action;
  /** The name under which whoever changes the setting rewrites the summary. */
  live?: string;
  /** It opens a page of the web site. */
  leaves?: true;
}

/**
 * Stands for the friend requests, sites and channels until the settings screen writes their
 * summaries, and remains if no answer comes.
 */
const UNKNOWN = "...";

/**
 * `more` is spread last, so it may add to the row or override it. A row given none has no `tap`
 * and only informs, like the one with the version.
 */
const row = (icon: IconName, title: string, summary: string, more: Partial<Row> = {}): Row => ({ icon, title, summary, ...more });
/**
 * `live` has to be the name given to `writeSubtitle`, such as "tvChannels"; with another the
 * summary would not be found. The avatar row passes none, as its text is fixed.
 */
const page = (name: BarePage, live?: string): Partial<Row> => ({ tap: action("mirvela.loadPage", name), live });
const web = (address: string): Partial<Row> => ({ tap: action("mirvela.openUrl", address), leaves: true });
const group = (title: string, ...rows: Row[]) => ({ title, rows });

/** The screen from top to bottom, with what the device itself knows of each setting. */
export const settingsGroups = () => [...ownSettings(), ...aboutTheService];

/**
 * A function, so that each opening of the screen shows the present choices and not those from when
 * the module was loaded.
 */
function ownSettings() {
  const { on, saved } = storedBottomNavigation();
  const bar = bottomNavigationSummary(on, saved);
  const night = nightModeSummary(mirvela.themeChoice());
  // With nothing stored the index is 0, the first kind. A stored value without an entry, such as
  // text that becomes NaN, finds undefined and falls back to the second kind.
  const ads = adKinds[Number(mirvela.getData("adTypeNew", 0))] ?? adKinds[1];
  // Made by hand because `page` passes nothing but a name. `fromSettings` lets the screen show the
  // requests already kept instead of asking for them again.
  const openRequests = action("mirvela.loadPage", "settings_friend_requests", false, { fromSettings: true });
  return [
    group(
      "Usuario",
      row("account_circle", "Editar avatar", "Cambie el avatar actual", page("settings_avatar")),
      row("people", "Solicitudes de amistad", UNKNOWN, { tap: openRequests, live: "friendRequests" }),
    ),
    group(
      "Navegacion",
      row("call_to_action", "Barra de navegación inferior", bar, page("settings_bottom_navigation", "bottomNavigation")),
    ),
    group("Inicio", row("home", "Orden de la página principal", homeOrderSummary(), page("settings_home_order", "homeOrder"))),
    group(
      "Inicio",
      row(
        "calendar_view_month",
        "Orden de las secciones en Tus fichas",
        sectionOrderSummary(),
        page("settings_my_fichas_order", "myFichasOrder"),
      ),
    ),
    group(
      "Vídeo bajo demanda & Televisión",
      row("ondemand_video", "Mis sitios bajo demanda", UNKNOWN, page("settings_vod", "vod")),
      row("tv", "Mis canales", UNKNOWN, page("settings_channels", "tvChannels")),
    ),
    group(
      "Modo noche",
      row("dark_mode", "Configuración del modo noche", night, page("settings_night_mode_theme", "nightModeTheme")),
    ),
    group("Anuncios", row("ad_units", "Configurar tipo de anuncios", ads, page("settings_ads", "adType"))),
  ];
}

const { webPages } = settings;

/**
 * Evaluated on import, so the helpers and `webPages` must be defined above it. The version comes
 * from the platform where it gives one, and otherwise from the package.
 */
const aboutTheService = [
  group(
    "Utilidades",
    row("no_accounts", "Dar de baja mi cuenta", "Dar de baja mi cuenta desde la Web", web(webPages.unsubscribe)),
    row(
      "call_received",
      "Importar datos",
      `Importe datos de ${settings.importSources} o de otra cuenta de Mirvela`,
      web(webPages.importData),
    ),
    row("call_made", "Exportar datos", "Exporta tus datos de Mirvela", web(webPages.exportData)),
    row("bug_report", "Reportar error", "Utilice esta función para reportar cualquier problema que encuentre en la App", {
      tap: action("settingsReportError"),
    }),
  ),
  group(
    "Información",
    row("assignment", "Términos y Condiciones", "Términos y Condiciones de la App y la Web", web(webPages.terms)),
    row("data_usage", "Datos recogidos por Mirvela", "Datos que Mirvela recoge en la App y la Web", web(webPages.dataCollected)),
    row(
      "shield_lock",
      "Ajustes de privacidad",
      "Elige cómo se usan tus datos para anuncios y contenido personalizado, medición de anuncios y contenido, etc.",
      { tap: action("settingsPrivacy") },
    ),
    row("info", "Versión de Mirvela App", `v${platform.app.version ?? version} ${settings.versionDate}`),
  ),
];
