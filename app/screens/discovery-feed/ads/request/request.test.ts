/*
 * Runs the in-feed and headliner requests from end to end against a fake fetch, so that URL
 * building, targeting, reading and tracking are checked together. A helper requests the ad of the
 * slot "slot" and returns the result, the fetched URL and the names of the tracked events in
 * order. The cases then compare the URL's keys, the neighbours sent, the reasons for having no ad,
 * and the bids read from odd answers.
 */
import { expect, it, vi } from 'vitest';
import type { FeedEdge, RecapCard } from '../../model';
import { adEdge, clipEdge, edgeOf, streamEdge } from '../../testing/edges';
import {
  buildHeadlinerTessaryUrl,
  createBuildUrlParams,
  edgeToRequesterItem,
  requestHeadlinerAd,
  requestInFeedAd,
} from '.';

const FACTS = {
  deviceId: 'device',
  userId: '',
  countryCode: 'de',
  languageCode: 'en',
  isTablet: false,
  osVersion: '34',
  deviceMake: 'Make',
  deviceModel: 'Model',
  sdkVersion: '1',
  skanEnabled: true,
};
/**
 * The run of keys that both URLs share, though at different places.
 */
const DEVICE_KEYS = 'uid plat dplat dt bndl lmt dnt clientapp os osv sdkv dmk dmdl geoc gdprl';
/**
 * Without a language and with no labels, this card must give an entry that has neither tags nor
 * content_labels.
 */
const RECAP = { creatorId: '9', clipAdTargeting: { gameId: 'g', gameIsMature: true, contentLabelIds: [] } };

/**
 * The default type has capitals and a charset, so the cases that use it also check that the header
 * is normalised before a reader is picked.
 */
const reply = (body: string | null, type = 'Application/JSON; charset=utf-8', status = 200) =>
  new Response(body, { status, headers: { 'Content-Type': type } });
/**
 * Repeated keys are kept, so the second sid shows up in the comparison.
 */
const keysOf = (url: string) => [...new URL(url).searchParams.keys()].join(' ');

/**
 * A response's body can be read only once, so each call needs a new one.
 */
async function request(response: Response, edges: FeedEdge[] = [adEdge('slot')]) {
  const track = vi.fn();
  const fetchImpl = vi.fn<typeof fetch>(async () => response);
  const result = await requestInFeedAd({
    urlParams: createBuildUrlParams(FACTS)({ id: 'slot', adSessionID: 'session', adType: 'MID_FEED' }),
    adPlacementId: 'slot',
    adSessionId: 'session',
    adType: 'MID_FEED',
    adjacentItems: edges.flatMap(
      ({ node }) => edgeToRequesterItem(node, [RECAP as unknown as RecapCard]) ?? [],
    ),
    fetchImpl,
    track,
  });
  return {
    result,
    url: String(fetchImpl.mock.calls[0]?.[0]),
    events: track.mock.calls.map(([name]) => name),
  };
}

it("requestInFeedAd and buildHeadlinerTessaryUrl write the URL's keys in their order", async () => {
  const { url } = await request(reply('{}'));
  expect(keysOf(url)).toBe(`dur did sid tcor ${DEVICE_KEYS} pid sid ulang bcrids afmt vtype aitems`);
  // The key list can't show values, so the raw URL is checked for the empty bcrids and the two
  // "null" texts.
  expect(url).toContain('&bcrids=&afmt=null&vtype=null&');
  expect(keysOf(buildHeadlinerTessaryUrl(FACTS, 's').url)).toBe(
    `afmt ulang dur pbid did sid tcor pid ${DEVICE_KEYS}`,
  );
});

/**
 * The blank tag is there to be dropped: the expected tags are just "A".
 */
const tagged = streamEdge(1, {
  freeformTags: [{ name: 'A' }, { name: '' }] as never,
  contentClassificationLabels: [{ id: 'L1' }, { id: 'L2' }] as never,
});
/**
 * The stream must be passed over, which leaves clip 4 alone in sub_items.
 */
const shelf = edgeOf({ __typename: 'FeedShelf', items: [streamEdge(3).node, clipEdge(4).node] } as never);

// In the third case the ad before the slot gives no entry, so clip 2 comes first and a filler
// follows. In the last one the slot isn't in the feed at all.
it.each([
  [
    [tagged, adEdge('slot'), clipEdge(2, { language: 'EN' as never })],
    [
      { chanid: '1', catid: '7', tags: 'A', content_labels: 'L1|L2' },
      { chanid: '2', tags: 'auto_lang_en' },
    ],
  ],
  [
    [shelf, adEdge('slot'), edgeOf({ __typename: 'FeedRecap', id: 'r' })],
    [{ sub_items: [{ chanid: '4' }] }, { sub_items: [{ chanid: '9', catid: 'g', mat: true }] }],
  ],
  [
    [adEdge('other'), adEdge('slot'), clipEdge(2)],
    [{ chanid: '2' }, { chanid: '' }],
  ],
  [[streamEdge(1)], []],
])("requestInFeedAd sends the slot's neighbours: case %#", async (edges, aitems) => {
  const { url } = await request(reply('{}'), edges);
  // The texts are compared, so the order of an entry's keys and the absence of empty ones count
  // too.
  expect(new URL(url).searchParams.get('aitems')).toBe(JSON.stringify(aitems));
});

const FAILED = ['tessary_request_error', 'ad_csai_bid_parse_error'];

// The first two cases are no-fills and track a response without an error. The others throw inside
// the exchange, which adds the "Network failure" prefix. The 204 needs a null body, as the
// Response constructor rejects any other for that status.
it.each([
  [
    reply(null, '', 204),
    'No ad available (204 no-fill)',
    ['tessary_request_response', 'ad_csai_served_impressions'],
  ],
  [reply('<VAST/>', 'text/xml'), 'No ad available (empty VAST)', ['tessary_request_response']],
  [reply('', 'text/plain', 500), 'Network failure: Unexpected status code: 500', FAILED],
  [reply('', 'text/html'), 'Network failure: Unexpected content type: text/html', FAILED],
  [reply('null'), 'Network failure: The response is not a JSON object', FAILED],
])('requestInFeedAd resolves without an ad, and says why: case %#', async (response, error, events) => {
  // Arrays must match in length here, so an extra or repeated event fails the case.
  expect(await request(response)).toMatchObject({
    result: { success: false, error },
    events: ['tessary_request', ...events],
  });
});

it('requestInFeedAd drops fields of the wrong type, which would crash the card', async () => {
  // The width given as text is expected as 0. The title is dropped for its type, while the rating
  // passes through unchecked.
  const answer = { headline: {}, adv: [{}, 'Lumo'], width: '3', appMetadata: { title: [], rating: 4 } };
  expect((await request(reply(JSON.stringify(answer)))).result).toEqual({
    success: true,
    format: 'MID_FEED_DISPLAY',
    bid: {
      advertiserName: 'Lumo',
      advertisers: ['Lumo'],
      width: 0,
      height: 0,
      isAppAd: false,
      appMetadata: { rating: 4 },
    },
  });
});

it('VAST inside JSON is a video for requestInFeedAd, and a display ad for requestHeadlinerAd', async () => {
  // Both places carry an ad id, to show that the outer one wins. The VAST has no duration, so 30
  // is the parser's fallback.
  const body = JSON.stringify({ vast: '<VAST><Ad id="inner"/></VAST>', adId: 'outer', crid: 'c' });
  expect((await request(reply(body))).result).toMatchObject({
    format: 'MID_FEED_VIDEO',
    bid: { adId: 'outer', durationSeconds: 30 },
  });
  expect(await requestHeadlinerAd({ url: '', adSessionId: 's', fetchImpl: async () => reply(body) })).toEqual(
    {
      success: true,
      bid: { adId: 'outer', width: 0, height: 0, isAppAd: false },
    },
  );
});
