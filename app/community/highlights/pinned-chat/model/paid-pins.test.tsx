import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { blockUserCacheUpdate } from '#app/graphql/viewer';
import { AuthSession } from '#app/session';
import { ChannelProvider } from '#app/theatre-session';
import { createTestPlatform, createTestPush, TestProviders, testChannel } from '#test/kit';
import { castOf, examples } from '../../../../../service/push/examples';
import { createWorld } from '../../../../../service/world';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { usePaidPinnedChat } from '.';

it('usePaidPinnedChat holds the pins of one channel, without those of blocked people', async () => {
  const world = createWorld();
  const [orla, pax] = ['orla', 'pax'].map((channel) => castOf(world, { channel }));
  if (!orla || !pax) throw new Error('Unknown channels');
  const push = createTestPush();
  const { client } = createServiceGraphQLClient({ world, viewer: 'me' });
  const session = new AuthSession();
  session.setToken('me-token');
  const { platform } = createTestPlatform({ flags: { 'pemmaro-paid-pinned-chat': true } });
  const { result, rerender } = renderHook(({ id }) => usePaidPinnedChat(id), {
    initialProps: orla.channel,
    wrapper: ({ children }) => (
      <TestProviders graphql={client} push={push.client} platform={platform} session={session}>
        <ChannelProvider value={testChannel()}>{children}</ChannelProvider>
      </TestProviders>
    ),
  });
  const pin = (cast: typeof orla) => {
    const [topic, payload] = examples['pin-paid'](cast);
    act(() => push.send(topic, payload));
  };
  const senders = () => result.current.map(({ senderDisplayName }) => senderDisplayName);
  pin(orla);
  expect(senders()).toEqual([orla.chatter.displayName]);
  rerender(pax.channel);
  expect(senders()).toEqual([]);
  pin(pax);
  expect(senders()).toEqual([pax.chatter.displayName]);
  await waitFor(() => {
    act(() => blockUserCacheUpdate(client.cache, pax.chatter.id));
    expect(senders()).toEqual([]);
  });
});
