/*
 * Draws a person's page in two stages and lets the user score the person or mark a favourite.
 * `personFirstLoad` lays the page out from a name already at hand, and `show` fills it when the
 * answer comes, doing the first stage itself if it hasn't been done. The `Person` kept in the page
 * data is the shared state: `rate` and `personFavorite` change it in place and redraw the controls
 * from it. `wake` does the work that needs the page in front, so it runs both after `show` and on
 * coming back.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { onPage, pageContent } from "../../app/pages/onPage";
import { openPages, pageData } from "../../app/pages/pageData";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript } from "../../app/types";
import { commentSections } from "../../community/records";
import { hideLongComments } from "../../community/text/folding";
import { commentBody, loadComments } from "../../community/threads/thread";
import { picturedTitle, pinTabs } from "../../shell/scrolling/pinnedTabs";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import "./person.css";
import template from "./person.page.hbs";
import { factsOf, jobsLine, rightPerson } from "./personRules";
import { personMenu, personUpdateData } from "./personUpdate";
import type { Participation, Person } from "./records";

registerComponents(import.meta.glob("./person_data.hbs", { eager: true }));

/**
 * A tab with 6 years gets `folded` 2, and its years at positions 4 and 5 are marked `isFolded`;
 * with 4 years or fewer `folded` stays at 0.
 */
const YEARS_SHOWN = 4;
const BY_VOTES = 2;
/** The scroll offset from which the header shows the person's name. */
const TITLED = 104;

/** Somebody of a title's cast or crew. One whom another screen has named shows at once. */
export default {
  template,

  // The index is read before the request is sent, so that the answer fills the page that asked for
  // it, even when another has come to the front meanwhile.
  load({ id }, reload = false) {
    const { index } = mirvela.currentPageData;
    // A reload skips the first stage, so the old content stays until the answer comes. The test
    // for a name also covers the lookup in `personFirstLoad`, which takes the entry for granted.
    if (!reload && actions.personsData[id]?.name) personFirstLoad(id, index);
    ask({
      name: "person",
      version: "v1.1",
      params: { personId: id },
      vars: { allowAnonymous: true, subject: `person ${index}`, brings: [`person ${id}`] },
      fillsPage: true,
      done: ({ result }) => show(rightPerson(required(result)), index),
    });
  },

  goBack: wake,
} satisfies PageScript<"person">;

/**
 * The scores default to 0 so that `personFirstLoad` can draw the bar before they are known.
 */
const ratingBar = (id: number, average = 0, own = 0) =>
  fichasJs.generateBigRatingValues(average, own, action("ratingPerson", id), action("deleteRatingPerson", id));

/**
 * Needs an entry in `personsData` and the page's content element: `load` tests for the entry,
 * while `show` calls `setPersonsData` and checks the content first.
 */
function personFirstLoad(id: number, index: PageIndex): void {
  const { name, image = "" } = actions.personsData[id]!;
  const thread = { section: commentSections.person, pageId: id, index, form: true, more: true, order: BY_VOTES };
  const values = { id, name, image: mirvela.personSize(image, 200), rating: ratingBar(id), comments: commentBody(thread) };
  const content = pageContent(index)!;
  content.innerHTML = mirvela.template("person", values, false);
  content.classList.add("fichasScroll");
  // Comes after the content is in place, and takes the same `thread` that `commentBody` drew, so
  // that section, page and order agree.
  loadComments(thread);
}

/**
 * Does nothing if the page has gone by the time of the answer. Otherwise the person is stored
 * first, because the controls and `wake` read him from the page data.
 */
function show(person: Person, index: PageIndex): void {
  const data = pageData("person", index);
  if (!data || !pageContent(index)) return;
  const { id, name, image, user } = person;
  data.person = person;
  actions.setPersonsData([{ id, name, image }]);
  if (!onPage(index, ".personData")) personFirstLoad(id, index);

  const { participations } = person;
  // A reload leaves the tab that the user has chosen.
  const chosen = onPage(index, ".personData [role=tab].active")?.getAttribute("tab");
  // The attribute is text while `groupId` may be a number, hence the comparison as strings. If the
  // chosen group is no longer there the first one is shown; without participations `shown` is
  // undefined and there are no tabs.
  const shown = participations.find(({ groupId }) => String(groupId) === chosen) ?? participations[0];
  const links = { "Enlaces externos": person.externalLinks, "Redes sociales": person.socialLinks };
  const values = {
    biography: cleanMarkup(person.biography?.htmlText ?? ""),
    facts: factsOf(person),
    links: Object.entries(links).flatMap(([name, links]) => (links.length ? { name, links } : [])),
    tabs: participations.map((each) => tabOf(each, each === shown)),
  };
  onPage(index, ".personData")!.innerHTML = mirvela.component("person_data", values, false);
  onPage(index, ".personImage")!.setAttribute("src", image);
  showRating(index, person);
  // The controls are enabled only once `data.person` is set: before that, `rate` and
  // `personFavorite` would find nobody and return.
  for (const control of [".personRating", ".personFavorite"]) onPage(index, control)!.classList.remove("disabled");
  showFavorite(index, user.favorite);
  onPage(index, ".personComments")!.hidden = false;
  // If another page is in front, this work is left to `goBack`.
  if (mirvela.currentPageData.index === index) wake();
}

function tabOf({ groupId, groupName, years }: Participation, active: boolean) {
  const thumbnail = { size: 50, hideYear: true, hideAvailability: true, hideTitle: true };
  // The titles of all the tab's years are handed over as one flat list before any card is drawn.
  // Each card is then made from a list of one title, so that its jobs can go with it.
  fichasJs.setFichasData(years.flatMap(({ fichas }) => fichas));
  return {
    tab: groupId,
    name: groupName.toUpperCase(),
    active,
    functionEnd: action("fichasJs.fichasIsVisible"),
    folded: Math.max(0, years.length - YEARS_SHOWN),
    years: years.map(({ year, fichas }, i) => ({
      year,
      isFolded: i >= YEARS_SHOWN,
      fichas: fichas.map((title) => ({ ...title, card: fichasJs.fichasToHtml([title], thumbnail), jobs: jobsLine(title.jobs) })),
    })),
  };
}

/** What needs the page in front, to be measured or bound. */
function wake(): void {
  const { index } = mirvela.currentPageData;
  // Coming back may precede the answer. There is no person to measure for then, and `show` calls
  // this again when he arrives.
  const person = pageData("person")?.person;
  if (!person) return;
  actions.hideLongText(".mainPage .personBiography", 80);
  pinTabs(index, { title: () => picturedTitle(person.name, person.image, "avatar"), landmarks: () => ({ titled: TITLED }) });
  actions.tabEvents();
  actions.tabPosition();
  fichasJs.ratingEvents();
  fichasJs.fichasIsVisible();
  hideLongComments();
}

function showRating(index: PageIndex, { id, rating, user }: Person): void {
  onPage(index, ".personRating")!.innerHTML = mirvela.component("rating", { rating: ratingBar(id, rating, user.rating) }, false);
}

function showFavorite(index: PageIndex, isFavorite: boolean): void {
  const button = onPage(index, ".personFavorite")!;
  // The second argument of `toggle` sets the class instead of flipping it, so drawing the same
  // state twice changes nothing.
  for (const name of ["active", "filled"]) button.classList.toggle(name, isFavorite);
  button.ariaPressed = String(isFavorite);
}

/** What the page in front holds of that person. */
function shownPerson(personId: number): Person | undefined {
  const person = pageData("person")?.person;
  // `Number` lets an id that arrives as text match under the strict comparison. The result is
  // undefined while the answer is awaited, or when the page in front shows somebody else.
  return person?.id === Number(personId) ? person : undefined;
}

/** The same on every page that shows him. */
const shownPersons = (personId: number) =>
  openPages("person").flatMap(({ index, data: { person } }) =>
    person?.id === Number(personId) && onPage(index, ".personFavorite") ? [{ index, person }] : [],
  );

/** Gives the person a score at once, or takes it away with 0. */
function rate(personId: number, score: number): void {
  const person = shownPerson(personId);
  if (mirvela.requiresAccount(true) || !person) return;
  // The person in front takes the score before the request goes out, and the same figures are
  // passed on to the rating control.
  fichasJs.ratingEventUpdate(giveScore(person, score));
  const showAgain = () => {
    for (const { index, person } of shownPersons(personId)) {
      // A person who already holds the score is skipped, as the one in front does after
      // `giveScore` above. Otherwise his average would be worked out again for a score that is
      // already in it.
      if (person.user.rating === score) continue;
      giveScore(person, score);
      showRating(index, person);
    }
    fichasJs.ratingEvents();
  };
  const vars = {
    type: "set",
    subject: `score person ${personId}`,
    untilAnswered: true,
    changes: [`person ${personId}`],
    showAgain,
  } as const;
  // A score of 0 means removal, which has an endpoint of its own and takes no rating.
  if (score) ask({ name: "rating_person", version: "v1", vars, params: { personId, rating: score } });
  else ask({ name: "delete_rating_person", version: "v1", vars, params: { personId } });
}

function giveScore(person: Person, score: number) {
  // The earlier own score is needed for the new average, so this has to come before
  // `Object.assign` overwrites it.
  const after = fichasJs.calcNewRating(score, person.rating, person.user.rating, person.votes);
  Object.assign(person, { rating: after.rating, votes: after.votes, user: { ...person.user, rating: score } });
  return after;
}

const operations = {
  personMenu,
  personUpdateData,
  // The score isn't an argument of the action: it is read from `fichasJs.ratingValue` when the
  // action runs.
  ratingPerson: (personId: number): void => rate(personId, fichasJs.ratingValue),
  deleteRatingPerson: (personId: number): void => rate(personId, 0),

  personFavorite(personId: number): void {
    const person = shownPerson(personId);
    if (mirvela.requiresAccount(true) || !person) return;
    // The wanted state is settled once, outside `showAgain`, which therefore sets it rather than
    // flipping it and can be run repeatedly.
    const favorite = !person.user.favorite;
    const showAgain = () => {
      for (const { index, person } of shownPersons(personId)) {
        person.user.favorite = favorite;
        showFavorite(index, favorite);
      }
    };
    // Shows the change before the request is sent.
    showAgain();
    const vars = {
      type: "set",
      subject: `favorite ${personId}`,
      untilAnswered: true,
      changes: [`person ${personId}`],
      showAgain,
    } as const;
    // `force` states the wanted end state, 1 for a favourite and 0 for none.
    ask({ name: "favorite_person", version: "v1", vars, params: { personId, force: favorite ? 1 : 0 } });
  },

  personShowAll(button: HTMLElement): void {
    // The years are looked for in the button's parent, so this must happen before the button is
    // removed.
    for (const year of button.parentElement!.querySelectorAll<HTMLElement>(".personYear")) year.hidden = false;
    button.remove();
    fichasJs.fichasIsVisible();
  },
};
addToScope(operations);
/**
 * Merging this type into `Scope` makes an operation added to the object above known there without
 * a second list.
 */
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
