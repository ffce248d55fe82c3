/*
 * Checks which opener an address reaches: the app's own Android plugin, the launcher on iOS or the
 * browser view. All three are mocks, so a case is judged by how often each was called.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { launchRequest } from "../../app/start/launch";
import { settings } from "../../settings";
import { createOpening } from "./opening";

/**
 * Hoisted because vi.mock calls move above the imports, and their factories need these functions
 * by then.
 */
const plugins = vi.hoisted(() => ({ android: vi.fn(), ios: vi.fn(), browserView: vi.fn() }));
vi.mock("./otherApps", () => ({ OtherApps: { open: plugins.android } }));
vi.mock("@capacitor/app-launcher", () => ({ AppLauncher: { openUrl: plugins.ios } }));
vi.mock("@capacitor/browser", () => ({ Browser: { open: plugins.browserView } }));

beforeEach(() => {
  vi.resetAllMocks();
  plugins.android.mockResolvedValue(undefined);
  // The reset also removes the answers, so they are set anew for each test. This one makes the
  // launch on iOS fail, which is why the refused address counts one call for ios and one for
  // browserView.
  plugins.ios.mockResolvedValue({ completed: false });
});

test("an intent's package reaches Android", async () => {
  await createOpening("android").launcher!.launch(launchRequest("intent://tv.example/7#Intent;package=example.tv;end"));
  expect(plugins.android.mock.calls).toMatchObject([[{ address: "https://tv.example/7", packageName: "example.tv" }]]);
});

test.each([
  ["android", "https://tv.example/7", { android: 1, ios: 0, browserView: 0 }],
  ["android", `${settings.webAddress}/el-faro-f77`, { android: 0, ios: 0, browserView: 1 }],
  ["ios", "https://refused.example/", { android: 0, ios: 1, browserView: 1 }],
] as const)("on %s, %s goes to %o", async (name, address, expected) => {
  createOpening(name).browser.open(address);
  // The call above returns nothing to wait for; a timer lets the pending promises finish first,
  // the fallback included.
  await new Promise((resolve) => setTimeout(resolve));
  expect(Object.fromEntries(Object.entries(plugins).map(([key, { mock }]) => [key, mock.calls.length]))).toEqual(expected);
});
