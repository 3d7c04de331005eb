// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { type ChatStore, createChatStore } from '#app/chat';
import { endpoints, endpointsAt } from '#app/platform';
import { type Service, startService, VIEWER_TOKEN } from '..';

let service: Service;
const stores: ChatStore[] = [];

beforeEach(async () => {
  service = await startService();
  endpoints.install(endpointsAt(service.origin));
});
afterEach(async () => {
  for (const store of stores.splice(0)) store.getState().disconnect();
  await service.close();
});

/** Connects somebody's app to Orla's chat. */
async function enter(login?: string, token?: string) {
  const socketFactory = (url: string) => new WebSocket(url) as never;
  const store = createChatStore('orla', {
    login,
    token,
    socketFactory,
    scheduleFlush: (flush) => setTimeout(flush),
  });
  stores.push(store);
  const state = () => store.getState();
  state().reconnect();
  const says = () =>
    state().lines.flatMap(({ line }) => ('body' in line ? `${line.type}: ${line.body}` : line.type));
  await vi.waitFor(() => expect(state().connected).toBe(true));
  // The service counts a reader once it has joined. It would miss a message that is sent earlier.
  await vi.waitFor(() => expect(service.control('chat-readers', { channel: 'orla' })).toBe(stores.length));
  return { state, says };
}

it('chat service: relays messages, and refuses those that break the rules', async () => {
  const me = await enter('me', VIEWER_TOKEN);
  const mira = await enter('mira', 'mira-token');
  await me.state().send('hello Grinny');
  await vi.waitFor(() => expect(mira.says()).toContain('chat: hello Grinny'));
  const said = mira.state().lines.at(-1)?.line;
  expect(said).toMatchObject({ user: 'me', emotes: [{ id: '25', start: 6, end: 11 }] });
  expect(me.state().lines.at(-1)?.line.id).toBe(said?.id);

  await mira.state().send('hi you', { replyParentMsgId: said?.id, replyParentDisplayName: 'Me' });
  const reply = { body: '@Me hi you', reply: { parentMessageBody: 'hello Grinny', parentUserLogin: 'me' } };
  await vi.waitFor(() => expect(me.state().lines.at(-1)?.line).toMatchObject(reply));
  expect(mira.state().lines.at(-1)?.line).toMatchObject({ body: '@Me hi you' });

  await me.state().send('/subscribers');
  await vi.waitFor(() => expect(me.says().at(-1)).toBe('notice: Only moderators may do that.'));
  service.control('chat-mode', { channel: 'orla', command: 'slow', argument: '30' });
  await vi.waitFor(() => expect(me.state().roomModes.slowModeSeconds).toBe(30));
  await me.state().send('again');
  await vi.waitFor(() => expect(me.says().at(-1)).toMatch(/^notice: Slow mode is on/));
});

it('chat service: applies bans, room modes and /clear for everybody, and lets clients reconnect', async () => {
  service.control('chat-moderator', { channel: 'orla', login: 'mira' });
  const mira = await enter('mira', 'mira-token');
  const guest = await enter();
  service.control('chat-say', { channel: 'orla', login: 'ben', text: '/me spoils the ending' });
  await vi.waitFor(() => expect(guest.says()).toContain('chat: spoils the ending'));
  service.control('chat-ban', { channel: 'orla', login: 'ben', seconds: 600 });
  await vi.waitFor(() => expect(guest.state().lines.at(-1)?.line).toMatchObject({ deleted: true }));
  await mira.state().send('/followers 10m');
  await vi.waitFor(() => expect(guest.state().roomModes.followerOnlyMinutes).toBe(10));
  await mira.state().send('/clear');
  await vi.waitFor(() => expect(guest.says()).toEqual(['chatcleared']));

  service.control('chat-drop');
  await vi.waitFor(() => expect(guest.says()).toEqual(['chatcleared', 'chatreconnecting', 'chatconnected']));
});

it('chat service: refuses a sign-in with a wrong token, and accepts the one of a new login', async () => {
  const store = createChatStore('orla', {
    login: 'mira',
    token: 'ben-token',
    socketFactory: (url) => new WebSocket(url) as never,
    scheduleFlush: (flush) => setTimeout(flush),
  });
  stores.push(store);
  store.getState().reconnect();
  // The app tries twice.
  await vi.waitFor(() => expect(store.getState().loginRefused).toBe(true), 10_000);
  expect(store.getState().connected).toBe(false);
  store.getState().setToken('mira-token');
  await vi.waitFor(() => expect(store.getState()).toMatchObject({ connected: true, loginRefused: false }));
});
