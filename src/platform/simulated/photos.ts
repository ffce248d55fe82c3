import type { Platform } from "../platform";

const smallGif = "data:image/gif;base64,R0lGODlhAQABAIAAAPd/AAAAACwAAAAAAQABAAACAkQBADs=";

/** A photo library with one picture, a sunset drawn in the size that the app asks for. */
export const photos: Platform["photos"] = {
  async pickPicture({ quality, width = 800, height = 600 }) {
    const canvas = document.createElement("canvas");
    canvas.width = width;
    canvas.height = height;
    const pen = canvas.getContext("2d")!;
    const sky = pen.createLinearGradient(0, 0, 0, height);
    sky.addColorStop(0, "#33287a");
    sky.addColorStop(1, "#f77f00");
    pen.fillStyle = sky;
    pen.fillRect(0, 0, width, height);
    pen.fillStyle = "#ffd54a";
    pen.arc(width / 2, height * 0.7, height / 6, 0, 7);
    pen.fill();
    return canvas.toDataURL("image/jpeg", quality / 100).split(",")[1]!;
  },
  pickFile: async () => smallGif,
};
