/*
 * Composes the notifications that the demo user finds at the start, out of members,
 * recommendations, comments, badges and titles. fromMembers, onBadges and onTitle only say what
 * happened; sampleNotifications joins their lists and derives id, time and read state from the
 * position. The order of the entries therefore decides which are newest and which are still
 * unread.
 */
import { html } from "../../src/app/templates/markup.ts";
import { siteWithId } from "../catalogue/sites.ts";
import type { Title } from "../catalogue/title.ts";
import { commentSections, commentsOf } from "../community/comments.ts";
import { plainText } from "../community/markdown.ts";
import { recommendationsOf } from "../discovery/recommendations.ts";
import { badgesOf, earned } from "../members/badges.ts";
import { posterImage, siteImage } from "../pictures/images.ts";
import { part } from "../server/part.ts";
import type { State } from "../server/state.ts";
import { WEB } from "../server/webSite.ts";
import type { User } from "../users/users.ts";
import type { News, Stored } from "./notifications.ts";

const pictured = ({ id }: Title) => ({ id, poster: posterImage(id) });

function fromMembers(state: State, to: User): News[] {
  const { users, catalogue } = state;
  // Throws when the login is unknown, so these members have to exist among the sample users.
  const member = (login: string) => users.withLogin(login)!.ref;
  const [bruno, nerea, teo, ohara] = [member("bruno"), member("nerea"), member("teo"), member("ohara")];
  const added = catalogue.titles[8]!;
  // The last recommendation, or an empty list, in which case the entries below move up by one.
  const gifts = recommendationsOf(state).to(to).slice(-1);
  // Only replies on title pages will do, because pageId is looked up as a title further down.
  const replies = commentsOf(state).all.filter(
    ({ parent, by, section }) => parent?.by === to && state.relations.areFriends(to, by) && section === commentSections.title,
  );
  // With a recommendation the unread three are that, the friend request and the letter; without
  // one, whatever follows the letter takes the third place. The letter points to thread 1, the
  // first of the threads written by hand, which nerea began.
  return [
    ...gifts.map(({ by, title }) => ({
      section: 4,
      title: html`${by.name}`,
      text: html`Te ha recomendado <b>${title.name}</b>`,
      recommendation: { by: by.ref, fichas: [pictured(title)] },
    })),
    {
      section: 3,
      type: 1,
      title: html`${bruno.name}`,
      text: html`Te ha enviado una solicitud de amistad`,
      friendRequest: { by: bruno },
    },
    {
      section: 2,
      title: html`${nerea.name}`,
      text: html`Te ha escrito: Maratón del viernes`,
      privateMessage: { id: 1, by: nerea },
    },
    ...replies.slice(0, 2).map(({ id, by, text, pageId }) => ({
      section: 1,
      title: html`${by.name}`,
      text: html`Ha respondido a tu comentario: «${plainText(text)}»`,
      comment: { id, by: by.ref, ficha: pictured(catalogue.title(pageId)!) },
    })),
    {
      section: 6,
      title: html`${teo.name}`,
      text: html`Ha añadido <b>${added.name}</b> a la lista <a href="${WEB}/para-un-domingo-de-lluvia-l1" target="_blank">Para un domingo de lluvia</a>`,
      list: { id: 1, by: teo, addedFichas: [pictured(added)] },
    },
    {
      section: 3,
      type: 2,
      title: html`${ohara.name}`,
      text: html`Ha aceptado tu solicitud de amistad`,
      friendRequest: { by: ohara },
    },
    { section: 13, title: html`Novedades`, text: html`Hemos renovado las normas de la comunidad.`, link: `${WEB}/normas` },
    { section: 9, title: html`Reporte revisado`, text: html`Gracias por avisar: ya hemos corregido la ficha.` },
  ];
}

/**
 * At most one entry, for the first badge earned; a user without badges adds none.
 */
const onBadges = (state: State, to: User): News[] =>
  earned(badgesOf(to, state))
    .slice(0, 1)
    .map(({ groupId, value, name, image }) => ({
      section: 12,
      title: html`Nueva insignia`,
      text: html`Has conseguido <b>${name}</b>`,
      image,
      badge: { groupId, value },
    }));

function onTitle(title: Title): News {
  const site = siteWithId(title.offers[0]?.site ?? 0);
  const about = { title: html`${title.name}`, ficha: pictured(title) };
  // Titles whose id divides by three get news of their release even when they have a site, which
  // mixes both kinds: with a site, title 6 lands in section 8 and title 7 in section 11.
  if (!site || title.id % 3 === 0) return { ...about, section: 8, text: html`Hay novedades sobre su estreno` };
  return { ...about, section: 11, text: html`Ya está disponible en ${site.name}`, site: { image: siteImage(site.id) } };
}

/** What the demo user has from the start, the newest first; the first three are those that light his bell. */
export const sampleNotifications = part((state): Stored[] => {
  const to = state.users.withLogin("demo")!;
  const all = [...fromMembers(state, to), ...onBadges(state, to), ...state.catalogue.titles.slice(0, 40).map(onTitle)];
  // The gaps widen with the square of the position: 10 minutes ago, then 1 hour, then 3.5 hours.
  // Id 1 is the newest, so here ids rise as times fall. Positions 0 to 2 are left unread.
  return all.map((news, i) => ({ id: i + 1, to, unix: state.clock.now() - 600 - 3000 * i * i, viewed: i >= 3, news }));
});
