/*
 * Plays the phone's push service in memory. The app gets `facility`, while the code that steers
 * the simulation keeps `messages` and `newToken` to send things to it through the same signals.
 */
import type { PushChannel, PushFacility } from "../platform";
import { signal } from "../signal";

export function createPush() {
  const messages = signal<Record<string, unknown>>();
  const tokens = signal<string>();
  const channels = new Map<string, PushChannel>();
  let token = "simulated-push-token";
  tokens.fire(token);

  // A channel with an id already in the map replaces the earlier one.
  const addChannel = async (channel: PushChannel) => void channels.set(channel.id, channel);
  const facility: PushFacility = {
    requestPermission: async () => {},
    token: async () => token,
    onToken: tokens.on,
    onMessage: messages.on,
    isWaiting: messages.isWaiting,
    createChannel: addChannel,
    setDefaultChannel: addChannel,
    listChannels: async () => [...channels.values()],
    deleteChannel: async (id) => void channels.delete(id),
  };
  return {
    facility,
    messages,
    newToken(newToken: string): void {
      // Set before the signal fires, so a listener that asks `token()` gets the new value.
      token = newToken;
      tokens.fire(token);
    },
  };
}

export type Push = ReturnType<typeof createPush>;
