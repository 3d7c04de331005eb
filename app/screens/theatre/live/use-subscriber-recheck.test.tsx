import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { clock } from '#app/platform';
import { type TheatreStore, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { renderWithProviders } from '#test/kit';
import { LiveTheatreContexts, SUBSCRIBERS_ONLY } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { useSubscriberRecheck } from './use-subscriber-recheck';

it('useSubscriberRecheck loads the stream again until the service lets a new subscriber watch', async () => {
  vi.useFakeTimers();
  let store: TheatreStore | undefined;
  let refusalsLeft = 2;
  const refuse = () => store?.getState().setPlayerError({ reason: SUBSCRIBERS_ONLY });
  const restart = vi.fn(() => {
    store?.getState().setPlayerError(null);
    if (refusalsLeft-- > 0) clock().setTimeout(refuse, 50);
  });
  function Recheck() {
    store = useTheatreStoreApi();
    useSubscriberRecheck();
    return null;
  }
  const theatre = (subscriptionBenefit: object | null) => {
    const channel = { id: '7', self: { subscriptionBenefit } } as never;
    return (
      <TheatreStoreProvider>
        <LiveTheatreContexts theatre={sampleTheatre({ channel: { channel }, playback: { restart } })}>
          <Recheck />
        </LiveTheatreContexts>
      </TheatreStoreProvider>
    );
  };
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

  const { rerender } = renderWithProviders(theatre(null));
  act(() => refuse());
  await pass(60_000);
  expect(restart).not.toHaveBeenCalled();
  rerender(theatre({ id: '8' }));
  expect(restart).toHaveBeenCalledTimes(1);
  await pass(60_000);
  expect(restart).toHaveBeenCalledTimes(3);
});
