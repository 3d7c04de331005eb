import { isRecord, parseJson } from '#app/platform';

const OUTCOME_MEMBER = 'vexoraCreativeClickOutcome';
const NAVIGATION_MEMBER = 'vexoraCreativeNavigation';
const PAGE_OUTCOMES = ['onAdClicked', 'linkClicked', 'error'] as const;

/** How the creative took a click; "noResult" when it didn't answer in time. */
export type CreativeClickOutcome = (typeof PAGE_OUTCOMES)[number] | 'noResult';

/** What the app's page tells the creative's frame. */
const CLICK = 'vexora:click';
const FIRE_PIXELS = 'vexora:fire-pixels';

/** Clicks the creative, which answers with a `CreativeClickOutcome`. */
export const TRIGGER_CREATIVE_CLICK_JS = `frames[0].postMessage('${CLICK}', '*');
true;`;

export const TRIGGER_CREATIVE_TRACKING_PIXELS_JS = `frames[0].postMessage('${FIRE_PIXELS}', '*');
true;`;

/** Hands the creative's messages to the app. Runs in the page around the creative's frame. */
export const CREATIVE_RELAY_JS = `addEventListener('message', ({ data }) => {
  if (typeof data === 'string') ReactNativeWebView.postMessage(data);
});`;

/**
 * Runs in the creative's frame, before the advertiser's own scripts. A click runs the creative's click handler, or clicks
 * its first link that isn't an ad-choices link. Where that leads is told to the app, for the frame can open nothing.
 */
export const CREATIVE_FRAME_JS = `(() => {
  const app = parent;
  const tell = (member, value) => app.postMessage(JSON.stringify({ [member]: value }), '*');
  const navigate = (facts) => tell('${NAVIGATION_MEMBER}', facts);
  const follow = (url) => navigate({ url: Object.assign(document.createElement('a'), { href: url }).href });

  function isAdChoices({ classList, href }) {
    return classList.contains('ad-choices') || classList.contains('adchoices') ||
      /adprefs|adchoices|adssettings/i.test(href);
  }
  function click() {
    try {
      if (typeof window.onAdClicked === 'function') {
        window.onAdClicked();
        return 'onAdClicked';
      }
      const link = [...document.querySelectorAll('a')].find((each) => !isAdChoices(each));
      if (link) {
        link.click();
        return 'linkClicked';
      }
    } catch {}
    return 'error';
  }
  function firePixels() {
    try {
      if (typeof window.fireTrackingPixels === 'function') window.fireTrackingPixels();
    } catch {}
  }
  addEventListener('message', ({ source, data }) => {
    if (source !== app) return;
    if (data === '${CLICK}') tell('${OUTCOME_MEMBER}', click());
    if (data === '${FIRE_PIXELS}') firePixels();
  });

  // What scripts get for the tab that the app may open. Some open it empty, and tell it later where to go.
  const address = { set href(url) { follow(url); }, assign: follow, replace: follow };
  const tab = {
    closed: false,
    focus() {},
    close() {},
    get location() { return address; },
    set location(url) { follow(url); },
  };
  window.open = (url) => {
    if (url && url !== 'about:blank') follow(url);
    return tab;
  };

  function runLink(script) {
    let source = script;
    try {
      source = decodeURIComponent(script);
    } catch {}
    (0, eval)(source);
  }
  function onClick(event) {
    const link = event.composedPath().find((node) => node.matches?.('a[href], area[href]'));
    if (!link || event.defaultPrevented) return;
    event.preventDefault();
    const href = link.getAttribute('href').trim();
    // The browser runs no such link in a sandbox.
    if (/^javascript:/i.test(href)) runLink(href.slice('javascript:'.length));
    else if (!href.startsWith('#')) follow(href);
  }
  addEventListener('click', onClick);
  // A click outside the document doesn't reach the window, and one in a shadow root doesn't name its link there.
  for (const [{ prototype }, name] of [[HTMLElement, 'click'], [EventTarget, 'dispatchEvent']]) {
    const send = prototype[name];
    prototype[name] = function (...values) {
      const root = this?.getRootNode?.();
      if (root && root !== document) root.addEventListener('click', onClick);
      return send.apply(this, values);
    };
  }
  // A script that navigates the frame doesn't say where to. Not every web view can stop it.
  addEventListener('beforeunload', () => {
    navigate({});
    setTimeout(() => window.stop());
  });
  addEventListener('pagehide', () => navigate({ hasLeft: true }));
})();`;

export function parseCreativeClickOutcome(text: string): CreativeClickOutcome | undefined {
  const message = parseJson(text);
  return isRecord(message) ? PAGE_OUTCOMES.find((outcome) => outcome === message[OUTCOME_MEMBER]) : undefined;
}

/** A creative's attempt to leave its frame. */
export interface CreativeNavigation {
  /** Where to; undefined when it didn't say. */
  url: string | undefined;
  /** Whether another page has taken the creative's place. */
  hasLeft: boolean;
}

export function parseCreativeNavigation(text: string): CreativeNavigation | undefined {
  const message = parseJson(text);
  const facts = isRecord(message) ? message[NAVIGATION_MEMBER] : undefined;
  if (!isRecord(facts)) return undefined;
  return { url: typeof facts.url === 'string' ? facts.url : undefined, hasLeft: facts.hasLeft === true };
}
