import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { edgeOf, streamEdge } from '../../testing/edges';
import type { FeedAdRequest, FeedAdRequestResult } from '../request';
import { FeedAdStoreProvider, useFeedAdSlotHandlers, useFeedAdStoreApi } from '../slots';
import { type FeedAdCoordinatorOptions, useFeedAdCoordinator } from './use-coordinator';

beforeEach(() => void vi.useFakeTimers());

const slot = (id: string, adSessionID = `session-${id}`) =>
  edgeOf({ __typename: 'FeedAd', id, adSessionID, type: 'MID_FEED' });
const DISPLAY = { success: true, bid: { width: 1, height: 1, crid: 'c1', adId: 'line' } } as const;
const VIDEO = {
  success: true,
  format: 'MID_FEED_VIDEO',
  bid: { durationSeconds: 30, numberOfAds: 1, vastXml: '' },
} as const;

function mount(first: Partial<FeedAdCoordinatorOptions> = {}) {
  const requests: (FeedAdRequest & { resolve(result: FeedAdRequestResult): void })[] = [];
  const options = {
    edges: [slot('a'), streamEdge(1), slot('b')],
    feedSessionID: 'first',
    buildUrlParams: () => ({ baseUrl: '', pageId: '', sessionId: '', userLanguage: '' }),
    requestAd: (request: FeedAdRequest) =>
      new Promise<FeedAdRequestResult>((resolve) => requests.push({ ...request, resolve })),
    track: vi.fn(),
    onAdRemoved: vi.fn(),
  };
  const { result, rerender } = renderHook(
    (changes: Partial<FeedAdCoordinatorOptions>) => {
      useFeedAdCoordinator({ ...options, ...changes });
      return { store: useFeedAdStoreApi(), handlers: useFeedAdSlotHandlers('a') };
    },
    { wrapper: FeedAdStoreProvider, initialProps: first },
  );
  return {
    ...options,
    ...result.current,
    requests,
    rerender,
    slotOf: (id: string) => result.current.store.getState().slots.get(id),
    answer: (index: number, answer: FeedAdRequestResult) => act(async () => requests[index]?.resolve(answer)),
  };
}

it('useFeedAdCoordinator requests one slot at a time once interactive, and blocks the last creative', async () => {
  const { requests, rerender, answer } = mount({ interactive: false });
  expect(requests).toHaveLength(0);
  rerender({});
  expect(requests).toHaveLength(1);
  await answer(0, DISPLAY);
  expect(
    requests.map(({ adPlacementId, urlParams }) => [adPlacementId, urlParams.blockedCreativeIds]),
  ).toEqual([
    ['a', []],
    ['b', ['c1']],
  ]);
});

it('useFeedAdCoordinator gives a request 8 s, reports the slot once, and ignores the late response', async () => {
  const { requests, answer, slotOf, track, onAdRemoved } = mount();
  await vi.advanceTimersByTimeAsync(8000);
  await answer(0, DISPLAY);
  await answer(1, DISPLAY);
  expect(slotOf('a')).toMatchObject({ type: 'NoAdReturned', error: 'Request timeout' });
  expect([requests.length, onAdRemoved.mock.calls]).toEqual([2, [['a']]]);
  expect(track).toHaveBeenCalledExactlyOnceWith(
    'browse_display_ad_visibility_state',
    expect.objectContaining({ bda_visibility_state: 'ABORT', ad_placement: 'MID_FEED' }),
  );
});

it('useFeedAdCoordinator goes on after a requester that throws', async () => {
  const { slotOf } = mount({ requestAd: () => Promise.reject(new Error('Broken')) });
  await vi.advanceTimersByTimeAsync(0);
  expect([slotOf('a')?.error, slotOf('b')?.error]).toEqual(['Broken', 'Broken']);
});

it.each(['answer', 'timeout'])(
  "useFeedAdCoordinator keeps the last feed session's %s off a new slot with the same id",
  async (late) => {
    const { rerender, answer, slotOf } = mount();
    await vi.advanceTimersByTimeAsync(7000);
    rerender({ feedSessionID: 'second', edges: [slot('a', 'another')] });
    await (late === 'answer' ? answer(0, DISPLAY) : vi.advanceTimersByTimeAsync(1000));
    expect(slotOf('a')).toMatchObject({ type: 'RequestingAd', adSessionId: 'another' });
  },
);

it('useFeedAdCoordinator keeps the ads of a feed that is still loaded while another one shows', async () => {
  const isLoaded = (adSessionId: string) => adSessionId !== 'session-gone';
  const first = [slot('a'), slot('b'), slot('c'), slot('gone')];
  const { requests, rerender, answer, slotOf } = mount({ edges: first, isLoaded });
  await answer(0, DISPLAY);
  rerender({ feedSessionID: 'second', edges: [slot('d')], isLoaded });
  // The second slot was still waiting for its ad.
  await answer(1, DISPLAY);
  rerender({ feedSessionID: 'first', edges: [...first], isLoaded });
  expect(['a', 'b'].map((id) => slotOf(id)?.type)).toEqual(['AdFilled', 'AdFilled']);
  expect(requests.map(({ adPlacementId }) => adPlacementId)).toEqual(['a', 'b', 'd', 'c']);
});

it('useFeedAdCoordinator counts an ad once, and another ad of the same ad session, too', async () => {
  const { store, rerender, answer, slotOf } = mount({ edges: [slot('a')] });
  await answer(0, DISPLAY);
  store.getState().markImpressed('a');
  const counted = [];
  for (const [index, crid] of ['c1', 'c2'].entries()) {
    rerender({ feedSessionID: `after ${crid}`, edges: [slot('a')] });
    await answer(index + 1, { ...DISPLAY, bid: { ...DISPLAY.bid, crid } });
    counted.push(slotOf('a')?.impressed);
  }
  expect(counted).toEqual([true, undefined]);
});

it.each([
  [null, false, 0, 'Ad not ready when user scrolled to it'],
  [null, false, 1, 'Ad not ready within prefetch limit (1 position away)'],
  [null, false, 2, undefined],
  [DISPLAY, false, 0, undefined],
  [VIDEO, false, 1, 'Video ad creative not ready when user scrolled to it'],
  [VIDEO, true, 0, undefined],
])('onScroll drops only a near slot that is not ready: case %#', async (result, isReady, distance, error) => {
  const { store, handlers, answer, slotOf } = mount();
  if (result) await answer(0, result);
  if (isReady) store.getState().markCreativeReady('a');
  handlers.onScroll(distance, [{ type: 'FeedAd', id: 'a' }]);
  expect(slotOf('a')?.error).toBe(error);
});
