/*
 * Checks the introduction at two levels: the pure choice of the next mark as a table, then the
 * mounted tour with its card, marks, pauses and saved flags. The mounted tests share one fake
 * theatre and run on a fake clock. They observe the tour through test IDs, the native setting of
 * the card and the mark store.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { type ComponentProps, useEffect } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { EMPTY_LEDGER, noop, withRefusal } from '#app/platform';
import { corvaleFtueCardSeenSetting, readNativeSetting } from '#app/settings';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { renderWithProviders } from '#test/kit';
import { LiveTheatreContexts } from '../../state';
import { sampleTheatre } from '../../state/testing/sample-theatre';
import { useCorvaleFtueMarkStore } from '../stores';
import { CorvaleChatMarkAnchor, CorvaleCoachMarkAnchor, CorvaleFirstRun } from '.';
import { type NextMarkInput, nextCorvaleFtueMark } from './next-mark';

/**
 * Everything is ready and nothing has been seen, so the answer is 'chatHeight' until a row changes
 * something.
 */
const FRESH: NextMarkInput = {
  cardSeen: true,
  showing: null,
  layoutEligible: true,
  controlsRevealed: true,
  retired: EMPTY_LEDGER,
  chatHeightAnchored: true,
  chatHeightSeen: false,
  switchToClassicAnchored: true,
  switchToClassicSeen: false,
  rotateAnchored: true,
  rotateSeen: false,
};

// Two rules are easy to break here. A showing mark stays even if an earlier one is due, or if its
// seen flag is set and the layout no longer fits; only retiring it moves on. And 'rotate' waits
// until 'switchToClassic' has been seen, so an unanchored classic mark gives null instead of
// skipping ahead.
it.each<[Partial<NextMarkInput>, string | null]>([
  [{ cardSeen: false }, null],
  [{ layoutEligible: false }, null],
  [{ showing: 'chatHeight', chatHeightSeen: true, layoutEligible: false }, 'chatHeight'],
  [{ showing: 'switchToClassic' }, 'switchToClassic'],
  [{ showing: 'chatHeight', retired: withRefusal(EMPTY_LEDGER, 'chatHeight') }, 'switchToClassic'],
  [{ chatHeightSeen: true, controlsRevealed: false }, null],
  [{ chatHeightSeen: true, switchToClassicAnchored: false }, null],
  [{ chatHeightSeen: true, switchToClassicSeen: true }, 'rotate'],
])('nextCorvaleFtueMark: %j gives %s', (change, mark) => {
  expect(nextCorvaleFtueMark({ ...FRESH, ...change })).toBe(mark);
});

/**
 * Returns a function because the component's effect hands the result of `keepWhile` to React as
 * its cleanup.
 */
const keepWhile = vi.fn(() => noop);
const THEATRE = sampleTheatre({ controls: { keepWhile } });
const marks = () => useCorvaleFtueMarkStore.getState();

function Pieces(props: Partial<ComponentProps<typeof CorvaleFirstRun>>) {
  const store = useTheatreStoreApi();
  // The layout isn't eligible until the video's size is known, so without this neither card nor
  // marks would appear.
  useEffect(() => store.getState().setVideoSize({ widthPx: 720, heightPx: 1280 }), [store]);
  return (
    <>
      <CorvaleChatMarkAnchor />
      <CorvaleCoachMarkAnchor mark="switchToClassic" />
      <CorvaleCoachMarkAnchor mark="rotate" />
      <CorvaleFirstRun chromeActive stageHeight={800} splitView={false} {...props} />
    </>
  );
}
/**
 * The providers sit above the key, so a new `stageHeight` remounts the pieces while the theatre
 * store lives on.
 */
const Stage: typeof Pieces = (props) => (
  <TheatreStoreProvider>
    <LiveTheatreContexts theatre={THEATRE}>
      {/* A rotation mounts the stage again. */}
      <Pieces key={props.stageHeight} {...props} />
    </LiveTheatreContexts>
  </TheatreStoreProvider>
);

// The chat-height mark needs a measured chat band. `shouldAdvanceTime` lets the fake clock follow
// real time, so the polling of `findBy` and `waitFor` still gets on.
beforeEach(() => {
  marks().setChatBandHeight(300);
  keepWhile.mockClear();
  vi.useFakeTimers({ shouldAdvanceTime: true });
});

const passTime = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

// The flag is already saved while the card is open, and no mark is active yet. The chat-height
// mark is closed through the scrim, the other two with their own button.
it('CorvaleFirstRun shows the card, then each mark after a pause, and none of them on the next visit', async () => {
  const first = renderWithProviders(<Stage />);
  await screen.findByTestId('corvale-ftue-card');
  expect([readNativeSetting(corvaleFtueCardSeenSetting), marks().activeMark]).toEqual([true, null]);
  fireEvent.click(screen.getByTestId('corvale-ftue-dismiss'));
  for (const [mark, pins, closer] of [
    ['chat-height', false, 'corvale-ftue-mark-scrim'],
    ['classic', true, 'corvale-classic-mark-dismiss'],
    ['rotate', true, 'corvale-rotate-mark-dismiss'],
  ] as const) {
    // Brackets the pause: no mark at 5 seconds, one by 10. The chat-height mark has then been up
    // for less than its own 10-second limit.
    await passTime(5000);
    expect(marks().activeMark).toBeNull();
    await passTime(5000);
    screen.getByTestId(`corvale-${mark}-mark`);
    // Calls to `keepWhile` add up over the loop, so the first row's false means that nothing has
    // pinned the controls up to then.
    expect([keepWhile.mock.calls.length > 0, marks().isOnboarded]).toEqual([pins, false]);
    fireEvent.click(screen.getByTestId(closer));
  }
  expect(marks().isOnboarded).toBe(true);

  // A new mount gets a new theatre store, so what keeps the tour away must live outside it. The
  // pattern matches the card, the scrim and the marks alike.
  first.unmount();
  renderWithProviders(<Stage />);
  await waitFor(() => expect(marks().isOnboarded).toBe(true));
  expect(screen.queryByTestId(/corvale-/)).toBeNull();
});

// The seen flag is set by now, so the card can come back only because its open state outlives the
// hiding.
it('CorvaleFirstRun hides an open card while the chrome is away, and brings it back', async () => {
  const { rerender } = renderWithProviders(<Stage />);
  await screen.findByTestId('corvale-ftue-card');
  rerender(<Stage chromeActive={false} />);
  expect(screen.queryByTestId('corvale-ftue-card')).toBeNull();
  rerender(<Stage />);
  screen.getByTestId('corvale-ftue-card');
});

// Each new height is a remount. The first must keep the open card, and the one after dismissal
// must not bring it back.
it('CorvaleFirstRun: a rotation leaves the card open until the viewer closes it', async () => {
  const { rerender } = renderWithProviders(<Stage stageHeight={800} />);
  await screen.findByTestId('corvale-ftue-card');
  rerender(<Stage stageHeight={801} />);
  fireEvent.click(await screen.findByTestId('corvale-ftue-dismiss'));
  rerender(<Stage stageHeight={802} />);
  await passTime(1000);
  expect(screen.queryByTestId('corvale-ftue-card')).toBeNull();
});

it('CorvaleFirstRun introduces nothing in split view, and lets other hints go ahead', async () => {
  renderWithProviders(<Stage splitView />);
  // Nothing will appear that could be awaited, so an empty `act` lets pending effects and promises
  // settle first.
  await act(async () => {});
  expect([readNativeSetting(corvaleFtueCardSeenSetting), marks().isOnboarded]).toEqual([false, true]);
});
