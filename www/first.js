// Loads before the app's own script: consent starts denied, and errors while the app loads are caught too.
window.dataLayer = window.dataLayer || [];
function gtag() {
  // biome-ignore lint/complexity/noArguments: the tag reads the arguments object itself
  window.dataLayer.push(arguments);
}
gtag("consent", "default", {
  ad_storage: "denied",
  analytics_storage: "denied",
  functionality_storage: "denied",
  personalization_storage: "denied",
  security_storage: "denied",
  ad_user_data: "denied",
  ad_personalization: "denied",
  wait_for_update: 1000,
});
gtag("set", "ads_data_redaction", true);
gtag("set", "url_passthrough", true);

// A start that fails has something to say, and the phone's splash screen would hide it. The page's own cover looks the same.
window.addEventListener("error", function () {
  if (window.Capacitor) window.Capacitor.Plugins.SplashScreen.hide();
}, { capture: true, once: true });

// Takes over from here as soon as the app can show its own message; until then a system alert is all there is.
window.handleError = function (event) {
  if (event.message && (event.filename || event.lineno || event.colno)) {
    alert("Error: " + event.message + " at linenumber " + event.lineno + ":" + event.colno + " of file " + event.filename);
  }
};
window.addEventListener("error", function (event) {
  window.handleError(event);
}, true);

// Letters and icons are there when the first screen is laid out, instead of changing under the reader's eyes.
['1em "Roboto Variable"', "1em Icons", '1em "Icons filled"'].forEach(function (font) {
  document.fonts.load(font).catch(function () {});
});
