import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { HOST_NAVIGATION_MODULE } from '#app/host';
import { noteServiceTime } from '#app/platform';
import { type TheatreChannel, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { CHANNEL, installFakeHost, OTHER_CHANNEL, TestProviders } from '#test/kit';
import { createOpenViewerList, startMinimizeTheatre } from './controls-actions';
import { useMinimizeTheatreRouting } from './leave';
import { useChatAccess } from './use-chat-access';
import { corvaleOwnsStage } from './use-stage-choice';
import { useChannelDataAnswered } from './use-theatre-channel';
import { useTheatrePlayback } from './use-theatre-playback';
import { useTheatreViewer } from './use-theatre-viewer';

it('useChannelDataAnswered stays true during a refetch', () => {
  const { result, rerender } = renderHook(({ key, isLoading }) => useChannelDataAnswered(key, isLoading), {
    initialProps: { key: 'orla', isLoading: true },
  });
  const seen = [result.current];
  for (const [key, isLoading] of [
    ['orla', false],
    ['orla', true],
    ['pax', true],
  ] as const) {
    rerender({ key, isLoading });
    seen.push(result.current);
  }
  expect(seen).toEqual([false, true, true, false]);
});

it('useChatAccess keeps chat open after a broadcast, and for a stream that failed to load, but not for a channel that was never live', () => {
  const { result, rerender } = renderHook((channel) => useChatAccess({ isLoading: false, ...channel }), {
    initialProps: { login: 'orla', isLive: true, isStreamUnknown: false },
  });
  const accessTo = (login: string, isStreamUnknown = false) => {
    rerender({ login, isLive: false, isStreamUnknown });
    return result.current;
  };
  expect(result.current).toBe('open');
  expect([accessTo('orla'), accessTo('mabel'), accessTo('pax', true)]).toEqual(['open', 'closed', 'open']);
});

it('useTheatrePlayback: a broadcast that the service names while it plays has played', () => {
  const { result, rerender } = renderHook(
    (streamId: string) => ({
      theatre: useTheatreStoreApi().getState(),
      playback: useTheatrePlayback({ login: 'orla', channel: null, streamId }),
    }),
    { initialProps: 'first', wrapper: TheatreStoreProvider },
  );
  act(() => {
    result.current.theatre.setPlaybackState('playing');
    result.current.playback.onPlaybackStarted();
  });
  rerender('second');
  expect(result.current.playback.hasPlayed).toBe(true);
  act(() => result.current.theatre.setPlaybackState('idle'));
  rerender('third');
  expect(result.current.playback.hasPlayed).toBe(false);
});

it('corvaleOwnsStage needs an upright phone and a stream with a portrait rendition', () => {
  const corvale = {
    theatreStage: 'corvale' as const,
    chatOnlyModeActive: false,
    audioOnlyModeActive: false,
    splitViewEnabled: false,
    resolvedSourceGroups: [],
    isPortrait: true,
  };
  expect(corvaleOwnsStage(corvale)).toBe(true);
  expect(corvaleOwnsStage({ ...corvale, isPortrait: false })).toBe(false);
  expect(corvaleOwnsStage({ ...corvale, resolvedSourceGroups: ['landscape'] })).toBe(false);
});

it.each([
  ['the host', true],
  ['the theatre itself', false],
])('useMinimizeTheatreRouting minimizes through %s', (_who, isHosted) => {
  const calls: string[] = [];
  const note = (name: string) => () => void calls.push(name);
  installFakeHost({ [HOST_NAVIGATION_MODULE]: isHosted ? { minimizeTheatreForContent: note('host') } : {} });
  const content = { isVideo: true, isLive: true, isPlaying: true };
  const { result } = renderHook(() => useMinimizeTheatreRouting(note('fallback'), content));
  expect(result.current({ onTransitionCompleted: note('then') })).toBe(isHosted);
  expect(calls).toEqual([isHosted ? 'host' : 'fallback', 'then']);
});

it('createOpenViewerList opens the co-streamers only for the organiser', () => {
  const calls: string[] = [];
  const open = (costreamDetails: Parameters<typeof createOpenViewerList>[0]['costreamDetails']) =>
    createOpenViewerList({
      costreamDetails,
      setCostreamersOpen: () => void calls.push('costreamers'),
      setCommunityOpen: () => void calls.push('community'),
      trackUi: ({ itemName }) => void calls.push(itemName),
    })();
  open({ role: 'ORGANIZER', organizer: { id: '1', stream: null } });
  open({ role: 'ORGANIZER', organizer: null });
  expect(calls).toEqual(['viewers_button', 'costreamers', 'viewers_button', 'community']);
});

it('startMinimizeTheatre minimizes only where allowed', () => {
  const controller = { arm: vi.fn(), engage: vi.fn() };
  expect(startMinimizeTheatre(() => false, controller, 'slide', true)).toBe(false);
  expect(startMinimizeTheatre(() => true, controller, 'slide', false)).toBe(false);
  expect(startMinimizeTheatre(() => true, controller, 'slide', true)).toBe(true);
  expect([controller.arm.mock.calls.length, controller.engage.mock.calls.length]).toEqual([1, 0]);
});

it('useTheatreViewer ends a free preview on time, also on a phone that is five minutes ahead', () => {
  const serviceMs = 1_767_000_000_000;
  vi.useFakeTimers({ now: serviceMs + 300_000 });
  noteServiceTime(new Headers({ Date: new Date(serviceMs).toUTCString() }), Date.now());
  const freePreviewEndsAt = new Date(serviceMs + 60_000).toISOString();
  const channel = { ...CHANNEL, stream: { freePreviewEndsAt } } as TheatreChannel;
  const { result } = renderHook(() => useTheatreViewer(channel), {
    wrapper: ({ children }) => (
      <TestProviders>
        <TheatreStoreProvider>{children}</TheatreStoreProvider>
      </TestProviders>
    ),
  });
  const seen = [59_000, 1000].map((ms) => {
    act(() => void vi.advanceTimersByTime(ms));
    return result.current.isSubOnlyPreviewExpired;
  });
  expect(seen).toEqual([false, true]);
});

it('useTheatreViewer counts a purchase at once, but not in the channel that follows a raid', () => {
  const { result, rerender } = renderHook(
    (channel) => ({ viewer: useTheatreViewer(channel), store: useTheatreStoreApi() }),
    {
      initialProps: CHANNEL as TheatreChannel,
      wrapper: ({ children }) => (
        <TestProviders>
          <TheatreStoreProvider>{children}</TheatreStoreProvider>
        </TestProviders>
      ),
    },
  );
  act(() => result.current.store.getState().notifySubscriptionChanged({ channelId: CHANNEL.id }));
  // A push message about the viewer's subscriptions doesn't name any.
  act(() => result.current.store.getState().notifySubscriptionChanged());
  expect(result.current.viewer.supportButtonState.isSubscribed).toBe(true);
  rerender(OTHER_CHANNEL as TheatreChannel);
  expect(result.current.viewer.supportButtonState.isSubscribed).toBe(false);
});
