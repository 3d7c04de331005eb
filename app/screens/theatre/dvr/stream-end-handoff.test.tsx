import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { videoPlayback } from '#app/pubsub';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { createTestPush, TestProviders } from '#test/kit';
import { useDvrStreamEndHandoff } from '.';

function renderHandoff() {
  const push = createTestPush();
  const open = vi.fn(() => true);
  const { result, rerender } = renderHook(
    (streamId: string) => {
      const hostNavigation = { openVodForEndedStream: open };
      useDvrStreamEndHandoff({ channelId: '9', channelDisplayName: 'Orla', streamId, hostNavigation });
      return useTheatreStoreApi();
    },
    {
      initialProps: 'first',
      wrapper: ({ children }) => (
        <TestProviders push={push.client}>
          <TheatreStoreProvider>{children}</TheatreStoreProvider>
        </TestProviders>
      ),
    },
  );
  return {
    open,
    setStreamId: rerender,
    theatre: () => result.current.getState(),
    send: (type: string) => act(() => push.send(videoPlayback('9'), { type })),
    rewind: (offsetSeconds: number) =>
      act(() => result.current.getState().setDvrContent({ vodId: 'v', offsetSeconds })),
  };
}

it('useDvrStreamEndHandoff waits for a position and a full-screen theatre, then hands off once', () => {
  const { open, theatre, send, rewind } = renderHandoff();
  rewind(-60);
  send('stream-down');
  act(() => theatre().setTheatreFullScreen(false));
  act(() => theatre().setPlaybackProgress({ position: 1234.6, duration: 1300 }));
  expect(open).not.toHaveBeenCalled();
  act(() => theatre().setTheatreFullScreen(true));
  send('stream-down');
  expect(open.mock.calls).toEqual([['v', 1234.6, 'Orla']]);
});

it.each(['stream-up', 'a new stream id'])('useDvrStreamEndHandoff resets on %s', (signal) => {
  const { open, send, rewind, setStreamId } = renderHandoff();
  send('stream-down');
  if (signal === 'stream-up') send(signal);
  else setStreamId('second');
  rewind(300);
  expect(open).not.toHaveBeenCalled();
  send('stream-down');
  expect(open.mock.calls).toEqual([['v', 300, 'Orla']]);
});
