/*
 * Answers the screen of one streaming site: the titles it offers, filtered and paged by
 * `listTitles`, with the site's name and address and counts of its titles.
 */
import { sites } from "../catalogue/sites.ts";
import { kinds } from "../catalogue/title.ts";
import { listTitles } from "../filters/titleList.ts";
import { found, get } from "../server/endpoint.ts";
import { webPage } from "../server/webSite.ts";
import { releasedEpisodes } from "../titles/fichas.ts";

get("vod", "v1", (call) => {
  const { id, name, aboutToExpire } = found(sites.find(({ id }) => id === call.number("siteId")));
  const { catalogue, clock } = call.state;
  // The counts at the end use this full list, so they stay the same whatever filters the request
  // has.
  const offered = catalogue.titles.filter(({ offers }) => offers.some(({ site }) => site === id));
  // The same offer must be on this site and still have its end ahead; a title leaving another site
  // doesn't count.
  const expiring = offered.filter(({ offers }) => offers.some(({ site, expires }) => site === id && expires > clock.now()));
  const { result, pagination } = listTitles(call, call.text("order") === "about_to_expire" ? expiring : offered);
  // What is new about a series that has come back is its latest season.
  const fichas = result.fichas.map((ficha) => {
    // Takes the season of the last released episode. Titles without one get 0 and, like those in
    // their first season, go out unchanged.
    const season = releasedEpisodes(catalogue.title(ficha.id)!, call.state).at(-1)?.season ?? 0;
    return season > 1 ? { ...ficha, season } : ficha;
  });
  // Everything that isn't a series counts as a movie, documentaries included.
  const series = offered.filter(({ kind }) => kind === kinds.series).length;
  const stats = { movies: offered.length - series, series };
  return {
    result: { ...result, fichas, name, url: webPage(name, `s${id}`), orderAboutToExpire: aboutToExpire, stats },
    pagination,
  };
});
