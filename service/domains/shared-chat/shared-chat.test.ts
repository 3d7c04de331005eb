/*
 * Checks that a chat line reaches one room without a session, two rooms during one, and one room
 * again after it ends, with a mocked sayInChat recording the deliveries.
 */
import { expect, it, vi } from 'vitest';
import { parseLine } from '#app/chat/wire';
import { messageLine } from '../../chat/lines';
import { createContext } from '../../context';
import { createWorld, requireChannel, requireUser } from '../../world';
import { domains } from '..';
import { endSession, sayInSharedChat, startSession } from '.';

it('sayInSharedChat addresses a line to each channel of the session, and marks where it was written', () => {
  const world = createWorld();
  const sayInChat = vi.fn<(login: string, line: string) => void>();
  const service = { ...createContext(world, domains), publish: vi.fn(), sayInChat };
  const [orla, juniper] = [requireChannel(world, 'orla'), requireChannel(world, 'juniper')];
  const say = () => {
    sayInChat.mockClear();
    // The text repeats the patterns of a room name and an id tag, so the results show that
    // relaying rewrites only the real ones.
    const line = messageLine(world, requireUser(world, 'me'), orla, 'hi #orla id=1', { id: 'a' });
    sayInSharedChat(service, orla, line);
    return sayInChat.mock.calls.map(([login, said]) => {
      const { tags, params } = parseLine(said) ?? {};
      // A relayed line gets a random id, so the test can only tell whether it differs from the
      // original one.
      return [login, params?.join(), tags?.get('source-room-id'), tags?.get('id') === 'a'];
    });
  };
  expect(say()).toEqual([['orla', '#orla,hi #orla id=1', undefined, true]]);
  const session = startSession(service, orla, juniper);
  expect(say()).toEqual([
    ['orla', '#orla,hi #orla id=1', orla.id, true],
    ['juniper', '#juniper,hi #orla id=1', orla.id, false],
  ]);
  endSession(service, session);
  expect(say()).toHaveLength(1);
});
