/*
 * Checks the feed's model through its public index, so an export that goes missing there fails
 * here as well. The tests cover what is sent to the service, how items are identified and counted,
 * which reason and clip asset are chosen, how high a video is, and which analytics values come
 * out. Edges come from shared builders, and each test overrides only the fields that it is about.
 * Casts through never allow partial objects where the full GraphQL shape doesn't matter.
 */
import { expect, it } from 'vitest';
import { createTestFlags } from '../../../../test/kit/platform';
import { adEdge, clipEdge, edgeOf, streamEdge } from '../testing/edges';
import {
  ANDROID_CLIPS_AV1_MODEL_DENYLIST_FLAG,
  buildFeedItemsVariables,
  buildItemDisplayEndProperties,
  buildItemDisplayProperties,
  buildPendingImpressions,
  buildStreamProperties,
  buildSubfeedChipImpressionParams,
  type ClipAsset,
  type FeedNodeOf,
  type FeedRequest,
  freeScrollVideoHeight,
  getContentId,
  getDisplayedAsset,
  getRecsExplanationSelection,
  isClipAv1DeniedForModel,
  type RecommendationExplanation,
} from '.';

/**
 * The smallest request that the cases start from. It has neither a session from the service nor a
 * limit, so the first case shows what is used instead: the client's own session and a limit of 10.
 */
const request: FeedRequest = {
  clientSessionID: 'ours',
  requestID: 'r',
  feedLocation: 'LIVE',
  context: {
    clientApp: 'android',
    platform: 'android',
    pageviewLocation: 'mobile_discovery_feed',
    pageviewMedium: 'feed',
  },
  adAttributes: { firstFeedAdSessionID: 'a', isLumettaOnboardingRequest: false, isSubfeedsEligible: true },
};

// Each case gives the changes to the request and the part of the input that must follow from them.
// A category turns LIVE into LIVE_CATEGORY, while a collection leaves CLIPS as it is and shows
// only in the attributes.
it.each<[string, Partial<FeedRequest>, object]>([
  ['the whole feed', {}, { feedLocation: 'LIVE', sessionID: 'ours', limit: 10 }],
  [
    'a category, in the session that the service has named',
    { subfeedFilter: { type: 'category', categoryID: '7' }, sessionID: 'theirs', limit: 3 },
    {
      feedLocation: 'LIVE_CATEGORY',
      feedLocationAttributes: { categoryIDAllowlist: ['7'] },
      sessionID: 'theirs',
      limit: 3,
    },
  ],
  [
    'clips of a collection, which have no place of their own',
    {
      feedLocation: 'CLIPS',
      subfeedFilter: { type: 'collection', collectionID: 'c' },
      seedClipSlug: 'funny',
    },
    {
      feedLocation: 'CLIPS',
      feedLocationAttributes: { collectionIDAllowlist: ['c'], seedClipSlug: 'funny' },
    },
  ],
  ['nothing that is empty', { fallbackCursor: '', pendingInteractions: null, supportedCodecs: [] }, {}],
])('buildFeedItemsVariables asks for %s', (_name, more, expected) => {
  const { input, ...variables } = buildFeedItemsVariables({ ...request, ...more });
  expect(input).toMatchObject(expected);
  // toMatchObject ignores extra keys, so the absence of attributes needs a check of its own.
  expect('feedLocationAttributes' in input).toBe('feedLocationAttributes' in expected);
  expect(Object.keys(input)).not.toContain('fallbackCursor');
  // The last case passes an empty codec list. It must not reach the variables, or the query's
  // default codecs wouldn't apply.
  expect(variables).toEqual({ platform: 'android', playerType: expect.any(String) });
});

it('getContentId identifies repeated items, and keeps shelves distinct', () => {
  const shelf = edgeOf({ __typename: 'FeedShelf', items: [] } as never);
  // The shelf gets null, not an id shared by all shelves, since equal ids would make a second
  // shelf look like a repeat.
  expect([streamEdge(1), clipEdge(1), adEdge('x'), shelf].map(getContentId)).toEqual([
    'FeedStream:s1',
    'FeedClip:c1',
    'FeedAd:x',
    null,
  ]);
});

it('buildPendingImpressions lists the last twenty items at most', () => {
  const shelf = edgeOf({ __typename: 'FeedShelf', items: [] } as never);
  const edges = [...Array.from({ length: 22 }, (_, index) => streamEdge(index)), shelf, clipEdge(9)];
  const told = buildPendingImpressions(edges, 'now');
  // There are 24 edges: 22 streams, a shelf and a clip. The last twenty start at index 4, and the
  // shelf among them reports nothing, which leaves 19. The numbers still follow the places in the
  // list, so the first is 5 and the last 24.
  expect(told).toHaveLength(19);
  expect(told[0]).toMatchObject({ sessionSequenceNumber: 5, feedImpressionInput: { itemID: '4' } });
  expect(told.at(-1)).toMatchObject({
    sessionSequenceNumber: 24,
    feedImpressionInput: { itemID: 'clip-9', itemType: 'CLIP' },
  });
});

const lineOf = (slot: string, ...tokens: object[]) => ({ slot, tokens, fallbackLocalizedText: null });

it('getRecsExplanationSelection gives a reason only when it understands the whole sentence', () => {
  const text = { __typename: 'TextToken', text: 'Because you watch ', hasEmphasis: false };
  const orla = { __typename: 'User', id: '1', displayName: 'Orla' };
  const select = (...lines: object[]) =>
    getRecsExplanationSelection({ kind: 'WATCH_HISTORY', lines } as never as RecommendationExplanation);
  // A line in an unknown slot is dropped, and the heading survives it.
  expect(select(lineOf('HEADING', text, orla), lineOf('SOMETHING_NEW', text))).toMatchObject({
    kind: 'watch_history',
    lines: [{ slot: 'heading', tokens: [{ text: 'Because you watch ' }, { displayName: 'Orla' }] }],
  });
  // An unknown token spoils its line, as the sentence would have a hole in it. With no line left
  // there is no reason to show, and the same goes for a lone line in an unknown slot.
  expect(select(lineOf('HEADING', text, { __typename: 'Planet' }))).toBeUndefined();
  expect(select(lineOf('SOMETHING_NEW', text))).toBeUndefined();
});

it('getDisplayedAsset picks an existing asset that fits the orientation', () => {
  // An asset counts as playable by its creation state and by having at least one quality, so both
  // can be varied here.
  const cut = (id: string, aspectRatio: number, creationState = 'CREATED', qualities = 1) =>
    ({ id, aspectRatio, creationState, videoQualities: Array(qualities).fill({}) }) as never as ClipAsset;
  const wide = cut('wide', 1.8);
  const tall = cut('tall', 0.56);
  expect(getDisplayedAsset([wide, tall], 'portrait')).toBe(tall);
  // The portrait asset is still being made, so the wide one is taken although it doesn't fit the
  // orientation.
  expect(getDisplayedAsset([wide, cut('tall', 0.56, 'CREATING')], 'portrait')).toBe(wide);
  expect(getDisplayedAsset([cut('tall', 0.56, 'CREATED', 0)], 'portrait')).toBeUndefined();
});

it('isClipAv1DeniedForModel denies a codec to devices that only claim to have it', () => {
  const flags = createTestFlags({
    [ANDROID_CLIPS_AV1_MODEL_DENYLIST_FLAG]: { excluded_devices: ['Toaster 2'] },
  });
  // The list holds a number where names belong, so this flag value is malformed.
  const broken = createTestFlags({ [ANDROID_CLIPS_AV1_MODEL_DENYLIST_FLAG]: { excluded_devices: [3] } });
  // Without flags the built-in list decides, and neither case nor outer spaces matter.
  expect(isClipAv1DeniedForModel(' pixel 8 PRO')).toBe(true);
  // A valid flag replaces the built-in list and doesn't add to it. The malformed one is ignored,
  // so the same model is denied again in the last check.
  expect(isClipAv1DeniedForModel('Pixel 8', flags)).toBe(false);
  expect(isClipAv1DeniedForModel('toaster 2', flags)).toBe(true);
  expect(isClipAv1DeniedForModel('Pixel 8', broken)).toBe(true);
});

// A horizontal video 360 wide is 360 × 9 / 16 = 202.5 high. A vertical one gets 512 from its
// width, but a viewport of 600 limits it to 480, which is 0.8 of that viewport. A viewport height
// of 0 sets no limit, so the video doesn't collapse.
it.each([
  [{ cardWidth: 0, viewportHeight: 800, isVertical: true }, 0],
  [{ cardWidth: 360, viewportHeight: 800, isVertical: false }, 202.5],
  [{ cardWidth: 360, viewportHeight: 800, isVertical: true }, 512],
  [{ cardWidth: 360, viewportHeight: 600, isVertical: true }, 480],
  [{ cardWidth: 360, viewportHeight: 0, isVertical: true }, 512],
])('freeScrollVideoHeight gives a video of %o the height %f', (box, height) =>
  expect(freeScrollVideoHeight(box)).toBeCloseTo(height),
);

const streamProperties = (more: object, arm: 'control' | 'treatment' = 'control') =>
  buildStreamProperties(streamEdge(1, more).node as FeedNodeOf<'FeedStream'>, arm);

it('buildStreamProperties converts ids, tags and orientation to what analytics expects', () => {
  expect(
    streamProperties({ game: { id: '12ab', displayName: null }, freeformTags: [{ id: '1', name: 'a' }] }),
  ).toMatchObject({
    game_id: 12,
    category_id: '12ab',
    category: null,
    freeform_tag_set: '["a"]',
    tag_set: '[]',
    is_following: false,
  });
  expect(streamProperties({ width: 720, height: 1280 }).video_orientation).toBe('vertical');
  // A dual-format stream counts as vertical in the control arm and as horizontal in the treatment
  // arm.
  expect(streamProperties({ isDualFormat: true }).video_orientation).toBe('vertical');
  expect(streamProperties({ isDualFormat: true }, 'treatment').video_orientation).toBe('horizontal');
  // A height of 0 must give null, because dividing by it would send Infinity.
  expect(streamProperties({ height: 0 })).toMatchObject({
    aspect_ratio: null,
    video_orientation: 'horizontal',
  });
});

it('buildItemDisplayEndProperties keeps the item’s properties of the display event', () => {
  // Joins the properties of the feed with two of an item, both null, to show that the end event
  // treats these nulls differently.
  const display = {
    ...buildItemDisplayProperties({
      feedLocation: 'CLIPS',
      subfeedContext: { type: 'category', id: '7', position: 2 },
      feedFocusId: 'f',
      itemPosition: 4,
      itemPositionOrganic: 4,
    }),
    category: null,
    video_orientation: null,
  };
  expect(display).toMatchObject({ item_page: 'home#clips_feed#category_7', row_name: '7', row_position: 2 });
  const end = buildItemDisplayEndProperties(display, 'swipe_up', 'playing', 1200);
  // The null category becomes an empty string, and is_following, which the display event lacks,
  // becomes false.
  expect(end).toMatchObject({
    item_page: 'home#clips_feed#category_7',
    item_position: 4,
    category: '',
    is_following: false,
    display_duration: 1200,
  });
  // A null orientation is left out, not replaced by a default.
  expect(end).not.toHaveProperty('video_orientation');
});

it('buildSubfeedChipImpressionParams counts the whole feed as the chosen chip while no other is', () => {
  const chips = [
    { id: 'all', label: 'All' },
    { id: 'chess', label: 'Chess', categoryId: '3' },
  ];
  const chosen = (id: string, selected: string | null) =>
    buildSubfeedChipImpressionParams(id, chips, selected, 'LIVE')?.isSelected;
  // An id that isn't among the chips gives no parameters at all, hence undefined and not false.
  expect([
    chosen('all', null),
    chosen('chess', null),
    chosen('chess', 'chess'),
    chosen('gone', null),
  ]).toEqual([true, false, true, undefined]);
});
