/*
 * Draws the phone's own bars, notch and keyboard as one element at the end of the body. The
 * options settle its shape once, when it is drawn. Afterwards the returned methods only restyle
 * the parts, and a timer keeps the clock going.
 */
import type { PhoneOptions } from "./options";
import "./screen.css";

/** What the phone itself draws over the app. It takes no touches. */
export interface Screen {
  /** White or black time and signs. */
  statusBar(light: boolean): void;
  navigationBar(colour: string, lightBar: boolean): void;
  /** 0 puts it away. */
  keyboard(height: number): void;
}

const keyRows = ["qwertyuiop", "asdfghjklñ", "zxcvbnm"];

const signs = `
  <svg viewBox="0 0 54 14" width="54" height="14" fill="currentColor" aria-hidden="true">
    <path d="M0 9.5h2.2V13H0zM3.8 6.5H6V13H3.8zM7.6 2.5h2.2V13H7.6z" />
    <path fill="none" stroke="currentColor" stroke-width="1.8" stroke-linecap="round" d="M18 5.6a8.6 8.6 0 0 1 12 0M20.8 8.5a4.6 4.6 0 0 1 6.4 0" />
    <circle cx="24" cy="11.6" r="1.5" />
    <rect x="38" y="3" width="13" height="9" rx="1.6" /><rect x="51.6" y="5.6" width="1.6" height="3.8" rx=".6" />
  </svg>`;

export function drawScreen({ name, version, insets }: PhoneOptions): Screen {
  // Only the leading number counts: "12.1" hides the Android bar, "13" shows it. A version that
  // doesn't start with a number gives NaN, which hides it too.
  const drawsBehindBar = name === "android" && Number.parseFloat(version) >= 13;
  const host = document.createElement("div");
  host.className = `simulatedScreen simulatedScreen--${name}`;
  host.ariaHidden = "true";
  for (const [side, size] of Object.entries(insets)) host.style.setProperty(`--${side}`, `${size}px`);
  host.innerHTML = `
    <div class="simulatedScreen--status"><time></time>${signs}</div>
    <div class="simulatedScreen--notch ${insets.top ? "" : "sideways"}"></div>
    <div class="simulatedScreen--keyboard" hidden>${keyRows.map(keyRow).join("")}<p><b></b></p></div>
    <div class="simulatedScreen--bar ${name === "android" ? barKind(insets) : ""}" ${name === "android" && !drawsBehindBar ? "hidden" : ""}><i></i><i></i><i></i></div>`;
  document.body.append(host);
  // The names passed here must match the classes in the markup above, since a missing part isn't
  // checked for.
  const part = (part: string) => host.querySelector<HTMLElement>(`.simulatedScreen--${part}`)!;
  const showTime = () => {
    host.querySelector("time")!.textContent = new Date().toLocaleTimeString("es-ES", { hour: "2-digit", minute: "2-digit" });
  };
  // The interval first fires after ten seconds, so the time is written once at the start.
  showTime();
  setInterval(showTime, 10_000);
  return {
    statusBar(light) {
      // The signs are drawn in `currentColor`, so they follow this colour.
      host.style.color = light ? "#fff" : "#000";
    },
    navigationBar(colour, lightBar) {
      // Here `lightBar` describes the background, so true gives black buttons; in `statusBar`,
      // `light` describes the signs themselves.
      part("bar").style.background = colour;
      part("bar").style.color = lightBar ? "#000" : "#fff";
    },
    keyboard(height) {
      part("keyboard").hidden = height === 0;
      part("keyboard").style.height = `${height}px`;
    },
  };
}

const keyRow = (keys: string): string => `<p>${[...keys].map((key) => `<b>${key}</b>`).join("")}</p>`;

/** A bar of less than 36 px is that of gesture navigation. */
function barKind({ bottom, left, right }: PhoneOptions["insets"]): string {
  // A bar at the side wins over one at the bottom, and left over right: insets of 0,48,0,0 give
  // "right". With 24,0,24,0 the result is "gestures", with 24,0,48,0 no extra class.
  if (left || right) return left ? "left" : "right";
  return bottom < 36 ? "gestures" : "";
}
