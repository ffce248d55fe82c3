/*
 * Types the requests that read, switch on or off, add and delete a title's notifications.
 */
import type { Put } from "../../app/api/endpoints";
import type { NotificationValues, ReleaseKey, TitleNotificationConfig } from "./records";

type OfTitle = { fichaId: number };
type Add = Put<"v1", OfTitle & NotificationValues>;
/**
 * The release key is optional, so the type alone does not demand it for a release date.
 */
type Delete = Put<"v1", OfTitle & Partial<ReleaseKey>>;

declare module "../../app/api/endpoints" {
  interface Endpoints {
    ficha_notifications_config: Get<"v1", OfTitle, { notifications: TitleNotificationConfig[]; actived: boolean }>;
    ficha_nots_active: Put<"v1", OfTitle>;
    ficha_nots_disable: Put<"v1", OfTitle>;
    /**
     * The ends of these names must match the kinds, as the form builds the name from its section.
     */
    ficha_notifications_config_release_date: Add;
    ficha_notifications_config_vod_news: Add;
    ficha_notifications_config_vod_expire: Add;
    ficha_notifications_config_tv_broadcast: Add;
    delete_ficha_notifications_config_release_date: Delete;
    delete_ficha_notifications_config_vod_news: Delete;
    delete_ficha_notifications_config_vod_expire: Delete;
    delete_ficha_notifications_config_tv_broadcast: Delete;
  }
}
