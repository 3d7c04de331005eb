import { screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import type { ChannelProfilePanelProps } from '../core';
import { ChannelProfileSchedule } from './schedule';

it('ChannelProfileSchedule reads the schedule again when its owner returns, perhaps from editing it', async () => {
  const request = vi.fn(() => ({ user: { id: '900', channel: null, pastBroadcasts: null } }));
  const schedule = (isFocused: boolean) => (
    <ChannelProfileSchedule
      profile={{ id: '900', login: 'orla', displayName: 'Orla' } as ChannelProfilePanelProps['profile']}
      ownership="own"
      visible={isFocused}
      isFocused={isFocused}
      onContentLoaded={noop}
      onSelectTab={noop}
      testID="schedule"
    />
  );
  const { rerender } = renderWithProviders(schedule(true), { graphql: { ChannelProfileSchedule: request } });
  await screen.findByTestId('schedule-empty');
  expect(request).toHaveBeenCalledTimes(1);
  rerender(schedule(false));
  rerender(schedule(true));
  await waitFor(() => expect(request).toHaveBeenCalledTimes(2));
});
