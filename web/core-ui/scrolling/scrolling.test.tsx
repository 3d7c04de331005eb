import { act, fireEvent, render, screen } from '@testing-library/react';
import { use, useEffect, useState } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { pageLogger, ScrollableContext, ScrollableEventType, type VisibilityReceiver } from '#web/platform';
import { ScrollableArea, ScrollableTrigger } from '.';
import type { ScrollableTriggerProps } from './scrollable-trigger';

beforeEach(() => {
  vi.useFakeTimers();
  // Its first notification would add a check to those that the tests count.
  vi.stubGlobal('ResizeObserver', undefined);
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

async function runFrames() {
  for (let frame = 0; frame < 20; frame++) await act(() => vi.advanceTimersByTimeAsync(16));
}

async function scroll(testId = 'area') {
  fireEvent.scroll(screen.getByTestId(testId), { target: { scrollTop: 30 } });
  await runFrames();
}

function Receiver({ checkVisible }: VisibilityReceiver) {
  const { registerReceiver } = use(ScrollableContext);
  useEffect(() => registerReceiver({ checkVisible }), [registerReceiver, checkVisible]);
  return null;
}

/** The test DOM has no layout, so the trigger is always in view. */
function List({ fetchPage, ...props }: Partial<ScrollableTriggerProps> & { fetchPage(): Promise<number> }) {
  const [length, setLength] = useState(0);
  const loadMore = async () => setLength(length + (await fetchPage()));
  return <ScrollableTrigger enabled contentLength={length} loadMore={loadMore} {...props} />;
}

it.each([false, true])('ignoreParentScrollEvents keeps outer events out: %s', async (ignore) => {
  const checkVisible = vi.fn();
  const areas = (isMounted: boolean) => (
    <ScrollableArea data-testid="outer">
      <ScrollableArea data-testid="area" ignoreParentScrollEvents={ignore}>
        {isMounted && <Receiver checkVisible={checkVisible} />}
      </ScrollableArea>
    </ScrollableArea>
  );
  const events = () => checkVisible.mock.calls.splice(0).map(([, event]) => event);
  const { rerender } = render(areas(true));
  await runFrames();
  expect(events()).toEqual(ignore ? [undefined] : [undefined, undefined]);
  await scroll();
  expect(events()).toEqual([{ type: ScrollableEventType.Scroll, offset: 30 }]);
  await scroll('outer');
  expect(events()).toHaveLength(ignore ? 0 : 1);
  rerender(areas(false));
  await scroll();
  await scroll('outer');
  expect(events()).toEqual([]);
});

it.each([
  [1, {}, 5, 10],
  [1, { requestCap: 0 }, 5, 10],
  [1, { requestCap: 2 }, 2, 4],
  [0, {}, 1, 1],
  [0, { forceLoadMoreContent: true }, 5, 10],
  [1, { enabled: false }, 0, 0],
])(
  'ScrollableTrigger, %i a page, with %j loads %i times, and %i after a scroll',
  async (size, props, first, total) => {
    const fetchPage = vi.fn(async () => size);
    render(
      <ScrollableArea data-testid="area">
        <List fetchPage={fetchPage} {...props} />
      </ScrollableArea>,
    );
    await runFrames();
    expect(fetchPage).toHaveBeenCalledTimes(first);
    await scroll();
    expect(fetchPage).toHaveBeenCalledTimes(total);
  },
);

it('ScrollableTrigger loads when it becomes enabled, and only one page at a time', async () => {
  const fetchPage = vi.fn(() => new Promise<number>(() => {}));
  const list = (enabled: boolean) => (
    <ScrollableArea data-testid="area">
      <List fetchPage={fetchPage} enabled={enabled} />
    </ScrollableArea>
  );
  const { rerender } = render(list(false));
  await runFrames();
  rerender(list(true));
  await runFrames();
  expect(fetchPage).toHaveBeenCalledOnce();
  await scroll();
  expect(fetchPage).toHaveBeenCalledOnce();
});

it('ScrollableTrigger goes on when the frame comes before React has rendered the new page', async () => {
  vi.stubGlobal('requestAnimationFrame', (callback: () => void) => Promise.resolve().then(callback));
  const fetchPage = vi.fn(async () => 1);
  render(
    <ScrollableArea>
      <List fetchPage={fetchPage} />
    </ScrollableArea>,
  );
  // `act` holds back every render until it ends.
  await act(() => vi.advanceTimersByTimeAsync(0));
  expect(fetchPage).toHaveBeenCalledTimes(5);
});

it('ScrollableArea reports a failing loadMore or receiver, checks the others, and tries again', async () => {
  const report = vi.spyOn(pageLogger, 'errorAndReport').mockReturnValue();
  const fetchPage = vi.fn(() => Promise.reject(new Error('offline')));
  const last = vi.fn();
  render(
    <ScrollableArea data-testid="area">
      <List fetchPage={fetchPage} />
      <Receiver
        checkVisible={() => {
          throw new Error('broken');
        }}
      />
      <Receiver checkVisible={last} />
    </ScrollableArea>,
  );
  await runFrames();
  await scroll();
  expect([fetchPage, last, report].map(({ mock }) => mock.calls.length)).toEqual([2, 2, 4]);
});
