import { act, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import type { ChannelProfilePanelProps } from '../core';
import { ChannelProfileHome } from './home';

it('ChannelProfileHome requests the owner’s recaps again on return', async () => {
  const owner = { id: '1', login: 'orla', displayName: 'Orla' } as ChannelProfilePanelProps['profile'];
  const nothing = {
    stream: null,
    channel: null,
    broadcasts: null,
    highlights: null,
    endorsedChannels: null,
    videoShelves: null,
    curatedClips: null,
    subscriptionProducts: null,
    primaryTeam: null,
  };
  const requestRecaps = vi.fn(() => ({ recaps: { edges: [] } }));
  const home = (visible: boolean, isFocused = visible) => (
    <ChannelProfileHome
      profile={owner}
      ownership="own"
      visible={visible}
      isFocused={isFocused}
      onContentLoaded={noop}
      onSelectTab={noop}
      testID="home"
    />
  );
  const { rerender } = renderWithProviders(home(true), {
    graphql: {
      ChannelProfileHome: { channelEmotes: null, user: { id: '1', ...nothing } },
      ChannelProfileRecaps: requestRecaps,
    },
  });
  await screen.findByTestId('home-empty');
  await waitFor(() => expect(requestRecaps).toHaveBeenCalledTimes(1));

  rerender(home(true, false));
  rerender(home(true));
  await act(async () => {});
  expect(requestRecaps).toHaveBeenCalledTimes(1);
  rerender(home(false));
  rerender(home(true));
  await waitFor(() => expect(requestRecaps).toHaveBeenCalledTimes(2));
});
