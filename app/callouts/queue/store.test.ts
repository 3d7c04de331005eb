/*
 * Exercises the callout queue through its exported functions and a mounted hook. Entries, accepted
 * keys and the holder count live at module level, and keys such as "a" recur, so each test counts
 * on starting from an empty store without holders.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import {
  acquireCalloutQueue,
  type CalloutEntry,
  closeCallout,
  currentCallout,
  disposeCalloutQueueIfReleasable,
  type NewCallout,
  pushCallout,
  releaseCalloutQueue,
  useCalloutQueue,
} from './store';

const prompt = (key: string, jumpQueue = false): NewCallout => ({
  key,
  event: { type: 'chat-prompt', id: key, pages: [] },
  jumpQueue,
});

function mount() {
  const { result, rerender } = renderHook(useCalloutQueue, { initialProps: 'orla' });
  // A function, so that each call reads the latest render.
  return { result, rerender, keys: () => result.current.callouts.map(({ key }) => key) };
}

it('pushCallout accepts a key once, but leaves a key that was dropped by type unseen', () => {
  const { result, keys } = mount();
  // While "a" waits, "b" is dropped for its type and its key isn't recorded. After the pop, "a" is
  // refused as already accepted, but "b" gets in.
  act(() => {
    pushCallout(prompt('a'));
    pushCallout(prompt('b'), true);
    result.current.popCallout();
    pushCallout(prompt('a'));
    pushCallout(prompt('b'), true);
  });
  expect(keys()).toEqual(['b']);
});

it('closeCallout closes its own entry once, also after another has jumped the queue', () => {
  const { result, keys } = mount();
  act(() => pushCallout(prompt('a')));
  // Keeps the entry object itself, since `closeCallout` compares by identity and not by key.
  const shown = currentCallout(result.current) as CalloutEntry;
  act(() => {
    pushCallout(prompt('b'));
    pushCallout(prompt('urgent', true));
    expect([closeCallout(shown), closeCallout(shown)]).toEqual([true, false]);
  });
  expect(keys()).toEqual(['urgent', 'b']);
});

it('useCalloutQueue shows a pinned entry first, and neither dedupes against it nor clears it by type', () => {
  const { result, keys } = mount();
  act(() => {
    result.current.pinCallout(prompt('pinned'));
    // Dedupes by type against queued entries only, so the pinned prompt doesn't block "a".
    pushCallout(prompt('a'), true);
  });
  expect(keys()).toEqual(['a']);
  act(() => result.current.clearCalloutType('chat-prompt'));
  expect([keys(), currentCallout(result.current)?.key]).toEqual([[], 'pinned']);
  act(() => void closeCallout(result.current.pinnedCallout as CalloutEntry));
  expect(currentCallout(result.current)).toBeNull();
});

it('useCalloutQueue adopts early entries with the first channel key, and empties the queue for the next one', () => {
  pushCallout(prompt('a'));
  const { rerender, keys } = mount();
  expect(keys()).toEqual(['a']);
  rerender('marlow');
  expect(keys()).toEqual([]);
  // Emptying the queue also forgot the accepted keys, or "a" would be refused here.
  act(() => pushCallout(prompt('a')));
  expect(keys()).toEqual(['a']);
});

it('disposeCalloutQueueIfReleasable empties the queue only without holders and without keep-alive', () => {
  pushCallout(prompt('a'));
  const { keys } = mount();
  // Releasing without a holder leaves the count at 0. If it fell to -1, the next acquire would
  // only bring it back to 0, and the first dispose would empty the queue.
  releaseCalloutQueue();
  acquireCalloutQueue();
  act(() => disposeCalloutQueueIfReleasable(false));
  releaseCalloutQueue();
  act(() => disposeCalloutQueueIfReleasable(true));
  expect(keys()).toEqual(['a']);
  act(() => disposeCalloutQueueIfReleasable(false));
  expect(keys()).toEqual([]);
});
