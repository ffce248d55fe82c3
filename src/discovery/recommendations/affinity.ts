import { ask } from "../../app/api/ask";

/** Has the service make the user's personalised recommendations anew; they show the next time that they are asked for. */
export function updateAffinityRecommendations(): void {
  ask({ name: "generate_affinity", version: "v1", vars: { type: "set" } });
}
