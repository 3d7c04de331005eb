/*
 * Runs the queue permissions hook against the test page's data, once for each kind of channel, and
 * checks both whether it has to ask the server and what it finally grants.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { useChannelPointsQueuePermissions } from '.';

const { idOf } = setUpPage();

it.each([
  { channel: 'me', asks: false, may: true },
  { channel: 'marlow', asks: true, may: true },
  { channel: 'orla', asks: true, may: false },
  { channel: 'nobody', asks: false, may: false },
])('useChannelPointsQueuePermissions in $channel: asks $asks, may $may', async ({ channel, asks, may }) => {
  // No await may come before the first loading check, because the flag on the first render shows
  // whether a query started.
  const { result } = renderHook(() => useChannelPointsQueuePermissions(idOf(channel)), {
    wrapper: PageProviders,
  });
  expect(result.current.loading).toBe(asks);
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current).toMatchObject({
    canViewRewards: may,
    canViewRedemptions: may,
    canManageRedemptions: may,
    canPauseReward: may,
  });
});
