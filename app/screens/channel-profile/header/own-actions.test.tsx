import { fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { getStorageValue, setStorageValue } from '#app/storage';
import { CHANNEL, OTHER_CHANNEL, renderWithProviders } from '#test/kit';
import type { ChannelProfileUser } from '../core';
import { OwnProfileActions, profileAnalyticsViewedDates } from './own-actions';

it('OwnProfileActions marks a new stream summary until it is opened, for each channel by itself', async () => {
  const seen = { [CHANNEL.id]: '2026-03-01', [OTHER_CHANNEL.id]: '2026-02-01' };
  setStorageValue(profileAnalyticsViewedDates, seen);
  const streamSessions = [{ startedAt: '2026-03-09', endedAt: '2026-03-10' }];
  renderWithProviders(<OwnProfileActions profile={{ ...CHANNEL, streamSessions } as ChannelProfileUser} />);
  await screen.findByTestId('channel-profile-analytics-button-indicator');
  fireEvent.click(screen.getByTestId('channel-profile-analytics-button'));
  expect(screen.queryByTestId('channel-profile-analytics-button-indicator')).toBeNull();
  expect(getStorageValue(profileAnalyticsViewedDates)).toEqual({ ...seen, [CHANNEL.id]: '2026-03-09' });
});
