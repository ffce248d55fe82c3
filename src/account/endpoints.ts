import type { UserSession } from "../app/types";

declare module "../app/api/endpoints" {
  interface Endpoints {
    login: Get<"v1", { username: string; password: string }, UserSession>;
  }
}
