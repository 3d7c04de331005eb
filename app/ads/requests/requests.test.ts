/*
 * Exercises the ad-request helpers through the folder's index. The URL tests override a few fields
 * of one base context and read the query back through `URL`, so they compare decoded values. The
 * beacon and link tests replace the global `fetch` and the link opener, then count calls. The
 * parameter table expects the default consent status `cmp`, so it has to run before the test that
 * sets the status to `disabled`.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { links, OUTSIDE_LIMITS } from '#app/platform';
import { setAdGdprlStatus, setFakeAdsOverride } from '#app/player';
import { buildSdaTessaryUrl, fireAdBeacon, fireAdBeacons, openAdLink, type SdaRequestContext } from '.';

/**
 * Optional fields of the stream and the ad break are absent, so the builder's own defaults show,
 * such as `dur` 30.
 */
const CONTEXT: SdaRequestContext = {
  deviceId: 'device',
  userId: '',
  countryCode: '',
  languageCode: 'en',
  isTablet: false,
  osVersion: '34',
  deviceMake: 'make',
  deviceModel: 'model',
  sdkVersion: '1',
  channelId: '9',
  channelName: 'orla',
  playSessionId: '',
  channelType: 'basic',
  tags: [],
  deviceOrientation: 'PORTRAIT',
  skanEnabled: true,
  lowerThirdSlotAvailable: true,
};

const paramsOf = (changes: Partial<SdaRequestContext> = {}) =>
  new URL(buildSdaTessaryUrl({ ...CONTEXT, ...changes }, 'session').url).searchParams;

afterEach(() => void vi.unstubAllGlobals());

// `null` means the parameter is absent from the URL, while '' means it is sent empty. The last row
// covers escaping: `&` and `=` survive inside a tag, a whole emoji is kept, and its lone first
// half becomes U+FFFD.
it.each<[Partial<SdaRequestContext>, string, string | null]>([
  [{}, 'uid', ''],
  [{}, 'dur', '30'],
  [{}, 'geoc', null],
  [{}, 'gdprl', '{"status":"cmp"}'],
  [{ countryCode: 'nl' }, 'geoc', 'NL'],
  [{ commercialId: '' }, 'commid', null],
  [{ isMature: false }, 'mat', 'false'],
  [{ blockedAdvertisers: [] }, 'badvs', null],
  [{ tags: ['a&b=c', '🎮', 'cut\ud83c'] }, 'tags', 'a&b=c|🎮|cut\ufffd'],
])('buildSdaTessaryUrl with %j sends %s as %j', (changes, key, value) => {
  expect(paramsOf(changes).get(key)).toBe(value);
});

it('buildSdaTessaryUrl keeps pid, renews cb, and follows consent and the fake-ads override', () => {
  const first = paramsOf();
  setAdGdprlStatus('disabled');
  setFakeAdsOverride(true);
  const second = paramsOf();
  // `pid` is created once per run and reused, whereas `cb` gets a new id for each URL.
  expect(second.get('pid')).toBe(first.get('pid'));
  expect(second.get('cb')).not.toBe(first.get('cb'));
  expect([second.get('gdprl'), second.get('did')]).toEqual([null, 'qa-sandbox-probe-device-flag']);
});

it.each([
  ['HTTPS://ads.example/a', true, true],
  ['tel:123', false, true],
  ['javascript:alert(1)', false, false],
  ['file:///secrets', false, false],
])('%s: fireAdBeacon requests it: %s, openAdLink opens it: %s', (url, isBeacon, isLink) => {
  // The rejection matters, too: Vitest reports an unhandled one as an error, so `fireAdBeacon`
  // must catch it.
  const fetch = vi.fn(() => Promise.reject(new Error('offline')));
  const openURL = vi.fn(async () => {});
  vi.stubGlobal('fetch', fetch);
  links.install({ openURL });
  fireAdBeacon(url);
  expect(openAdLink(url)).toBe(isLink);
  expect([fetch.mock.calls.length, openURL.mock.calls.length]).toEqual([Number(isBeacon), Number(isLink)]);
});

it('fireAdBeacons reports an event to 50 addresses at most', () => {
  const fetch = vi.fn(async () => new Response());
  vi.stubGlobal('fetch', fetch);
  fireAdBeacons(Array.from({ length: 5000 }, (_, index) => `https://ads.example/${index}`));
  expect(fetch).toHaveBeenCalledTimes(50);
});

it('fireAdBeacon aborts a request that a blocked tracker never answers', () => {
  vi.useFakeTimers();
  // This promise never settles, so the abort signal is the only sign that the request was given
  // up.
  const fetch = vi.fn<typeof globalThis.fetch>(() => new Promise(() => {}));
  vi.stubGlobal('fetch', fetch);
  fireAdBeacon('https://ads.example/a');
  const signal = fetch.mock.calls[0]?.[1]?.signal;
  expect(signal?.aborted).toBe(false);
  vi.advanceTimersByTime(OUTSIDE_LIMITS.answerMs);
  expect(signal?.aborted).toBe(true);
});
