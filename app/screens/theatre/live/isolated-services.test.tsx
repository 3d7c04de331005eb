import { screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { type Channel, ChannelProvider } from '#app/theatre-session';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { IsolatedServices } from './isolated-services';

const channelOf = (id: string): Channel => ({
  id,
  login: id,
  displayName: id,
  isLive: true,
  requireLogin: noop,
  viewer: {
    isLoggedIn: false,
    id: undefined,
    login: undefined,
    isFollowing: false,
  },
});

it('IsolatedServices: a service that crashes ends alone, until the next channel', () => {
  vi.spyOn(console, 'error').mockImplementation(noop);
  const { platform, errors } = createTestPlatform();
  function Polls({ channelId }: { channelId: string }) {
    if (channelId === 'orla') throw new Error('polls');
    return 'polls';
  }
  const theatreOf = (channelId: string) => (
    <ChannelProvider value={channelOf(channelId)}>
      <IsolatedServices services={{ Polls: <Polls channelId={channelId} />, Drops: <Text>drops</Text> }} />
    </ChannelProvider>
  );
  const { container, rerender } = renderWithProviders(theatreOf('orla'), { platform });
  expect(screen.getByText('drops')).toBeTruthy();
  expect(errors).toMatchObject([{ report: { tags: { vx_component_name: 'Polls' } } }]);
  rerender(theatreOf('pax'));
  expect(container.textContent).toBe('pollsdrops');
});
