import type { Trailer } from "../../src/discovery/whatsOn/trailers/records.ts";
import { Random } from "../catalogue/random.ts";
import type { Title } from "../catalogue/title.ts";
import { coverImage } from "../pictures/images.ts";
import { DAY } from "../server/clock.ts";

export interface TrailerData {
  trailer: Trailer;
  title: Title;
  /** The code by which the feed is filtered. */
  language: number;
  published: number;
}

const languages = ["V.O", "Español", "Español latino", "Subtitulado", "Subtitulado al español", "Subtitulado al español latino"];
const cuts = ["Trailer oficial", "Teaser", "Trailer final"];

/** The videos are invented, so their pages are too. */
const videoSites = ["youtube", "youtube", "dailymotion", "videoteca"];

/** A title's trailers; a trailer's id is ten times its title's, and its place among them. */
export function trailersOf(title: Title): TrailerData[] {
  const random = new Random(title.id * 53);
  const count = title.scene ? 3 : random.int(title.popularity > 60 ? 1 : 0, 2);
  const premiere = title.run?.starts.at(-1) ?? title.released;
  return cuts.slice(0, count).map((cut, i) => {
    const id = title.id * 10 + i;
    const site = videoSites[(title.id + i) % videoSites.length]!;
    const externalId = `mv${id}`;
    const language = random.pick([1, 1, 2, 2, 2, 3, 4, 5, 6]);
    const trailer = {
      id,
      title: `${title.name} | ${cut}`,
      description: `${cut} (${languages[language - 1]})`,
      image: coverImage(title.id).replace("/full/", "/700/"),
      url: `https://videos.example/${site}/${externalId}`,
      site,
      externalId,
    };
    return { trailer, title, language, published: premiere - random.int(10, 200) * DAY };
  });
}
