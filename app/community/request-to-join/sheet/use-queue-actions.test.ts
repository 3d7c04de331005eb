import { act } from '@testing-library/react';
import { expect, it } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { RtjRequestLocation, reconcileRtjInQueue, useRtjInQueue } from '../model';
import { useQueueActions } from './use-queue-actions';

const TARGET = { queueID: 'q', channelID: '900', viewerID: '1', location: RtjRequestLocation.ChatBanner };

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
        ...useQueueActions(TARGET, null, () => {}),
        isInQueue: useRtjInQueue({ queueID: 'q', isViewerInQueue: !isRequest }),
      }),
      { graphql: { AddViewerToRTJQueue: lose, RemoveViewerFromRTJQueue: lose } },
    );
    await act(() => (isRequest ? result.current.request(false) : result.current.withdraw()));
    expect(result.current.isInQueue).toBe(isInQueue);
  },
);
