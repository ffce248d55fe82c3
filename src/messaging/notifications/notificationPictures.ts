import type { Notification } from "../records";

export interface Pictures {
  /** At the left: who has caused it. */
  avatar?: string;
  /** At the left, where that is a site. */
  site?: string;
  /** At the right: the title that it is about. */
  poster?: string;
  /** At the right, for the sections whose record has no picture. */
  image?: string;
}

/** Any record may be missing: what it is about may have been deleted since. */
export function notificationPictures(notification: Notification): Pictures {
  const { comment, privateMessage, friendRequest, recommendation, list, ficha, site, image } = notification;
  switch (notification.section) {
    case 1:
    case 5:
      return { avatar: comment?.by?.avatar, poster: comment?.ficha?.poster };
    case 2:
      return { avatar: privateMessage?.by?.avatar };
    case 3:
      return { avatar: friendRequest?.by?.avatar };
    case 4:
      return { avatar: recommendation?.by?.avatar, poster: recommendation?.fichas?.at(-1)?.poster };
    case 6:
      return { avatar: list?.by?.avatar, poster: list?.addedFichas?.at(-1)?.poster };
    case 8:
      return { poster: ficha?.poster };
    case 11:
      return { site: site?.image, poster: ficha?.poster };
    default:
      return { image };
  }
}
