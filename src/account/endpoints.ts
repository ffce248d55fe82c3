import type { UserSession } from "../app/types";
import type { UserRef } from "../community/records";

/** The form as it was typed; the check box is "0" or "1". */
export type Registration = Record<
  "username" | "email" | "emailConfirm" | "password" | "passwordConfirm" | "acceptTermsAndConditions",
  string
>;

export type FriendRequest = UserRef;
export type FriendAnswer = "accept" | "reject" | "block";

declare module "../app/api/endpoints" {
  interface Endpoints {
    login: Get<"v1", { username: string; password: string }, UserSession>;
    register: Put<"v1", Registration>;
    /** Both answer the avatar that is in force now. */
    avatar: Put<"v1", { uploadImage: Blob }, { avatar: string }>;
    delete_avatar: Put<"v1", None, { avatar: string }>;
    friend_requests: Get<"v1", None, FriendRequest[]>;
    answer_friend_request: Put<"v1", { userId: number; answer: FriendAnswer }>;
  }
}
