/*
 * Checks the way out of `openTrailer` for a page whose origin is no web address; `openUrl` is a
 * mock, so nothing really opens.
 */
import { afterEach, expect, test, vi } from "vitest";
import { mirvela } from "../mirvela";
import "./trailers";

afterEach(() => vi.unstubAllGlobals());

test("where the app has no web address, a YouTube trailer opens outside", () => {
  vi.stubGlobal("location", { origin: "capacitor://localhost" });
  mirvela.openUrl = vi.fn();
  mirvela.openTrailer(1, "youtube", "film", "https://youtube.example/film");
  expect(mirvela.openUrl).toHaveBeenCalledWith("https://youtube.example/film");
});
