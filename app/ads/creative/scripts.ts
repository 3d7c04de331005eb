import { isRecord, parseJson } from '#app/platform';

const OUTCOME_MEMBER = 'vexoraCreativeClickOutcome';
const PAGE_OUTCOMES = ['onAdClicked', 'linkClicked', 'error'] as const;

/** How the creative took a click; "noResult" when it didn't answer in time. */
export type CreativeClickOutcome = (typeof PAGE_OUTCOMES)[number] | 'noResult';

/** Runs the creative's click handler, or clicks its first link that isn't an ad-choices link. */
export const TRIGGER_CREATIVE_CLICK_JS = `(function () {
  function report(outcome) {
    try {
      window.ReactNativeWebView.postMessage(JSON.stringify({ ${OUTCOME_MEMBER}: outcome }));
    } catch (error) {}
  }
  function isAdChoices(anchor) {
    return anchor.classList.contains('ad-choices') || anchor.classList.contains('adchoices') ||
      /adprefs|adchoices|adssettings/i.test(anchor.href);
  }
  try {
    if (typeof window.onAdClicked === 'function') {
      window.onAdClicked();
      return report('onAdClicked');
    }
    var anchors = document.querySelectorAll('a');
    for (var index = 0; index < anchors.length; index++) {
      if (isAdChoices(anchors[index])) continue;
      anchors[index].click();
      return report('linkClicked');
    }
  } catch (error) {}
  report('error');
})();
true;`;

export const TRIGGER_CREATIVE_TRACKING_PIXELS_JS = `try {
  if (typeof window.fireTrackingPixels === 'function') window.fireTrackingPixels();
} catch (error) {}
true;`;

export function parseCreativeClickOutcome(text: string): CreativeClickOutcome | undefined {
  const message = parseJson(text);
  return isRecord(message) ? PAGE_OUTCOMES.find((outcome) => outcome === message[OUTCOME_MEMBER]) : undefined;
}
