import { toList, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { writeSubtitle } from "../../shell/settingsSubtitle";
import type { FriendRequest } from "../endpoints";

/** What the settings screen has learnt for its summaries, so that the screens behind its rows open without waiting. */
export const settingsData: { friend_requests?: FriendRequest[] } = {};

mirvela.onLogout.settingsData = () => delete settingsData.friend_requests;

function friendRequestsSummary(count: number): string {
  if (count > 1) return `Tiene ${count} solicitudes de amistad`;
  return count ? "Tiene 1 solicitud de amistad" : "No tiene ninguna solicitud de amistad";
}

export function keepFriendRequests(answered: FriendRequest[]): FriendRequest[] {
  const requests = toList(answered).map((request) => ({ ...request, id: toNumber(request.id) }));
  settingsData.friend_requests = requests;
  writeSubtitle("friendRequests", friendRequestsSummary(requests.length));
  return requests;
}
