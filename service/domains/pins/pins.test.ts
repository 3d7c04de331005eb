import { expect, it } from 'vitest';
import { pinnedChat } from '#app/pubsub/topics';
import { createContext } from '../../context';
import { createWorld, requireUser } from '../../world';
import { pins } from '.';

it('pinChatMessage pushes a pin, takes down the one it replaces, and refuses moderators without access', () => {
  const world = createWorld();
  const channel = requireUser(world, 'marlow');
  const { id: userId, login, displayName } = channel;
  const said = { id: 'm1', threadId: 'm1', sentAt: new Date().toISOString(), text: 'tea Grinny' };
  world.roomOf(channel.id).messages.push({ ...said, userId, login, displayName });
  const pushed: unknown[] = [];
  const service = createContext(world, [pins]);
  service.publish = (_topic, payload) => void pushed.push(pinnedChat(channel.id).parser(payload));
  const input = { channelID: channel.id, messageID: 'm1', durationSeconds: 1200 };
  const pinAs = (login: string) =>
    service.resolvers.Mutation?.pinChatMessage?.(
      null,
      { input },
      { service, world, viewer: requireUser(world, login) },
    );

  pinAs('me');
  pins.controls?.['pin-access']?.run({ channel: 'marlow', isEnabled: false }, service);
  expect([pinAs('me'), pinAs('mira')]).toEqual(Array(2).fill({ error: { code: 'FORBIDDEN' } }));
  pinAs('marlow');
  const fragments = [{ text: 'tea' }, { text: ' ' }, { text: 'Grinny', emoticon: {} }];
  expect(pushed).toMatchObject([
    { type: 'pin-message', data: { id: 'pin-1', message: { content: { fragments } } } },
    { type: 'unpin-message', data: { id: 'pin-1' } },
    { type: 'pin-message', data: { id: 'pin-2' } },
  ]);
});
