export type NotificationKind = "release_date" | "vod_news" | "vod_expire" | "tv_broadcast";

/** What tells a title's notifications of release dates apart; of the other kinds it has one at most. */
export interface ReleaseKey {
  type: number;
  country: number;
  lang: number;
}

/** A notification as the service lists it. */
export interface TitleNotificationConfig {
  section: NotificationKind;
  data?: ReleaseKey;
  /** The service has made it by itself. */
  auto: boolean;
  /** Markup from the service. */
  title: string;
  texts: string[];
}

export type SelectField = "country" | "language" | "sites" | "warning" | "reminder";
export type SwitchField =
  "onlyNotVod" | "onlyRegularEpisodes" | "onlyFirstEpisode" | "onlyLastOfSeason" | "onlyNotSeen" | "onlyPending";

/** A notification as it is added: the fields of its kind. Switches are 1 or 0. */
export type NotificationValues = Partial<Record<SelectField | SwitchField | "type", number>>;
