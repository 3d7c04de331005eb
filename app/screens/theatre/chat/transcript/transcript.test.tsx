import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { Activity } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { type ChatEvent, createChatStore } from '#app/chat';
import { useChatRowAnimates } from '#app/chat-lines';
import { accessibility, createManualAccessibility } from '#app/platform';
import { createTestPlatform, TestProviders } from '#test/kit';
import { ChatMessageList } from './chat-message-list';
import { createChestImpressions, SHARE_IMPRESSION_SAMPLING_FLAG } from './chest-impressions';
import { useTranscriptHold } from './hold';
import { RowAnimationGate } from './row';
import { createRowAnimationStore } from './row-animation';
import { createScrollTracker } from './scroll-tracker';
import { topFadeOpacity } from './top-fade';
import { useStickToBottom } from './use-stick-to-bottom';
import { useViewportRepin } from './viewport-repin';

beforeEach(() => void vi.useFakeTimers());

const openChat = () => createChatStore('orla', { scheduleFlush: (flush) => flush() });
const message = (id: string, fields: object = {}) => {
  const line = { type: 'chat', id, vmxSentTs: 0, channel: 'orla', user: 'mira', body: id, ...fields };
  return { key: id, line: line as ChatEvent };
};

it('createRowAnimationStore animates rows while they are visible, and a second longer', () => {
  const rows = createRowAnimationStore();
  const stop = rows.start();
  const Moves = () => <p>{useChatRowAnimates() ? 'moves' : 'still'}</p>;
  render(
    <RowAnimationGate store={rows} rowKey="a">
      <Moves />
    </RowAnimationGate>,
  );
  const see = (...keys: string[]) => act(() => rows.setViewable(keys));
  const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
  see('a', 'nobody watches');
  see();
  expect(rows.inspect().leaving).toEqual(['a']);
  wait(600);
  see('a');
  wait(2000);
  screen.getByText('moves');
  see();
  wait(1000);
  screen.getByText('still');
  see('a');
  screen.getByText('moves');
  stop();
  see();
  wait(5000);
  screen.getByText('moves');
  act(() => void rows.start());
  wait(0);
  screen.getByText('still');
});

const VIEWPORT = 500;
/** Scroll events as [distance from the end, content height], and what comes of the last one. */
function scroll(
  events: readonly (readonly [toEnd: number, contentHeight: number])[],
  { isPaused = false, isScreenReaderOn = false, isDragging = false } = {},
) {
  const tracker = createScrollTracker();
  tracker.setDragging(isDragging);
  return events
    .map(([toEnd, contentHeight]) =>
      tracker.onScroll(
        { offset: contentHeight - VIEWPORT - toEnd, contentHeight, viewportHeight: VIEWPORT },
        { isPaused, isScreenReaderOn, now: 0 },
      ),
    )
    .at(-1);
}

it.each([
  [
    'new lines push the list down',
    [
      [0, 2000],
      [0, 2400],
    ],
    {},
    undefined,
  ],
  [
    'old lines leave at the top',
    [
      [0, 2000],
      [30, 1800],
    ],
    {},
    undefined,
  ],
  [
    'the list moves up by itself',
    [
      [0, 2000],
      [300, 2000],
    ],
    {},
    'pause',
  ],
  [
    'it moves up by a point',
    [
      [100, 2000],
      [101, 2000],
    ],
    {},
    undefined,
  ],
  [
    'it arrives at the end',
    [
      [300, 2000],
      [0, 2000],
    ],
    { isPaused: true },
    'unpause',
  ],
  [
    'it arrives for who listens',
    [
      [300, 2000],
      [0, 2000],
    ],
    { isPaused: true, isScreenReaderOn: true },
    undefined,
  ],
  [
    'a finger leaves the end',
    [
      [0, 2000],
      [40, 2000],
    ],
    { isDragging: true },
    'pause',
  ],
  [
    'a finger trembles at the end',
    [
      [0, 2000],
      [10, 2000],
    ],
    { isDragging: true },
    undefined,
  ],
  [
    'a finger comes back',
    [
      [40, 2000],
      [10, 2000],
    ],
    { isDragging: true, isPaused: true },
    'unpause',
  ],
  [
    'a finger turns round at the edge',
    [
      [10, 2000],
      [20, 2000],
    ],
    { isDragging: true, isPaused: true },
    undefined,
  ],
] as const)('when %s', (_case, events, situation, action) => {
  expect(scroll(events, situation)?.action).toBe(action);
});

it('createScrollTracker checks a jump to the end once, and leaves the viewer’s own scrolling alone', () => {
  const away = { offset: 1000, contentHeight: 2000, viewportHeight: VIEWPORT };
  const live = { isPaused: false, isScreenReaderOn: false, now: 0 };
  const tracker = createScrollTracker();
  tracker.armEndCheck(0);
  expect(tracker.onScroll(away, live)).toEqual({ action: 'jump' });
  tracker.armEndCheck(0);
  tracker.noteGesture(0);
  expect(tracker.onScroll(away, live).action).toBe('pause');
});

it.each([
  ['the phone is rotated', [1122, 1455, 333], [668, 1455, 471]],
  ['a callout takes all its room', [4503, 4503, 0], [4417, 4503, 0]],
] as const)('stays unpaused when %s', (_case, before, after) => {
  const tracker = createScrollTracker();
  const live = { isPaused: false, isScreenReaderOn: false, now: 0 };
  for (const [offset, contentHeight, viewportHeight] of [before, after])
    expect(tracker.onScroll({ offset, contentHeight, viewportHeight }, live)).toEqual({});
});

it.each([
  [-20, 100, 80, 0.51],
  [0, 0, 80, 0.02],
  [200, 40, 80, 1],
  [Number.NaN, 40, 80, 1],
  [0, 40, 0, 1],
])('topFadeOpacity of a row at %d, %d high, in a fade of %d, is %d', (top, height, length, opacity) => {
  expect(topFadeOpacity(top, height, length)).toBeCloseTo(opacity);
});

it('useViewportRepin re-pins to the end once the height has settled', () => {
  const options = { onHeightChange: vi.fn(), repin: vi.fn(), skip: vi.fn(() => false) };
  const { result } = renderHook(() => useViewportRepin(options));
  const resize = (height: number) => result.current({ nativeEvent: { layout: { height } } } as never);
  resize(500);
  vi.advanceTimersByTime(1000);
  expect(options.repin).not.toHaveBeenCalled();
  for (const height of [400, 300, 200]) {
    resize(height);
    vi.advanceTimersByTime(50);
  }
  expect(options.repin).not.toHaveBeenCalled();
  vi.advanceTimersByTime(100);
  expect(options.repin).toHaveBeenCalledTimes(1);
  resize(300);
  options.skip.mockReturnValue(true);
  vi.advanceTimersByTime(1000);
  expect(options.repin).toHaveBeenCalledTimes(1);
});

interface TranscriptProps {
  chatStore: ReturnType<typeof openChat>;
  hidden?: boolean;
  isCovered?: boolean;
}

function Transcript({ chatStore, hidden, isCovered }: TranscriptProps) {
  return (
    <TestProviders>
      <Activity mode={isCovered ? 'hidden' : 'visible'}>
        <ChatMessageList chatStore={chatStore} hidden={hidden} renderLine={(line) => <p>{line.id}</p>} />
      </Activity>
    </TestProviders>
  );
}

it('ChatMessageList counts unread messages while chat is hidden', () => {
  const chatStore = openChat();
  const { rerender } = render(<Transcript chatStore={chatStore} hidden />);
  const badge = () => screen.queryByTestId('chat-show-chat-unread-badge');
  expect(badge()).toBeNull();
  for (const [count, text, label] of [
    [1, '1', '1 unread message'],
    [99, '99', '99 unread messages'],
    [100, '99+', '100 unread messages'],
  ] as const) {
    act(() => chatStore.setState({ unreadCount: count }));
    expect([badge()?.textContent, badge()?.getAttribute('aria-label')]).toEqual([text, label]);
  }
  // The player gets small.
  rerender(<Transcript chatStore={chatStore} hidden isCovered />);
  expect(chatStore.getState()).toMatchObject({ unreadCount: 100, chatHidden: true });
  rerender(<Transcript chatStore={chatStore} />);
  expect(chatStore.getState()).toMatchObject({ unreadCount: 0, chatHidden: false });
});

it('ChatMessageList follows the newest line when it replaces a paused list or is emptied, but not when it shows again', () => {
  const chatStore = openChat();
  act(() => chatStore.getState().setPaused(true));
  const { rerender } = render(<Transcript chatStore={chatStore} />);
  expect(chatStore.getState().paused).toBe(false);
  act(() => {
    chatStore.getState().pushNotice('hi');
    chatStore.getState().setPaused(true);
  });
  rerender(<Transcript chatStore={chatStore} isCovered />);
  rerender(<Transcript chatStore={chatStore} />);
  expect(chatStore.getState().paused).toBe(true);
  act(() => chatStore.setState({ lines: [], pausedWindow: null }));
  expect(chatStore.getState().paused).toBe(false);
});

it('ChatMessageList pauses for screen readers, and announces new messages', () => {
  const reader = createManualAccessibility();
  reader.set({ isScreenReaderOn: true });
  accessibility.install(reader);
  const chatStore = openChat();
  render(<Transcript chatStore={chatStore} />);
  fireEvent.focus(screen.getByTestId('chat-message-list-reader-observer'));
  expect(chatStore.getState().paused).toBe(true);
  expect(reader.announced).toEqual(['More messages available']);
  fireEvent.click(screen.getByTestId('chat-paused-footer'));
  expect(chatStore.getState().paused).toBe(false);
  expect(screen.queryByTestId('chat-paused-footer')).toBeNull();
});

it('useTranscriptHold holds still while a line’s menu is open', () => {
  const chatStore = openChat();
  chatStore.getState().pushLine(message('a').line);
  const { result } = renderHook(() => useTranscriptHold(chatStore));
  const isPaused = () => chatStore.getState().paused;
  result.current.hold();
  expect(isPaused()).toBe(true);
  result.current.release();
  expect(isPaused()).toBe(false);
  result.current.hold();
  chatStore.getState().loadNewest();
  chatStore.getState().setPaused(true);
  result.current.release();
  expect(isPaused()).toBe(true);
  result.current.hold();
  result.current.release();
  expect(isPaused()).toBe(true);
});

it('useTranscriptHold leaves viewers where they have scrolled to beside open buttons', () => {
  const chatStore = openChat();
  chatStore.getState().pushLine(message('a').line);
  const options = { chatStore, listRef: { current: null }, isScreenReaderOn: false };
  const list = renderHook(() => useStickToBottom(options)).result.current;
  const buttons = renderHook(() => useTranscriptHold(chatStore)).result.current;
  const scrollTo = (y: number) =>
    act(() => {
      const nativeEvent = {
        contentOffset: { y },
        contentSize: { height: 900 },
        layoutMeasurement: { height: 500 },
      };
      list.onScrollBeginDrag();
      list.onScroll({ nativeEvent } as never);
    });
  const isPaused = () => chatStore.getState().paused;
  act(buttons.hold);
  scrollTo(200);
  act(buttons.release);
  expect(isPaused()).toBe(true);
  scrollTo(400);
  expect(isPaused()).toBe(false);

  // Who returns from there to the buttons still finds them in their place.
  act(buttons.hold);
  for (const y of [200, 400]) scrollTo(y);
  expect(isPaused()).toBe(true);
  act(buttons.release);
  expect(isPaused()).toBe(false);
});

it('createChestImpressions reports what was in a chest once, to those who are in the sample', () => {
  const chest = (key: string, id = key) =>
    message(key, {
      id,
      type: 'emotelevelingchestshare',
      openerUserId: '7',
      emotes: [
        { id: '2', token: 'B', rarity: 'EPIC' },
        { id: '1', token: 'A', rarity: 'RARE' },
      ],
    });
  const flags: Record<string, boolean> = { [SHARE_IMPRESSION_SAMPLING_FLAG]: true };
  const { platform, events } = createTestPlatform({ flags, session: { userId: '7' } });
  const viewer = { platform: null as typeof platform | null, channelID: '900' };
  const impressions = createChestImpressions(() => viewer);
  impressions.report([chest('a')]);
  viewer.platform = platform;
  impressions.report([chest('a'), message('b')]);
  impressions.report([chest('a')]);
  expect(events.map(({ properties }) => properties)).toMatchObject([
    {
      emote_id: '1',
      emote_index: 0,
      emote_rarity: 'RARE',
      message_id: 'a',
      is_opener: true,
      channel_id: '900',
    },
    { emote_id: '2', emote_index: 1 },
  ]);
  // From the socket, a share has no id.
  impressions.report([chest('d', ''), chest('e', '')]);
  expect(events.splice(2)).toHaveLength(4);
  flags[SHARE_IMPRESSION_SAMPLING_FLAG] = false;
  impressions.report([chest('c')]);
  flags[SHARE_IMPRESSION_SAMPLING_FLAG] = true;
  impressions.report([chest('c')]);
  expect(events).toHaveLength(2);
});
