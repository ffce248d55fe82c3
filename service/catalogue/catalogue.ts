import { People } from "./people.ts";
import { type EpisodeData, makeSeasons, type SeasonData, titleOfEpisode, titleOfSeason } from "./seasons.ts";
import type { Title } from "./title.ts";
import { makeTitles } from "./titles.ts";

/** All titles, made for one day: what is new, on air or to come lies around it. */
export class Catalogue {
  readonly titles: Title[];
  readonly people: People;
  private readonly seasons = new Map<Title, SeasonData[]>();

  constructor(readonly today: number) {
    this.titles = makeTitles(today);
    this.people = new People(this.titles);
  }

  /** Ids count from 1, in the order of the titles. */
  title(id: number): Title | undefined {
    return this.titles[id - 1];
  }

  seasonsOf(title: Title): SeasonData[] {
    const known = this.seasons.get(title);
    if (known) return known;
    const made = makeSeasons(title, this.today);
    this.seasons.set(title, made);
    return made;
  }

  /** Episodes of the numbered seasons, which are those that count. */
  episodesOf(title: Title): EpisodeData[] {
    return this.seasonsOf(title).flatMap((season) => (season.number ? season.episodes : []));
  }

  season(id: number): SeasonData | undefined {
    const title = this.title(titleOfSeason(id));
    return title && this.seasonsOf(title).find((season) => season.id === id);
  }

  episode(id: number): EpisodeData | undefined {
    const title = this.title(titleOfEpisode(id));
    return (
      title &&
      this.seasonsOf(title)
        .flatMap(({ episodes }) => episodes)
        .find((episode) => episode.id === id)
    );
  }
}
