import { act, render, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useShown } from '#app/components';
import { createManualLifecycle, FullScreenPage, lifecycle } from '#app/platform';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { TestProviders } from '#test/kit';
import { useDvrStreamEndHandoff } from '.';

function renderHandoff() {
  const open = vi.fn(() => true);
  const { result, rerender } = renderHook(
    (streamEnded: boolean | null) => {
      const hostNavigation = { openVodForEndedStream: open };
      useDvrStreamEndHandoff({ channelDisplayName: 'Orla', streamEnded, hostNavigation });
      return useTheatreStoreApi();
    },
    {
      initialProps: null as boolean | null,
      wrapper: ({ children }) => (
        <TestProviders>
          <TheatreStoreProvider>{children}</TheatreStoreProvider>
        </TestProviders>
      ),
    },
  );
  return {
    open,
    setStreamEnded: rerender,
    theatre: () => result.current.getState(),
    rewind: (offsetSeconds: number) =>
      act(() => result.current.getState().setDvrContent({ vodId: 'v', offsetSeconds })),
  };
}

it('useDvrStreamEndHandoff waits for a position and a full-screen theatre that plays with sound, then hands off once', () => {
  const { open, theatre, setStreamEnded, rewind } = renderHandoff();
  rewind(-60);
  setStreamEnded(true);
  act(() => theatre().setTheatreFullScreen(false));
  act(() => theatre().setPlaybackProgress({ position: 1234.6, duration: 1300 }));
  expect(open).not.toHaveBeenCalled();
  act(() => theatre().setIsPlaying(false));
  act(() => theatre().setTheatreFullScreen(true));
  expect(open).not.toHaveBeenCalled();
  act(() => theatre().setIsMuted(true));
  act(() => theatre().setIsPlaying(true));
  expect(open).not.toHaveBeenCalled();
  act(() => theatre().setIsMuted(false));
  expect(open.mock.calls).toEqual([['v', 1234.6, 'Orla']]);
});

it('useDvrStreamEndHandoff resets when the stream is back', () => {
  const { open, rewind, setStreamEnded } = renderHandoff();
  setStreamEnded(true);
  setStreamEnded(false);
  rewind(300);
  expect(open).not.toHaveBeenCalled();
  setStreamEnded(true);
  expect(open.mock.calls).toEqual([['v', 300, 'Orla']]);
});

it('useDvrStreamEndHandoff leaves the theatre neither from the background nor from under a page, such as the clip editor', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const { open, rewind, setStreamEnded } = renderHandoff();
  rewind(300);
  act(() => app.moveTo('background'));
  setStreamEnded(true);
  const editor = render(<FullScreenPage />);
  act(() => app.moveTo('active'));
  expect(open).not.toHaveBeenCalled();
  editor.unmount();
  expect(open.mock.calls).toEqual([['v', 300, 'Orla']]);
});

it('useDvrStreamEndHandoff waits until the viewer only watches, also between a sheet and what opens after it', () => {
  vi.useFakeTimers();
  const { open, rewind, setStreamEnded } = renderHandoff();
  const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));
  rewind(300);
  const card = renderHook(() => useShown('layer', true));
  setStreamEnded(true);
  card.unmount();
  pass(1000);
  const reply = renderHook(() => useShown('opened', true));
  pass(60_000);
  reply.unmount();
  expect(open).not.toHaveBeenCalled();
  pass(10_000);
  expect(open.mock.calls).toEqual([['v', 300, 'Orla']]);
});
