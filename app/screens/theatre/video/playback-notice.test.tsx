import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { type TheatreStore, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { TestProviders } from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { PlaybackNotice, usePlaybackStop } from '.';

it.each([
  ['data of an earlier visit, while the channel loads', { isLoading: true }, null, null],
  ['the same, with a stream that is missing', { isLoading: true }, 'offline', null],
  ['the same, with a stream that has failed', { isLoading: true }, 'network', 'error'],
  ['a channel that has loaded', { isLoading: false }, 'offline', 'offline'],
  ['a live channel whose stream is missing', { isLive: true }, 'offline', 'error'],
])('usePlaybackStop: %s', (_case, channel, reason, stop) => {
  const theatre = sampleTheatre({ channel: { isLive: false, ...channel } });
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <TestProviders>
      <TheatreStoreProvider>
        <LiveTheatreContexts theatre={theatre}>{children}</LiveTheatreContexts>
      </TheatreStoreProvider>
    </TestProviders>
  );
  const { result } = renderHook(() => ({ store: useTheatreStoreApi(), stop: usePlaybackStop() }), {
    wrapper,
  });
  act(() => result.current.store.getState().setPlayerError(reason ? { reason } : null));
  expect(result.current.stop).toBe(stop);
});

it('PlaybackNotice: "Go back" leads from a failed archive to the live stream, and from that out of the theatre', () => {
  const leaveTheatre = vi.fn();
  let store = null as unknown as TheatreStore;
  const Probe = () => {
    store = useTheatreStoreApi();
    return <PlaybackNotice />;
  };
  render(
    <TestProviders>
      <TheatreStoreProvider>
        <LiveTheatreContexts theatre={sampleTheatre({ actions: { leaveTheatre } })}>
          <Probe />
        </LiveTheatreContexts>
      </TheatreStoreProvider>
    </TestProviders>,
  );
  act(() => {
    store.getState().setDvrContent({ vodId: 'archive', offsetSeconds: 60 });
    store.getState().setPlayerError({ reason: 'network' });
  });
  fireEvent.click(screen.getByText('Go back'));
  expect([store.getState().dvrContent, leaveTheatre.mock.calls]).toEqual([null, []]);
  fireEvent.click(screen.getByText('Go back'));
  expect(leaveTheatre).toHaveBeenCalledOnce();
});
