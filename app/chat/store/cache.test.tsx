import { act, renderHook } from '@testing-library/react';
import { StrictMode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createScriptedServer, messageOf } from '../testing';
import {
  _findChatStoreByFactoryForTests,
  acquireChatStore,
  chatAuthOptions,
  chatStoreKey,
  peekChatStore,
  releaseChatStore,
  useChatSelector,
  useChatStore,
  useIsMessageDeleted,
} from '.';

beforeEach(() => void vi.useFakeTimers());

it('releaseChatStore disposes of a store one microtask after its last release, never before', async () => {
  const { factory: socketFactory, sockets } = createScriptedServer();
  const options = { socketFactory };
  const store = acquireChatStore('orla', options);
  expect(acquireChatStore('orla', options)).toBe(store);
  releaseChatStore('orla', options);
  releaseChatStore('orla', options);
  expect(acquireChatStore('orla', options)).toBe(store);
  await Promise.resolve();
  expect(peekChatStore('orla', options)).toBe(store);
  expect(_findChatStoreByFactoryForTests(socketFactory)).toBe(store);
  expect(sockets).toHaveLength(1);

  releaseChatStore('orla', options);
  releaseChatStore('orla', options);
  await Promise.resolve();
  expect(peekChatStore('orla', options)).toBeNull();
  expect(sockets[0]?.readyState).toBe(3);
  // The extra release must not count against the next holder.
  acquireChatStore('orla', options);
  acquireChatStore('orla', options);
  releaseChatStore('orla', options);
  await Promise.resolve();
  expect(peekChatStore('orla', options)).not.toBeNull();
});

it('chatStoreKey separates the stores of different viewers', () => {
  const keyOf = (token: string, login: string) => chatStoreKey('orla', chatAuthOptions(token, login));
  const keys = [keyOf('secret', 'me'), keyOf('other', 'tove'), keyOf('', '')];
  expect(new Set(keys).size).toBe(3);
  // A new token of the same viewer keeps the connection, and a token without a viewer is worth nothing.
  expect([keyOf('renewed', 'me'), keyOf('secret', '')]).toEqual([keys[0], keys[2]]);
});

it('useChatStore shares a store between components, and follows the channel', async () => {
  const server = createScriptedServer();
  const options = { socketFactory: server.factory };
  const view = renderHook(
    ({ channel }) => {
      const store = useChatStore(channel, options);
      return {
        store,
        count: useChatSelector(store, (state) => state.lines.length),
        isDeleted: useIsMessageDeleted(store, 'm1'),
      };
    },
    { initialProps: { channel: 'orla' }, wrapper: StrictMode },
  );
  expect(server.sockets).toHaveLength(1);
  server.welcome('dadadivad1');
  act(() => {
    server.say(messageOf('mira', 'm1'), '@login=mira;target-msg-id=m1 CLEARMSG #orla :hi');
    vi.advanceTimersByTime(200);
  });
  expect(view.result.current).toMatchObject({ count: 2, isDeleted: true });

  const { store } = view.result.current;
  view.rerender({ channel: 'pax' });
  await act(async () => {});
  expect(view.result.current.store).not.toBe(store);
  expect(server.sockets.map(({ readyState }) => readyState)).toEqual([3, 0]);
  view.unmount();
  await Promise.resolve();
  expect(peekChatStore('pax', options)).toBeNull();
});
