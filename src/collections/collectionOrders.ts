import { titleOrders } from "../filters/lists/orderSheet";

/** The orders of titles that somebody has gathered: his marked ones, a list, a floating tab. */
export const collectionOrders = titleOrders(
  "az",
  "za",
  "more_popular",
  "less_popular",
  "best_rating",
  "bad_rating",
  "newer",
  "oldest",
  "best_user_rating",
  "bad_user_rating",
  "last_added",
  "first_added",
);
