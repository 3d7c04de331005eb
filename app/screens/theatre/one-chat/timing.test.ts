/*
 * Runs the pacing, collapse and focus hooks on fake time, with a real chat store fed by a scripted
 * server. `pace` connects the store, delivers the earlier frames and only then mounts the pacing
 * hook, so these count as starting lines, while frames sent later through `say` pass through the
 * pacer. Nothing is released unless a test advances the timers.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { type ChatEvent, type ChatMessageEvent, createChatStore, parseChatEvent } from '#app/chat';
import { createScriptedServer, messageOf, notice } from '#app/chat/testing';
import { accessibility, createManualAccessibility, noteServiceTime } from '#app/platform';
import { MAX_QUEUED_LINES, RELEASE_INTERVAL_MS } from './pacer';
import { COLLAPSE_GUARD_MS, useCollapseGuard } from './use-collapse-guard';
import { FRESHNESS_MS, useOneChatMessagePacing } from './use-message-pacing';
import { useOpeningFocus } from './use-opening-focus';

const NOW = 1_000_000;
// Sets the time anew for each test, since some of them move the clock.
beforeEach(() => void vi.useFakeTimers({ now: NOW }));

/**
 * `act` lets React apply the state that the timers set before a test reads it.
 */
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const from = (login: string, id: string, sentAt = NOW) =>
  messageOf(login, id, 'hi', `;vmx-sent-ts=${sentAt}`);

function pace(...earlier: string[]) {
  const server = createScriptedServer();
  const chatStore = createChatStore('orla', { token: 'secret', login: 'me', socketFactory: server.factory });
  chatStore.getState().reconnect();
  server.welcome();
  const say = (...frames: string[]) => {
    if (frames.length > 0) server.say(...frames);
    // Enough for the store to flush the frames, yet below the shortest release interval of 500 ms,
    // so a flush of other people's lines shows just its first one.
    wait(200);
  };
  say(...earlier);
  const hook = renderHook(
    (isPaused: boolean) => useOneChatMessagePacing({ chatStore, currentUserLogin: 'me', isPaused }),
    {
      initialProps: false,
    },
  );
  return {
    say,
    chatStore,
    setPaused: hook.rerender,
    shown: () => hook.result.current.map(({ line }) => line.id),
  };
}

it('useOneChatMessagePacing starts with the fresh messages, and never shows status lines', () => {
  // The 200 ms that pass before the hook mounts put `old` just beyond the freshness limit.
  const { shown, chatStore } = pace(from('ada', 'old', NOW - FRESHNESS_MS), from('ada', 'fresh'));
  expect(shown()).toEqual(['fresh']);
  act(() => chatStore.getState().pushNotice('Your message was not sent.'));
  // Far longer than the longest release interval, so a line that was merely waiting would have
  // shown by now.
  wait(10_000);
  expect(shown()).toEqual(['fresh']);
});

it.each([-7, 0, 7])('useOneChatMessagePacing starts with what is fresh, %i minutes ahead', (minutes) => {
  vi.setSystemTime(NOW + minutes * 60_000);
  // The device's clock is off, and the header tells the service's time. NOW is a whole second, so
  // the header's format loses nothing.
  noteServiceTime(new Headers({ Date: new Date(NOW).toUTCString() }), Date.now());
  const { say, chatStore } = pace(notice('raid'), from('ada', 'old'));
  wait(FRESHNESS_MS);
  say(notice('unraid'), from('ada', 'fresh', NOW + FRESHNESS_MS));
  // A second mount takes its starting lines from the store at this moment, after the first two
  // have aged out.
  const { result } = renderHook(() =>
    useOneChatMessagePacing({ chatStore, currentUserLogin: 'me', isPaused: false }),
  );
  expect(result.current.map(({ line }) => line.type)).toEqual(['unraid', 'chat']);
});

it.each([
  [[], ['fresh']],
  [['live'], ['live']],
])('useOneChatMessagePacing, showing %j when the history comes late, then shows %j', (before, after) => {
  const { say, shown, chatStore } = pace();
  say(...before.map((id) => from('ada', id)));
  // `prependHistory` takes parsed entries instead of frames. They have no arrival, so the pacer is
  // never offered them.
  const history = [from('ada', 'old', NOW - FRESHNESS_MS), from('ada', 'fresh')].map((frame) => {
    const line = parseChatEvent(frame) as ChatMessageEvent;
    return { key: line.id, line };
  });
  // Late history fills an empty box only; once `live` shows, it is left out.
  act(() => chatStore.getState().prependHistory(history));
  expect(shown()).toEqual(after);
});

it('useOneChatMessagePacing releases a flush line by line, and skips the oldest of a flood', () => {
  const { say, shown } = pace();
  const ids = Array.from({ length: 30 }, (_, index) => `m${index}`);
  say(...ids.map((id) => from('ada', id)));
  // The first line finds no timer running and shows at once. Of the other 29 the queue keeps the
  // last 6, m24 to m29.
  expect(shown()).toEqual(['m0']);
  wait(RELEASE_INTERVAL_MS.most);
  expect(shown().slice(0, 2)).toEqual(['m0', ids.at(-MAX_QUEUED_LINES)]);
  // With 30 arrivals in the window the interval would be 333 ms, which is raised to 500.
  wait(MAX_QUEUED_LINES * RELEASE_INTERVAL_MS.least);
  expect(shown().at(-1)).toBe('m29');
});

it('useOneChatMessagePacing shows the viewer’s own line at once, and drops those that waited', () => {
  const { say, shown } = pace();
  say(from('ada', 'a'), from('ada', 'b'), from('me', 'own'), from('ada', 'c'));
  // `own` replaces the queue, which drops `b`; `c` comes after it and waits for the next release.
  expect(shown()).toEqual(['a', 'own']);
  wait(10_000);
  expect(shown()).toEqual(['a', 'own', 'c']);
});

it('useOneChatMessagePacing holds every line while paused', () => {
  const { say, shown, setPaused } = pace();
  setPaused(true);
  say(from('ada', 'a'), from('me', 'own'));
  wait(10_000);
  expect(shown()).toEqual([]);
  setPaused(false);
  // Even while paused, the viewer's own line replaces the queue, so `a` is gone when the pause
  // ends.
  expect(shown()).toEqual(['own']);
});

it('useOneChatMessagePacing keeps a line that a flood has pushed out of chat, unless it is deleted', () => {
  const { say, shown, setPaused } = pace(from('ada', 'a'), from('mira', 'b'));
  // Pausing keeps the flood out of the box, so that `a` and `b` stay there after the store has let
  // them go.
  setPaused(true);
  say(...Array.from({ length: 200 }, (_, index) => from('theo', `m${index}`)));
  expect(shown()).toEqual(['a', 'b']);
  // The store no longer holds `a`, so its removal depends on the message gate in `currentLine`.
  say('@target-msg-id=a;login=ada :chat.local CLEARMSG #orla :hi');
  expect(shown()).toEqual(['b']);
});

it('useOneChatMessagePacing shows nothing any more once a moderator has cleared the chat', () => {
  const { say, shown, chatStore } = pace(from('ada', 'a'));
  // A notice instead of a message, which the gate would let through; the time of the clearing has
  // to remove it.
  const resub = { type: 'resub', id: 'b', vmxSentTs: NOW, channel: 'orla' } as ChatEvent;
  act(() => chatStore.getState().pushLine(resub));
  wait(2000);
  expect(shown()).toEqual(['a', 'b']);
  say(`@vmx-sent-ts=${NOW + 1} :chat.local CLEARCHAT #orla`);
  expect(shown()).toEqual([]);
});

it('useOneChatMessagePacing removes a shown line when its author is blocked', () => {
  const { chatStore, shown } = pace(from('ada', 'a'));
  const line = chatStore.getState().lines.at(-1)?.line as ChatMessageEvent;
  act(() => chatStore.getState().setBlockedUserIds(new Set([line.userId])));
  expect(shown()).toEqual([]);
});

// A second tap joins the collapse that is already pending. A name vetoes a tap on either side of
// it, but no longer after 80 ms. With the clock set back the veto lies in the future, and must not
// block collapsing for an hour.
it.each([
  [['tap'], 1],
  [['tap', 'tap'], 1],
  [['tap', 'name'], 0],
  [['name', 'tap'], 0],
  [['name', 'wait', 'tap'], 1],
  [['name', 'set the clock back', 'tap'], 1],
  [['tap', 'unmount'], 0],
] as const)('useCollapseGuard: %j collapses %i times', (steps, times) => {
  const collapse = vi.fn();
  const { result, unmount } = renderHook(() => useCollapseGuard(collapse));
  const { requestCollapse: tap, suppressCollapse: name } = result.current;
  const actions = {
    tap,
    name,
    unmount,
    wait: () => wait(COLLAPSE_GUARD_MS),
    'set the clock back': () => vi.setSystemTime(NOW - 3_600_000),
  };
  for (const step of steps) actions[step]();
  // Gives a collapse that is still pending the time to run, or to prove that it was cancelled.
  wait(COLLAPSE_GUARD_MS);
  expect(collapse).toHaveBeenCalledTimes(times);
});

it.each([true, false])(
  'useOpeningFocus focuses the newest line only for a screen reader: %s',
  (isScreenReaderOn) => {
    const reader = createManualAccessibility();
    reader.set({ isScreenReaderOn });
    // The reader has to be in place before the hook mounts, because the opening is what is tested.
    accessibility.install(reader);
    const { chatStore, say } = pace(from('ana', 'older'), from('ben', 'newest'));
    const { result, rerender } = renderHook(() => useOpeningFocus(chatStore));
    const view = { focus: vi.fn() };
    // `renderHook` draws no row to focus, so a fake view stands in. Without a target the
    // assignment goes to a throwaway object.
    Object.assign(result.current?.ref ?? {}, { current: view });
    say(from('ana', 'later'));
    rerender();
    wait(1000);
    expect(result.current?.line.id).toBe(isScreenReaderOn ? 'newest' : undefined);
    // Neither the later line nor the rerender may move the focus or request it again.
    expect(view.focus).toHaveBeenCalledTimes(isScreenReaderOn ? 1 : 0);
  },
);
