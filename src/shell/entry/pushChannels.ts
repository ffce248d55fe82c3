/*
 * Brings the phone's notification channels in line with the table of names: it creates them, sets
 * the default one, then deletes those it doesn't know. Each call catches its own failure, so one
 * refused channel doesn't keep the others from being handled.
 */
import type { PushChannel, PushFacility } from "../../platform/platform";

/** Kinds of notifications that the phone's settings list and silence one by one; the service names one in each message. */
const names: Record<string, string> = {
  v2_channel0: "Comentarios en tu perfil, en tus listas, etc",
  v2_channel1: "Menciones en comentarios",
  v2_channel2: "Respuestas a tus comentarios",
  v2_channel3: "Respuestas en comentarios en los que ha participado",
  v2_channel7: "Me gustas a tus comentarios",
  v2_channel4: "Mensajes privados",
  v2_channel5: "Solicitudes de amistad",
  v2_channel6: "Recomendaciones",
  v2_channel8: "Nuevas fichas en las listas que sigue",
  v2_channel11: "Resolución de reportes",
  v2_channel9: "Estrenos de capítulos y películas",
  v2_channel10: "Nuevos mensajes de los chats en los que participa",
  v2_channel12: "Recordatorios y avisos de emisiones en TV",
  v2_channel13: "Nuevo contenido y contenido a punto de expirar en VOD",
  v2_channel14: "Nuevas insignias conseguidas",
};

const channel = (id: string, name: string): PushChannel => ({
  id,
  name,
  description: name,
  importance: 4,
  vibration: true,
  visibility: 1,
});

const channels = Object.entries(names).map(([id, name]) => channel(id, name));
const defaultChannel = channel("fcm_default_channel", "Otras notificaciones");
/**
 * Includes the default channel, which the clean-up would otherwise delete when the phone lists it.
 * Channels are compared by id alone, so changing an id in the table creates a new channel and
 * deletes the old one.
 */
const known = new Set([defaultChannel, ...channels].map(({ id }) => id));

/** Creates the channels of this version and takes away those that earlier ones have left. */
export async function setUpChannels(push: PushFacility): Promise<void> {
  for (const each of channels) await push.createChannel(each).catch(console.error);
  await push.setDefaultChannel(defaultChannel).catch(console.error);
  // A failed listing counts as an empty one, so nothing is deleted then.
  const found = await push.listChannels().catch((error) => {
    alert(`List channels error: ${error}`);
    return [];
  });
  for (const { id } of found) if (!known.has(id)) await push.deleteChannel(id).catch(console.error);
}
