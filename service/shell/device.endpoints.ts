import { get, set } from "../server/endpoint.ts";

/** What the app tells the service about its phone and its own troubles. Nothing here depends on it later. */

const noted = () => ({ result: true });

set("fcm_token", "v1", noted);
set("delete_fcm_token", "v1", noted, { open: true });
set("report_error", "v1", noted, { open: true });

get("apple_vod", "v1", () => ({ result: { active: true, forceDisableLocal: false } }), { open: true });
