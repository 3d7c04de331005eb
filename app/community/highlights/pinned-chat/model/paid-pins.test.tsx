import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { blockUserCacheUpdate } from '#app/graphql/viewer';
import { noteServiceTime } from '#app/platform';
import { AuthSession } from '#app/session';
import { ChannelProvider } from '#app/theatre-session';
import { createTestPlatform, createTestPush, TestProviders, testChannel } from '#test/kit';
import { castOf, examples } from '../../../../../service/push/examples';
import { createWorld } from '../../../../../service/world';
import { createServiceGraphQLClient } from '../../../../../test/kit/service';
import { usePaidPinnedChat } from '.';

const MINUTE = 60_000;

function openPins() {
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
  return { orla, pax, client, push, pin, rerender, senders };
}

it('usePaidPinnedChat holds the pins of one channel, without those of blocked people', async () => {
  const { orla, pax, client, pin, rerender, senders } = openPins();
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

it.each([0, 7])('usePaidPinnedChat drops a pin at its latest end, %i minutes ahead', (ahead) => {
  vi.useFakeTimers();
  const { orla, push, pin, senders } = openPins();
  const serviceTime = new Date();
  vi.setSystemTime(serviceTime.getTime() + ahead * MINUTE);
  noteServiceTime(new Headers({ Date: serviceTime.toUTCString() }), Date.now());
  const pass = (minutes: number) => act(() => void vi.advanceTimersByTime(minutes * MINUTE));
  pin(orla);
  const id = `example-paid-pin-${orla.now}`;
  const [topic, update] = examples['pin-longer'](orla);
  act(() => push.send(topic, JSON.parse(JSON.stringify(update).replace('example-pin', id))));
  pass(59);
  expect(senders()).toHaveLength(1);
  pass(2);
  expect(senders()).toEqual([]);
});
