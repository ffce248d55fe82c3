/*
 * Adds the requests about a person to the shared `Endpoints` types; apart from reading the person,
 * they are all `Put`.
 */
import type { Person } from "./records";

declare module "../../app/api/endpoints" {
  interface Endpoints {
    person: Get<"v1.1", { personId: number }, Person>;
    rating_person: Put<"v1", { personId: number; rating: number }>;
    delete_rating_person: Put<"v1", { personId: number }>;
    favorite_person: Put<"v1", { personId: number; force: 0 | 1 }>;
    person_update_data: Put<"v1", { personId: number }>;
  }
}
