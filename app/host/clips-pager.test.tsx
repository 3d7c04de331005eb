/*
 * Drives the pager sessions from both sides, as a grid that opens, loads and releases and as a
 * host that asks for clips or closes, and compares the calls that reach a mocked host. Events go
 * through an emitter of the test's own. Session ids are partly random, so they are read back from
 * the recorded `openClipsPager` calls. The two hook tests take no such mock: they run on the
 * sessions shared by the whole app, with a fake host or none.
 */
import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { installFakeHost } from '#test/kit';
import {
  type ClipsPage,
  type ClipsPagerGridOptions,
  createClipsPagerSessions,
  createHostEmitter,
  HOST_EVENTS,
  useClipsPagerGrid,
} from '.';

let emitter: ReturnType<typeof createHostEmitter>;
let sessions: ReturnType<typeof createClipsPagerSessions>;
const host = {
  openClipsPager: vi.fn((..._values: unknown[]) => true),
  appendClipsPagerItems: vi.fn(),
  prefetchClipsPagerItems: vi.fn(),
  releaseClipsPagerItems: vi.fn(),
};

beforeEach(() => {
  // Resetting comes first, as it would also wipe the `true` set below. One test leaves the mock
  // refusing to open.
  vi.resetAllMocks();
  host.openClipsPager.mockReturnValue(true);
  emitter = createHostEmitter();
  sessions = createClipsPagerSessions({ host, emitter });
});

const makeGrid = (options: Partial<ClipsPagerGridOptions> = {}) =>
  sessions.createGrid({
    medium: 'm',
    source: 's',
    fetchNextPage: async () => ({ slugs: [], hasMore: false }),
    ...options,
  });
/**
 * A refused opening is recorded too and replaces the id, so save the id before another grid opens.
 */
const sessionId = () => host.openClipsPager.mock.lastCall?.[0] as string;
const askForMore = (id = sessionId()) => emitter.emit(HOST_EVENTS.clipsPagerRequestMore, { sessionId: id });

it('createClipsPagerSessions opens the pager on the tapped clip of a list without repeats', () => {
  const grid = makeGrid();
  // Index 4 is the second "b". Without repeats the list is a, b, c, where "b" has index 1.
  expect(grid.open(['a', 'b', 'a', 'c', 'b'], 4, 'context')).toBe(true);
  expect(host.openClipsPager.mock.lastCall?.slice(1)).toEqual([
    grid.gridId,
    ['a', 'b', 'c'],
    1,
    'context',
    'm',
    's',
  ]);
  // Index 1 is past the end of a single clip, so the host isn't even called.
  expect(grid.open(['a'], 1)).toBe(false);
  grid.release();
  expect(host.releaseClipsPagerItems).toHaveBeenCalledWith(grid.gridId);
});

it('createClipsPagerSessions loads one page at a time for the pager and sends only new clips', async () => {
  let finish = (_: ClipsPage) => {};
  const fetchNextPage = vi.fn(() => new Promise<ClipsPage>((resolve) => (finish = resolve)));
  makeGrid({ fetchNextPage }).open(['a', 'b'], 0);
  askForMore();
  // The first request is marked as in flight before anything is awaited, so this one is dropped.
  askForMore();
  expect(fetchNextPage).toHaveBeenCalledTimes(1);
  // "b" was sent on opening and "c" counts once, which leaves one new clip; `hasMore: true`
  // becomes `isEnd` false.
  finish({ slugs: ['b', 'c', 'c'], hasMore: true });
  await vi.waitFor(() => expect(host.appendClipsPagerItems).toHaveBeenCalled());
  expect(host.appendClipsPagerItems.mock.calls).toEqual([[sessionId(), ['c'], false]]);
});

it('createClipsPagerSessions ends paging when a page fails to load, and for pagers it doesn’t know', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const fetchNextPage = () => {
    // Thrown at once rather than as a rejected promise: the call stands inside the `try`, which
    // covers both.
    throw new Error('offline');
  };
  makeGrid({ fetchNextPage }).open(['a'], 0);
  askForMore('other');
  askForMore();
  // No waiting is needed, because neither path reaches an `await` before it answers.
  expect(host.appendClipsPagerItems.mock.calls).toEqual([
    ['other', [], true],
    [sessionId(), [], true],
  ]);
  expect(warn).toHaveBeenCalledWith('[clipsPager] The next grid page failed to load: Error: offline');
});

it('createClipsPagerSessions ends a pager’s pending request when another grid opens one', async () => {
  let finish = (_: ClipsPage) => {};
  makeGrid({ fetchNextPage: () => new Promise((resolve) => (finish = resolve)) }).open(['a'], 0);
  const first = sessionId();
  askForMore();
  // The old session ends before the host is asked, so its request is answered even though the new
  // pager is refused.
  host.openClipsPager.mockReturnValue(false);
  expect(makeGrid().open(['b'], 0)).toBe(false);
  finish({ slugs: ['c'], hasMore: true });
  // Lets the late page run through `onRequestMore` first; otherwise the check below would pass
  // without testing that it is ignored.
  await Promise.resolve();
  expect(host.appendClipsPagerItems.mock.calls).toEqual([[first, [], true]]);
});

it('createClipsPagerSessions tells the grid when the host couldn’t open the pager', () => {
  const onOpenFailed = vi.fn();
  makeGrid({ onOpenFailed }).open(['a'], 0);
  const close = (id: string) =>
    emitter.emit(HOST_EVENTS.clipsPagerClosed, { sessionId: id, reason: 'openFailed' });
  close('other');
  expect(onOpenFailed).not.toHaveBeenCalled();
  close(sessionId());
  // The first closing cleared the session, so a repeated one matches nothing.
  close(sessionId());
  expect(onOpenFailed).toHaveBeenCalledTimes(1);
});

it('createClipsPagerSessions offers each clip of a grid to the host once', () => {
  const grid = makeGrid();
  grid.onPageLoaded(['a', 'b', 'a']);
  // Nothing here is new, so the host gets no call at all, not an empty list.
  grid.onPageLoaded(['b']);
  grid.onPageLoaded(['b', 'c']);
  expect(host.prefetchClipsPagerItems.mock.calls.map(([, slugs]) => slugs)).toEqual([['a', 'b'], ['c']]);
});

it('useClipsPagerGrid returns the same pager on every render, also without a host', () => {
  const options = { medium: 'm', source: 's', fetchNextPage: async () => ({ slugs: [], hasMore: false }) };
  // The copy gives the hook a new options object on each render, so the pager must not depend on
  // its identity.
  const { result, rerender, unmount } = renderHook(() => useClipsPagerGrid({ ...options }));
  const first = result.current;
  rerender();
  expect(result.current).toBe(first);
  expect(first.open(['a'], 0)).toBe(false);
  unmount();
});

it('useClipsPagerGrid opens the tapped clip alone in a host that has no pager', () => {
  const openClip = vi.fn();
  installFakeHost({ VexoraRNHostNavigation: { openClip } });
  const options = { medium: 'm', source: 's', fetchNextPage: async () => ({ slugs: [], hasMore: false }) };
  const { result } = renderHook(() => useClipsPagerGrid(options));
  // The second call has no clip at index 1, so it returns false without trying `openClip`.
  expect([result.current.open(['a', 'b'], 1), result.current.open(['a'], 1)]).toEqual([true, false]);
  expect(openClip.mock.calls).toEqual([['b', undefined]]);
});
