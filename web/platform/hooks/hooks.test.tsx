/*
 * Exercises the hooks and popup helpers through the folder's index. Timers are fake, so polling
 * and debouncing advance only when a test moves the clock, and browser globals are replaced within
 * a test. Several tests drive a fake by hand and then compare the full list of recorded calls, so
 * a surplus call fails just as a missing one does.
 */
import { act, render, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  copyTextToClipboard,
  onPopupClose,
  openBlankPopup,
  openCenteredPopup,
  ResizeDetector,
  startPostingMessagesToPopup,
  Throttle,
  useBreakpoint,
  useElementResizeObserver,
  useImageLoaded,
  useMediaWidthQuery,
  usePagination,
} from '.';

beforeEach(() => void vi.useFakeTimers());
// Puts back globals such as matchMedia and Image, so that one test's fake can't reach the next.
afterEach(() => void vi.unstubAllGlobals());

/**
 * The mocked close leaves closed false, so pings would go on after an answer unless the code
 * cleared its own timer.
 */
const createPopup = () => ({ closed: false, close: vi.fn(), postMessage: vi.fn() });
/**
 * A plain Event accepts these three properties. On a real MessageEvent they are getters without
 * setters, and Object.assign would throw.
 */
const receive = (origin: string, source: unknown, data: unknown) =>
  dispatchEvent(Object.assign(new Event('message'), { origin, source, data }));

test.each([
  ['login:success', true],
  ['login:denied', false],
  [{ not: 'text' }, false],
])('startPostingMessagesToPopup takes %o only from its popup and origin', (data, result) => {
  const [popup, onResult] = [createPopup(), vi.fn()];
  startPostingMessagesToPopup('https://id.test', popup as never, onResult);
  // The poll at 500 ms sends the one expected ping. Of the four messages, the first fails on
  // origin, the second on source, the third gives the result, and its repeat finds the listener
  // removed.
  vi.advanceTimersByTime(500);
  receive('https://evil.test', popup, 'login:success');
  receive('https://id.test', createPopup(), 'login:success');
  receive('https://id.test', popup, data);
  receive('https://id.test', popup, data);
  vi.advanceTimersByTime(500);
  expect(popup.postMessage.mock.calls).toEqual([['ping', 'https://id.test']]);
  expect(onResult.mock.calls).toEqual([[result]]);
});

test('startPostingMessagesToPopup and onPopupClose end once when the viewer closes the popup', () => {
  const [popup, onResult, onClose] = [createPopup(), vi.fn(), vi.fn()];
  startPostingMessagesToPopup([], popup as never, onResult);
  onPopupClose(popup as never, onClose);
  // Both polls find the popup open at 500 ms and closed at 1000 ms. Three more would fall due by
  // 2500 ms, so single calls show that both timers were cleared.
  vi.advanceTimersByTime(500);
  popup.closed = true;
  vi.advanceTimersByTime(2000);
  expect([onResult.mock.calls, onClose.mock.calls]).toEqual([[[false]], [[]]]);
});

test('copyTextToClipboard gives false and leaves nothing behind without a copy command', () => {
  expect(copyTextToClipboard('x')).toBe(false);
  expect(document.querySelector('textarea')).toBeNull();
});

test('useBreakpoint and useMediaWidthQuery follow the width, also by the older listener interface', () => {
  let width = 2000;
  const listeners = new Set<() => void>();
  vi.stubGlobal('matchMedia', (query: string) => ({
    // A getter, so that lists made at width 2000 answer for 700 once the variable changes.
    get matches() {
      const limits = [...query.matchAll(/(min|max)-width: (\d+)px/g)];
      return limits.every(([, kind, px]) => (kind === 'min' ? width >= Number(px) : width <= Number(px)));
    },
    addListener: (listener: () => void) => listeners.add(listener),
    removeListener: (listener: () => void) => listeners.delete(listener),
  }));
  const { result, unmount } = renderHook(() => [
    useBreakpoint(['default', 'md']),
    useMediaWidthQuery({ minWidth: '600px', maxWidth: '900px' }),
  ]);
  expect(result.current).toEqual(['md', false]);
  width = 700;
  act(() => {
    for (const listener of listeners) listener();
  });
  expect(result.current).toEqual(['default', true]);
  unmount();
  expect(listeners.size).toBe(0);
});

test('useElementResizeObserver delivers the first size at once and debounces the rest', () => {
  let notify = (_entries: string[]) => {};
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(callback: typeof notify) {
        notify = callback;
      }
      observe() {}
      disconnect() {}
    },
  );
  const callback = vi.fn();
  const { unmount } = renderHook(() => useElementResizeObserver(document.body, callback, { debounceMs: 50 }));
  // The first entry goes out at once, and c replaces the waiting b. Later d is still waiting at
  // unmount, which clears its timer.
  for (const entry of ['a', 'b', 'c']) notify([entry]);
  vi.advanceTimersByTime(50);
  notify(['d']);
  unmount();
  vi.advanceTimersByTime(50);
  expect(callback.mock.calls.flat()).toEqual(['a', 'c']);
});

test('usePagination asks for the next page, and steps back when the total shrinks', async () => {
  const fetchMore = vi.fn(async () => {});
  const items = [0, 1, 2, 3];
  const { result, rerender } = renderHook(
    (totalItemCount) => usePagination({ items, totalItemCount, fetchMore, pageSize: 2 }),
    { initialProps: 5 },
  );
  // Five items at two a page make three pages. Leaving page 1 fetches nothing, as 2 + 2 doesn't
  // exceed the 4 loaded items; leaving page 2 does, as 4 + 2 exceeds them.
  await act(result.current.paginationProps.onClickNext);
  expect([result.current.currentPageItems, fetchMore.mock.calls.length]).toEqual([[2, 3], 0]);
  await act(result.current.paginationProps.onClickNext);
  act(() => result.current.goToPage(4));
  expect([result.current.paginationProps.currentPage, fetchMore.mock.calls.length]).toEqual([3, 1]);
  // A total of 3 leaves two pages, so page 3 becomes page 2, whose slice from 2 to 3 holds one
  // item.
  rerender(3);
  expect(result.current.currentPageItems).toEqual([2]);
});

test.each([
  [false, 'acd'],
  [true, 'ad'],
])('Throttle with skipTrailing %s runs the calls "%s"', (skipTrailing, expected) => {
  const throttle = new Throttle(100, { skipTrailing });
  const calls: string[] = [];
  for (const name of 'abc') throttle.invoke(() => calls.push(name));
  vi.advanceTimersByTime(100);
  // The clock doesn't move again before the check, so d has to run inside invoke itself.
  throttle.invoke(() => calls.push('d'));
  expect(calls.join('')).toBe(expected);
});

test('popups open at their sizes, and openCenteredPopup reports a blocked one', () => {
  const [open, onBlocked] = [vi.fn().mockReturnValueOnce(createPopup()).mockReturnValue(null), vi.fn()];
  vi.stubGlobal('open', open);
  openCenteredPopup('https://id.test', 'login', onBlocked);
  expect(onBlocked).not.toHaveBeenCalled();
  openCenteredPopup('https://id.test', 'login', onBlocked);
  expect(onBlocked).toHaveBeenCalledOnce();
  openBlankPopup('pay');
  expect(open.mock.calls.slice(1)).toEqual([
    ['https://id.test', expect.stringMatching(/^login ./), expect.stringContaining('width=768,height=640')],
    ['', expect.stringMatching(/^pay ./), expect.stringContaining('width=500,height=800')],
  ]);
});

test('useImageLoaded ignores the image of a former URL', () => {
  const images: HTMLImageElement[] = [];
  // Not an arrow function, which can't be called with new. The returned element takes the place of
  // the new instance.
  vi.stubGlobal('Image', function Image() {
    images.push(document.createElement('img'));
    return images.at(-1);
  });
  const load = (index: number) => act(() => void images[index]?.dispatchEvent(new Event('load')));
  const { result, rerender } = renderHook((url) => useImageLoaded(url), { initialProps: '/a.png' });
  rerender('/b.png');
  // The rerender has detached the first image's handler, so its late load changes nothing.
  load(0);
  expect(result.current).toBe(false);
  load(1);
  expect(result.current).toBe(true);
});

test('ResizeDetector reports its parent, not its own marker', async () => {
  const onResize = vi.fn();
  const { container } = render(<ResizeDetector onResize={onResize} />);
  // Defined on the container alone and after the render, so 120 has to be read from the marker's
  // parent at notification time.
  Object.defineProperty(container, 'offsetWidth', { value: 120 });
  await act(async () => {});
  expect(onResize.mock.calls).toEqual([[120, 780, 0, 0]]);
});
