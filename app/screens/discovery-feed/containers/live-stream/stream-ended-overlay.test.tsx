import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { Place } from '#app/platform';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { type FeedServices, FeedServicesProvider } from '../../context';
import { StreamEndedOverlay } from './stream-ended-overlay';

it('StreamEndedOverlay asks nothing under an open channel, and once the viewer is back', async () => {
  vi.useFakeTimers();
  const { client, asked } = createTestGraphQLClient({ MwebFeedStreamEndedOverlay: { user: null } });
  const overlay = (isInFront: boolean) => (
    <FeedServicesProvider value={{ navigation: {} } as FeedServices}>
      <Place isInFront={isInFront}>
        <StreamEndedOverlay login="orla" broadcastId="7" />
      </Place>
    </FeedServicesProvider>
  );
  const { rerender } = renderWithProviders(overlay(false), { graphql: client });
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(asked).toEqual([]);
  rerender(overlay(true));
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(asked).toHaveLength(1);
});
