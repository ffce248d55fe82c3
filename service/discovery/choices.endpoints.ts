/*
 * Saves what an account chooses about its sites and channels. The account's sets are changed in
 * place by `keep`, which leaves the ids that were not sent as they were, while the order of the
 * sites is replaced whole.
 */
import { set } from "../server/endpoint.ts";

set("user_vod_sites", "v1", (call) => {
  const { account } = call;
  keep(account.hiddenSites, call.record("hidden"), "1");
  // The set holds the silent ones, so it is "0" that adds an id here.
  keep(account.silentSites, call.record("notifications"), "0");
  // Each id comes with its place: { 5: "2", 8: "1" } becomes [8, 5].
  account.siteOrder = Object.entries(call.record("order"))
    .sort(([, one], [, other]) => Number(one) - Number(other))
    .map(([id]) => Number(id));
  return { result: true };
});

set("user_channels", "v1", (call) => {
  keep(call.account.hiddenChannels, call.record("channels"), "0");
  return { result: true };
});

/** Of the ids that were sent, the set keeps those with that value. */
function keep(ids: Set<number>, sent: Record<string, string>, wanted: string): void {
  for (const [id, value] of Object.entries(sent)) {
    if (value === wanted) ids.add(Number(id));
    else ids.delete(Number(id));
  }
}
