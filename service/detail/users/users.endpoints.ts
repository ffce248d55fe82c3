/*
 * Answers with one page of a title's members. The section is filtered first, the order is applied
 * next and the page is cut last, so the pagination counts what is left after filtering.
 */
import type { TitleMember } from "../../../src/detail/users/endpoints.ts";
import { get } from "../../server/endpoint.ts";
import { titleOf } from "../../titles/titles.endpoints.ts";
import { membersOf } from "./titleMembers.ts";

/**
 * An empty section lets everybody through; one that is neither "rating" nor "comment" has to equal
 * the member's mark.
 */
const isIn = (section: string, member: TitleMember): boolean =>
  section === "rating" || section === "comment" ? Boolean(member[section]) : !section || member.marked === section;

/**
 * Members without a rating go last whichever the sign, because that test comes before the scores
 * are compared.
 */
const byScore = (sign: number) => (one: TitleMember, other: TitleMember) =>
  Number(!one.rating) - Number(!other.rating) || sign * (one.rating! - other.rating!);

get("ficha_users", "v1", (call) => {
  const all = membersOf(titleOf(call, call.number("fichaId")), call, call.flag("onlyFriends"));
  const members = all.filter((member) => isIn(call.text("section"), member));
  const order = call.text("order");
  if (order === "oldest") members.reverse();
  if (order.endsWith("_rating")) members.sort(byScore(order === "best_rating" ? -1 : 1));
  const { items, pagination } = call.page(members);
  return { result: items, pagination };
});
