/*
 * Signs a user in by login name and password, refusing with a separate code for each reason, and
 * signs a user out by a mark on the user's record.
 */
import { get, refuse } from "../server/endpoint.ts";

const EMPTY_FIELD = 8;
const UNKNOWN_USER = 9;
const WRONG_PASSWORD = 10;

get(
  "login",
  "v1",
  (call) => {
    const name = call.text("username");
    const password = call.text("password");
    // Trimming serves this test alone; name and password go on as they were typed.
    if (!name.trim() || !password.trim()) throw refuse(EMPTY_FIELD);
    const user = call.state.users.withLogin(name);
    if (!user) throw refuse(UNKNOWN_USER);
    if (user.password !== password) throw refuse(WRONG_PASSWORD);
    return { result: call.state.users.signIn(user) };
  },
  { open: true },
);

get(
  "logout",
  "v1",
  ({ user }) => {
    // Without a user there is nothing to mark, and the answer is still true.
    if (user) user.isSignedOut = true;
    return { result: true };
  },
  { open: true },
);
