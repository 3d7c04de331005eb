/*
 * Runs the card's auto-advance on fake time, first with a modal window open and then without it.
 * Both phases render the same tree apart from the window, so the card and its setting stay mounted
 * between them and only the closing of the window can start the advance.
 */
import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { ModalWindow } from '#app/components';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { useClipAutoAdvancePreference } from '../../cards/menu';
import { ActiveCardProvider } from '../../focus';
import { FEED_TAB_INDEX } from '../../model';
import { clipEdge } from '../../testing/edges';
import { AutoAdvance } from './auto-advance';
import { ClipPagerContext } from './context';

it('AutoAdvance waits while a sheet is open, such as the menu of a live channel that has ended', async () => {
  vi.useFakeTimers();
  const { platform } = createTestPlatform({ flags: { 'pemmaro-clip-menu-options': true } });
  const advanceFrom = vi.fn();
  const container = {
    role: { isFirstItem: true },
    index: 0,
    feedTab: FEED_TAB_INDEX.live,
    edge: clipEdge(1),
    itemHeight: 700,
    freeScroll: false,
  };
  // The preference hook works only inside a component, so Setting passes its setter out through
  // this variable on render.
  let turnOn = () => {};
  function Setting(): null {
    const { setEnabled } = useClipAutoAdvancePreference();
    turnOn = () => setEnabled(true);
    return null;
  }
  const feed = (isMenuOpen: boolean) => (
    <ActiveCardProvider>
      <Setting />
      <ClipPagerContext.Provider value={{ expandedVideoTop: 0, advanceFrom }}>
        <AutoAdvance container={container} />
      </ClipPagerContext.Provider>
      {isMenuOpen && <ModalWindow accessibilityLabel="Menu" />}
    </ActiveCardProvider>
  );
  const { rerender } = renderWithProviders(feed(true), { platform });
  act(() => turnOn());
  // Twelve times the 5000 ms that a still card stays, so a timer running under the window would
  // have fired by now.
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(advanceFrom).not.toHaveBeenCalled();
  rerender(feed(false));
  // Between one stay of 5000 ms and two, so exactly one call is due, with the container's index 0.
  await act(() => vi.advanceTimersByTimeAsync(6000));
  expect(advanceFrom).toHaveBeenCalledExactlyOnceWith(0);
});
