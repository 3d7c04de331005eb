import { act, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { RtjRequestLocation, reconcileRtjInQueue, useRtjInQueue } from '../model';
import { useQueueActions } from './use-queue-actions';

const TARGET = { queueID: 'q', channelID: '900', viewerID: '1', location: RtjRequestLocation.ChatBanner };
const QUEUE = {
  id: 'q',
  size: 2,
  maximumSize: 50,
  isSubsEnabled: false,
  isFollowersEnabled: false,
  isAudioOnlyEnabled: false,
  self: { isViewerInQueue: false },
  minSubscriptionLength: 0,
  minFollowingLength: 0,
};

it.each([
  ['request', true, true],
  ['request', false, false],
  ['withdraw', true, false],
  ['withdraw', false, true],
] as const)(
  'useQueueActions: a %s whose response is lost counts only if a push confirmed it (%s)',
  async (action, isConfirmed, isInQueue) => {
    const isRequest = action === 'request';
    reconcileRtjInQueue('q', !isRequest);
    async function lose(): Promise<never> {
      if (isConfirmed) reconcileRtjInQueue('q', isRequest);
      throw new Error('offline');
    }
    const { result } = renderHookWithProviders(
      () => ({
        ...useQueueActions(TARGET, () => {}),
        isInQueue: useRtjInQueue({ queueID: 'q', isViewerInQueue: !isRequest }),
      }),
      { graphql: { AddViewerToRTJQueue: lose, RemoveViewerFromRTJQueue: lose } },
    );
    await act(() => (isRequest ? result.current.request(false) : result.current.withdraw()));
    expect(result.current.isInQueue).toBe(isInQueue);
  },
);

it.each([
  ['CLOSED', 'Requests have ended'],
  ['OPEN', 'An unknown error has occurred.'],
])('useQueueActions: a refused request asks for the reason, the queue being %s', async (status, text) => {
  reconcileRtjInQueue('q', false);
  const { result } = renderHookWithProviders(() => useQueueActions(TARGET, () => {}), {
    graphql: {
      AddViewerToRTJQueue: { addViewerToRTJQueue: { error: { code: 'QUEUE_NOT_OPEN' } } },
      GetViewerQueueInfo: { requestToJoinViewerQueueInfo: { ...QUEUE, status } },
    },
  });
  await act(() => result.current.request(false));
  await screen.findByText(text);
});
