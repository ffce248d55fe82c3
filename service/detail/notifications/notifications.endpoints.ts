/*
 * Keeps, for each user and title, which events the user wants to hear of, and whether notices are
 * on at all. Every handler goes through `settingsOf`, which creates the entry on first use and
 * afterwards hands out the same stored object, so that changes made to it last. `listed` turns
 * chosen values into an entry with its texts, and `identity` decides whether two entries are the
 * same, both when adding and when deleting. The add and delete endpoints are registered once per
 * kind in a loop.
 */
import { kinds, switchesOf } from "../../../src/detail/notifications/kinds.ts";
import type { NotificationKind, NotificationValues, TitleNotificationConfig } from "../../../src/detail/notifications/records.ts";
import { type Call, get, refuse, set } from "../../server/endpoint.ts";
import { part } from "../../server/part.ts";
import { titleOf } from "../../titles/titles.endpoints.ts";

interface Settings {
  actived: boolean;
  notifications: TitleNotificationConfig[];
}

const headings: Record<NotificationKind, string> = {
  release_date: "Después de la <b>fecha</b> de estreno",
  vod_news: "Cuando esté disponible en <b>VOD</b>",
  vod_expire: "Antes de expirar en <b>VOD</b>",
  tv_broadcast: "Antes de una emisión en <b>TV</b>",
};

/**
 * Texts come from two sources: the label of the option chosen in each select, then the label of
 * each switch that is on. A value that matches no option adds no text. Only a release date carries
 * `data`, in which absent fields become 0 and `language` is renamed `lang`.
 */
function listed(section: NotificationKind, values: NotificationValues, isSerie: boolean, auto = false): TitleNotificationConfig {
  const { type = 0, country = 0, language: lang = 0 } = values;
  const texts = [
    ...kinds[section].selects.flatMap(({ field, options }) => options.find(([value]) => value === values[field])?.[1] ?? []),
    ...switchesOf(section, isSerie).flatMap(({ field, label }) => (values[field] ? label : [])),
  ];
  return {
    section,
    auto,
    title: headings[section],
    texts,
    data: section === "release_date" ? { type, country, lang } : undefined,
  };
}

const allSettings = part(() => new Map<string, Settings>());

/** Of a title that he follows or means to see, a user hears without asking for it. */
function settingsOf(call: Call<"fichaId">): Settings {
  // The automatic entry is only a default for the first call. Once stored, the settings win, so
  // marking the title later adds nothing, and a deleted automatic entry does not come back.
  const { id, run } = titleOf(call, call.number("fichaId"));
  const key = `${call.account.id} ${id}`;
  const isAwaited = ["following", "pending"].includes(call.account.library.marks.get(id)?.mark ?? "");
  const notifications = isAwaited ? [listed("vod_news", kinds.vod_news.values, Boolean(run), true)] : [];
  const settings = allSettings(call.state).get(key) ?? { actived: true, notifications };
  allSettings(call.state).set(key, settings);
  return settings;
}

/**
 * Without `data` the key is the section alone, as in "vod_news,,,", so those kinds can be held
 * only once per title. Release dates may repeat with another type, country or language. `auto` is
 * left out, so the automatic entry also counts as a duplicate.
 */
const identity = ({ section, data }: Pick<TitleNotificationConfig, "section" | "data">): string =>
  [section, data?.type, data?.country, data?.lang].join();

get("ficha_notifications_config", "v1", (call) => ({ result: settingsOf(call) }));
// `Object.assign` changes the stored object itself and returns it, so one step both saves and
// answers.
set("ficha_nots_active", "v1", (call) => ({ result: Object.assign(settingsOf(call), { actived: true }) }));
set("ficha_nots_disable", "v1", (call) => ({ result: Object.assign(settingsOf(call), { actived: false }) }));

for (const section of Object.keys(kinds) as NotificationKind[]) {
  set(`ficha_notifications_config_${section}`, "v1", (call) => {
    // The kind's default values name the fields that the request must be read for.
    const fields = Object.keys(kinds[section].values) as (keyof NotificationValues)[];
    const values = Object.fromEntries(fields.map((field) => [field, call.number(field)]));
    const added = listed(section, values, Boolean(titleOf(call, call.number("fichaId")).run));
    const { notifications } = settingsOf(call);
    if (notifications.map(identity).includes(identity(added))) throw refuse(kinds[section].duplicate[0]);
    // Pushes into the stored array, so no further saving is needed.
    notifications.push(added);
    return { result: true };
  });

  set(`delete_ficha_notifications_config_${section}`, "v1", (call) => {
    const data = { type: call.number("type"), country: call.number("country"), lang: call.number("lang") };
    // Must mirror `listed`: `data` only for a release date, or the keys would not match and
    // nothing would be deleted.
    const deleted = identity({ section, data: section === "release_date" ? data : undefined });
    const settings = settingsOf(call);
    settings.notifications = settings.notifications.filter((each) => identity(each) !== deleted);
    return { result: true };
  });
}
