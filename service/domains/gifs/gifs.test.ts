/*
 * Calls the `sendGifMessage` resolver directly, without a server, to check which picture addresses
 * it accepts. The id stays the same throughout: one address matches it, one shows another GIF, and
 * one has the right path on a foreign host.
 */
import { expect, it } from 'vitest';
import { createContext } from '../../context';
import { createWorld, requireUser } from '../../world';
import { subscriptions } from '../subscriptions';
import { gifs } from '.';

it.each([
  ['http://127.0.0.1/gif-media/spinning-blue-cat.gif', undefined],
  ['http://127.0.0.1/gif-media/spinning-red-cat.gif', 'INVALID_GIF'],
  ['https://stranger.example/gif-media/spinning-blue-cat.gif', 'INVALID_GIF'],
])('sendGifMessage takes a picture only from the provider: %s', (gifURL, error) => {
  const world = createWorld();
  const service = createContext(world, [gifs, subscriptions]);
  // Without tier 2 the resolver would answer TIER_TOO_LOW before it looked at the address.
  subscriptions.controls?.subscription?.run({ channel: 'orla', tier: '2000' }, service);
  const input = { channelID: requireUser(world, 'orla').id, gifID: 'spinning-blue-cat', gifURL };
  const answer = service.resolvers.Mutation?.sendGifMessage?.(
    null,
    { input },
    { service, world, viewer: requireUser(world, 'me') },
  );
  expect((answer as { error?: string }).error).toBe(error);
});
