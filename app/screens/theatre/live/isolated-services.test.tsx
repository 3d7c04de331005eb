import { screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { type Channel, ChannelProvider } from '#app/theatre-session';
import { CHANNEL, createTestPlatform, OTHER_CHANNEL, renderWithProviders, testChannel } from '#test/kit';
import { IsolatedServices } from './isolated-services';

it('IsolatedServices: a service that crashes ends alone, until the next channel', () => {
  vi.spyOn(console, 'error').mockImplementation(noop);
  const { platform, errors } = createTestPlatform();
  function Polls({ channelId }: { channelId: string }) {
    if (channelId === CHANNEL.id) throw new Error('polls');
    return 'polls';
  }
  const theatreOf = (channel: Partial<Channel>) => (
    <ChannelProvider value={testChannel(channel)}>
      <IsolatedServices
        services={{ Polls: <Polls channelId={channel.id ?? ''} />, Drops: <Text>drops</Text> }}
      />
    </ChannelProvider>
  );
  const { container, rerender } = renderWithProviders(theatreOf(CHANNEL), { platform });
  expect(screen.getByText('drops')).toBeTruthy();
  expect(errors).toMatchObject([{ report: { tags: { vx_component_name: 'Polls' } } }]);
  rerender(theatreOf(OTHER_CHANNEL));
  expect(container.textContent).toBe('pollsdrops');
});
