/*
 * Replaces an account's avatar with an uploaded picture or puts the default one back, and answers
 * with the avatar that now holds.
 */
import { defaultAvatar } from "../pictures/images.ts";
import { keepUpload } from "../pictures/uploads.ts";
import { refuse, set } from "../server/endpoint.ts";

const NO_PICTURE = 15;
const TOO_LARGE = 16;
const WRONG_FORMAT = 17;

set("avatar", "v1", (call) => {
  const picture = call.file("uploadImage");
  // A missing file and one of 0 bytes get the same refusal.
  if (!picture?.size) throw refuse(NO_PICTURE);
  // Exactly 1,048,576 bytes still pass; one more is refused.
  if (picture.size > 1024 * 1024) throw refuse(TOO_LARGE);
  if (!["image/jpeg", "image/png"].includes(picture.type)) throw refuse(WRONG_FORMAT);
  call.account.avatar = keepUpload(call.state, picture);
  return { result: { avatar: call.account.avatar } };
});

set("delete_avatar", "v1", ({ account }) => {
  account.avatar = defaultAvatar;
  return { result: { avatar: account.avatar } };
});
