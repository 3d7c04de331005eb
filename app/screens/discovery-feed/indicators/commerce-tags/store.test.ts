/*
 * Tests the store together with its loaders, builders, gates and ranking against a fake GraphQL
 * client. The setup gives default answers for channels "a", "b" and "c", and each test overrides
 * the answers or gates that it is about. Requests run asynchronously, so the tests poll for the
 * shown kinds, whereas changes of gate, arm or mock are checked right after the call. The log of
 * requests shows what was asked, and how often.
 */
import { expect, it, vi } from 'vitest';
import { noteServiceTime } from '#app/platform';
import { createTestGraphQLClient, type GraphQLAnswers } from '#test/kit';
import { buildCreatorBadgeDropIndicator, buildCreatorPromoIndicator } from './builders';
import { type CommerceIndicatorGates, resolveCommerceIndicatorGates } from './gates';
import { observeCommerceIndicatorReport, trackCommerceIndicatorImpression } from './impressions';
import { createCommerceIndicatorStore } from './store';

/**
 * The tests start from these gates and close single ones through the second argument of `setUp`.
 */
const OPEN = resolveCommerceIndicatorGates('zelvane_and_clp', false, true);
/**
 * A response with GraphQL errors, which makes the fetch reject under the error policy 'none'.
 */
const DOWN = { errors: [{ message: 'down' }] };
/**
 * Counts from the epoch, to go with a current time of 0: 1.1 becomes 01:06 on the first day of
 * 1970.
 */
const hours = (count: number) => new Date(count * 3_600_000).toISOString();

const status = (id: string, zelvaneType: string) => ({
  __typename: 'ActiveZelvaneStatus',
  id: `z${id}`,
  channel: { __typename: 'Channel', id },
  level: 3,
  zelvaneType,
  isAllTimeHighTrain: false,
  isSharedTrain: false,
});
const celebrating = (id: string, __typename: string) => ({
  id,
  channel: { id, activeStreamEventCelebration: { __typename, id: `c${id}` } },
});

/** "a": a birthday and a Zelvane. "b": a Trovik and a promotion. "c": an unknown celebration. */
const ANSWERS: GraphQLAnswers = {
  BulkAllActiveZelvaneStatuses: { allActiveZelvaneStatuses: [status('a', 'MYTHIC'), status('b', 'TROVIK')] },
  BulkActiveStreamEventCelebrations: {
    users: [celebrating('a', 'CreatorBirthdayStreamEventCelebration'), celebrating('c', 'NewCelebration')],
  },
  CreatorBadgeDropIndicator: { channelDropCampaigns: null },
  // Answers by channel, since this query asks about one at a time. The far end date keeps the
  // promotion running whenever the tests run.
  CreatorLedPromoStatus: ({ channelID: id }: { channelID: string }) => {
    const currentActivation = { __typename: 'CreatorPromotionActivation', endsAt: '2999-01-01T00:00:00Z' };
    return { user: { id, channel: { id, creatorPromotion: id === 'b' ? { currentActivation } : null } } };
  },
};

/**
 * Each call makes a new client, so answers shared in one test can't reach the next. `createStore`
 * can be called again for a second store on the same client.
 */
function setUp(answers: GraphQLAnswers = {}, gates: Partial<CommerceIndicatorGates> = {}) {
  const { client, asked } = createTestGraphQLClient({ ...ANSWERS, ...answers });
  const reportError = vi.fn();
  // Stands for the control arm until a test changes the value.
  const readArm = vi.fn(() => false);
  const createStore = () =>
    createCommerceIndicatorStore({
      client,
      gates: { ...OPEN, ...gates },
      reportError,
      readExperimentTreatment: readArm,
    });
  const store = createStore();
  // Reads the state anew on each call, because the `indicators` that `setUp` returns are a
  // snapshot from before any loading.
  const kinds = () =>
    Object.fromEntries([...store.getState().indicators].map(([id, { kind }]) => [id, kind]));
  const requests = (name: string) =>
    asked.filter(({ operationName }) => operationName === name).map(({ variables }) => variables);
  return { ...store.getState(), store, createStore, asked, requests, kinds, reportError, readArm };
}

it('createCommerceIndicatorStore holds a celebration back in the control arm, and reports that', async () => {
  const { store, ensureChannels, rederiveExperimentArm, kinds, readArm } = setUp();
  ensureChannels(['a', 'b', 'c']);
  await expect.poll(kinds).toEqual({ a: 'zelvane', b: 'trovik' });
  // An unknown celebration gives no candidate, and a channel without candidates has no report.
  expect(store.getReport('c')).toBeUndefined();

  const track = vi.fn();
  trackCommerceIndicatorImpression(track, {
    channelID: 'a',
    itemTrackingId: 'item',
    modelTrackingId: null,
    section: 'live_feed',
    screenName: 'home',
    outcome: observeCommerceIndicatorReport(store.getReport('a') ?? [], 'discovery_feed'),
  });
  // Both the birthday and the Zelvane count as candidates. The birthday lost to the control arm,
  // so it is listed as suppressed.
  expect(track.mock.lastCall?.[1]).toMatchObject({
    commerce_indicator_candidate_count: 2,
    commerce_indicator_type: 'mythic_train',
    commerce_indicators_suppressed: '["stream_event"]',
    commerce_indicator_ranking_version: 'stream_event>creator_badge_drop>zelvane>creator_promotion',
  });

  const untouched = store.getState().indicators.get('b');
  readArm.mockReturnValue(true);
  rederiveExperimentArm();
  expect(kinds()).toEqual({ a: 'streamEvent', b: 'trovik' });
  // Compares identity, not equality: "b" has no candidate from the experiment, so a new arm must
  // leave its object alone.
  expect(store.getState().indicators.get('b')).toBe(untouched);
});

it('createCommerceIndicatorStore shows a promotion until the Trovik gate opens, outside the experiment', async () => {
  const { ensureChannels, setGates, kinds, readArm, asked } = setUp({}, { trovik: false });
  ensureChannels(['b', 'b']);
  await expect.poll(kinds).toEqual({ b: 'creatorPromo' });
  setGates(OPEN);
  ensureChannels(['b']);
  expect(kinds()).toEqual({ b: 'trovik' });
  expect(readArm).not.toHaveBeenCalled();
  // One request for each of the four kinds. Neither the repeated id, the opened gate nor the
  // second call for "b" adds another.
  expect(asked).toHaveLength(4);
});

it('createCommerceIndicatorStore fetches nothing behind the master switch, and celebrations in chunks', async () => {
  const closed = { streamEvent: false, creatorBadgeDrop: false, creatorPromo: false };
  const { ensureChannels, setGates, requests } = setUp({}, { zelvane: false });
  const ids = Array.from({ length: 250 }, (_, index) => String(index));
  // With the Zelvane gate closed this call must not mark the channels as known, or the same call
  // after the gate opens would load nothing.
  ensureChannels(ids);
  setGates({ ...OPEN, ...closed });
  ensureChannels(ids);
  setGates({ ...OPEN, ...closed, streamEvent: true });
  await expect
    .poll(() =>
      requests('BulkActiveStreamEventCelebrations').map(({ channelIDs }) => (channelIDs as []).length),
    )
    .toEqual([100, 100, 50]);
  // All 250 ids go into one request here; only the celebrations that a gate opens later are split.
  expect(requests('BulkAllActiveZelvaneStatuses')).toHaveLength(1);
});

it('createCommerceIndicatorStore drops a response that a reset has overtaken', async () => {
  const pending: ((answer: Record<string, unknown>) => void)[] = [];
  const { ensureChannels, reset, kinds, requests } = setUp({
    BulkAllActiveZelvaneStatuses: () => new Promise((resolve) => pending.push(resolve)),
  });
  ensureChannels(['b']);
  reset();
  // Waits until both requests are out, so that the old one can be answered first, with a Zelvane
  // that would hide the promotion if it were accepted.
  await expect.poll(() => pending.length).toBe(2);
  pending[0]?.({ allActiveZelvaneStatuses: [status('b', 'REGULAR')] });
  pending[1]?.({ allActiveZelvaneStatuses: [] });
  await expect.poll(kinds).toEqual({ b: 'creatorPromo' });
  // The overtaken load must also stop before its next step, so promotions are asked for once, by
  // the load after the reset.
  expect(requests('CreatorLedPromoStatus')).toHaveLength(1);
});

it('createCommerceIndicatorStore reports each failed kind once and shows the others', async () => {
  const { ensureChannels, kinds, reportError } = setUp({
    BulkAllActiveZelvaneStatuses: DOWN,
    CreatorBadgeDropIndicator: DOWN,
  });
  ensureChannels(['b', 'c']);
  await expect.poll(kinds).toEqual({ b: 'creatorPromo' });
  const reports = reportError.mock.calls.map(([, { tags, additionalInfo }]) => [
    tags.vx_operation,
    additionalInfo,
  ]);
  // Sorted because the two failures can arrive in either order. A bulk failure gives a count, a
  // failure by channel also the ids.
  expect(reports.sort()).toEqual([
    ['BulkAllActiveZelvaneStatuses', { channelCount: 2 }],
    ['CreatorBadgeDropIndicator', { failedChannelCount: 2, failed: ['b', 'c'] }],
  ]);
});

it('createCommerceIndicatorStore tries a failed channel again with the next page, and no more after that', async () => {
  const { ensureChannels, requests, reportError } = setUp({ CreatorBadgeDropIndicator: DOWN });
  for (const page of ['a', 'ab', 'abc', 'abcd']) {
    ensureChannels([...page]);
    // A channel becomes free for its second try only once its load has failed, so each page waits
    // for its own report.
    await expect.poll(() => reportError.mock.calls.length).toBe(page.length);
  }
  const asked = requests('CreatorBadgeDropIndicator').map(({ channelID }) => channelID);
  // Each page asks for its new channel and the one that failed just before: a, then ab, bc and cd.
  // By the fourth page "a" and "b" have used up both tries.
  expect(asked.sort().join('')).toBe('aabbccd');
});

it('createCommerceIndicatorStore shows every mock whatever the gates say', () => {
  const { ensureChannels, setMock, kinds, readArm } = setUp({}, { zelvane: false, trovik: false });
  // Loads nothing with this gate closed, but the store remembers the ids, and switching to mocks
  // fills them in at once.
  ensureChannels([...'abcdefghijklmn']);
  setMock(true);
  // The letters are positions in the mock list: "g" is index 6, and "n" is index 13, which starts
  // the list again.
  expect(kinds()).toMatchObject({ g: 'trovik', i: 'streamEvent', m: 'creatorBadgeDrop', n: 'zelvane' });
  expect(readArm).not.toHaveBeenCalled();
});

// With a current time of 0, 1.1 hours round up to 2, an end at this very moment counts as over,
// and text that is no date gives no indicator.
it.each([
  [hours(1.1), { kind: 'creatorPromo', hoursRemaining: 2 }],
  [hours(0), undefined],
  ['soon', undefined],
])('buildCreatorPromoIndicator: ends at %s', (endsAt, expected) => {
  expect(buildCreatorPromoIndicator({ endsAt }, 0)).toEqual(expected);
});

it('createCommerceIndicatorStore shows a promotion that ends today on a phone whose clock is a day ahead', async () => {
  const serviceMs = Date.now() - 24 * 3_600_000;
  // Tells the platform the service's time from a Date header, a day behind this device. By the
  // device's own clock the promotion ended 19.5 hours ago.
  noteServiceTime(new Headers({ Date: new Date(serviceMs).toUTCString() }), Date.now());
  // The 4.5 hours round up to 5, and the half hour leaves room for the time that the test takes.
  const currentActivation = {
    __typename: 'CreatorPromotionActivation',
    endsAt: new Date(serviceMs + 4.5 * 3_600_000).toISOString(),
  };
  const user = { id: 'b', channel: { id: 'b', creatorPromotion: { currentActivation } } };
  const { store, ensureChannels } = setUp({ CreatorLedPromoStatus: { user } }, { trovik: false });
  ensureChannels(['b']);
  await vi.waitFor(() =>
    expect(store.getState().indicators.get('b')).toEqual({ kind: 'creatorPromo', hoursRemaining: 5 }),
  );
});

it('createCommerceIndicatorStore: a second list shares the answers about single channels, until one refreshes', async () => {
  const { ensureChannels, createStore, kinds, requests } = setUp();
  const asked = () => requests('CreatorLedPromoStatus').map(({ channelID }) => channelID);
  ensureChannels(['a', 'b']);
  await expect.poll(asked).toEqual(['a', 'b']);
  await expect.poll(kinds).toEqual({ a: 'zelvane', b: 'trovik' });
  const { ensureChannels: ensureOthers, reset } = createStore().getState();
  ensureOthers(['b', 'c']);
  // The second store gets "b" from the shared answers and asks only for "c".
  await expect.poll(asked).toEqual(['a', 'b', 'c']);
  reset();
  // A reset drops the shared answers, so both channels of the second store are asked for again.
  await expect.poll(asked).toEqual(['a', 'b', 'c', 'b', 'c']);
});

it('buildCreatorBadgeDropIndicator picks the campaign that runs now', () => {
  const campaign = (id: string, status: string, start: number, end: number) => ({
    id,
    brandName: null,
    status,
    startAt: hours(start),
    endAt: hours(end),
  });
  // Each of the first three fails for one reason: it ends exactly now, it starts later, or its
  // status isn't active although its time fits.
  const campaigns = [
    campaign('over', 'ACTIVE', -2, 0),
    campaign('later', 'ACTIVE', 1, 2),
    campaign('stopped', 'EXPIRED', -1, 1),
    campaign('now', 'ACTIVE', -1, 1),
  ];
  expect(buildCreatorBadgeDropIndicator(campaigns, 0)).toMatchObject({ campaignID: 'now' });
});
