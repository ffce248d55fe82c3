import { actions } from "../ui/actions";

const members = {
  /** The off-screen frame in which a comment is laid out before it is shared as a picture. */
  commentShareIframe: false as HTMLIFrameElement | false,

  /** Gives the frame the app's styles and the block that gets drawn; the first share asks for it, not every start. */
  prepareCaptureFrame(): HTMLIFrameElement {
    if (actions.commentShareIframe) return actions.commentShareIframe;
    const frame = document.createElement("iframe");
    frame.title = "Captura";
    document.querySelector(".elementScreenshotIframe")!.append(frame);
    const { head, body } = frame.contentDocument!;
    for (const styles of document.querySelectorAll('link[rel="stylesheet"], head > style')) head.append(styles.cloneNode(true));
    body.innerHTML = '<div style="width: 380px; padding: 16px; background: #17212b"></div>';
    actions.commentShareIframe = frame;
    return frame;
  },
};

export type CaptureFrame = typeof members;
Object.assign(actions, members);
