import { type Action, action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import { fichasJs } from "../../titles/fichasJs";
import { episodeLabel } from "../../titles/marks/episodeRules";
import type { Ficha } from "../../titles/records";
import { actions } from "../../ui/actions";
import { type CommentSubject, commentSections as sections, type TitlePart } from "../records";

/** What a comment is about, as the places show it where the comment stands outside its thread. */
export interface Subject {
  name: string;
  /** "2X07" or "T2", and the name of that episode or season. */
  part?: string;
  partName?: string;
  image?: string;
  /** The four tiles of a list; empty where it has fewer titles. */
  images?: string[];
  isMember?: boolean;
  /** Opens what `name` names, and what `part` does. */
  open?: Action;
  openPart?: Action;
}

export function subjectOf(section: number | undefined, about: CommentSubject, posterSize = 100): Subject | undefined {
  const { ficha, news_item: news, person, list } = about;
  switch (section) {
    case sections.title:
    case sections.episode:
    case sections.season:
      return ficha && { ...titleSubject(ficha, posterSize), ...partOf(ficha, section) };
    case sections.news:
      return news && { name: news.title, image: news.image };
    case sections.person:
      return person && { name: person.name, image: person.image, open: action("actions.loadPerson", person.id) };
    case sections.list: {
      const images = [0, 1, 2, 3].map((i) => mirvela.posterSize(list?.images[i] ?? "", 100));
      return list && { name: list.name, images, open: action("actions.loadList", list.id) };
    }
    case sections.activity:
    case sections.wall: {
      const member = section === sections.wall ? about.userProfile : about.userActivity;
      return member && { name: member.name, image: member.avatar, isMember: true, open: action("actions.loadUser", member.id) };
    }
  }
}

const titleSubject = ({ id, title, poster }: Ficha, size: number): Subject => ({
  name: title,
  image: mirvela.posterSize(poster, size),
  open: action("fichasJs.loadFicha", id),
});

function partOf({ id, episode, season }: TitlePart, section: number): Partial<Subject> | undefined {
  if (section === sections.episode && episode) {
    const openPart = action("fichasJs.loadFicha", id, episode.season, episode.episode);
    return { part: episodeLabel(episode), partName: episode.name, openPart };
  }
  if (section === sections.season && season) {
    return { part: `T${season.season}`, partName: season.name, openPart: action("fichasJs.loadFicha", id, season.season) };
  }
}

/** A subject's name inside a sentence. */
export const nameInSentence = ({ name, open }: Pick<Subject, "name" | "open">): Markup =>
  open ? html`<a href="#" class="link" data-not-open="1" data-onclick="${open}">${name}</a>` : html`<b>${name}</b>`;

/** Lets the screens that a tap opens show their name and picture at once. */
export function cacheSubjects(all: CommentSubject[]): void {
  fichasJs.setFichasData(all.flatMap(({ ficha }) => ficha ?? []));
  actions.setListsData(all.flatMap(({ list }) => (list ? { id: list.id, name: list.name } : [])));
  actions.setUsersData(all.flatMap(({ userActivity, userProfile }) => userActivity ?? userProfile ?? []));
}
