// @vitest-environment node
import { print } from 'graphql';
import { expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { type ChatStore, createChatStore } from '#app/chat';
import { endpoints, endpointsAt } from '#app/platform';
import { toMessageLine, toThreadMessage } from '../../app/chat-lines/thread/chat-replies';
import { ChatHistoryDocument, type ChatHistoryQuery } from '../../app/graphql/generated/graphql';
import { startService, VIEWER_TOKEN } from '..';
import { createWorld, requireUser } from '../world';
import { messageLine } from './lines';

// Two lines of mira's and one of ben's go in, ben is timed out, and the history query has to show
// his line as deleted and hers untouched.
it('chat service: keeps chat history, without what moderators removed', async () => {
  const service = await startService();
  const say = (login: string, text: string) => service.control('chat-say', { channel: 'orla', login, text });
  say('mira', 'hello Grinny');
  say('ben', '/me spoils the ending');
  say('mira', 'bye');
  // Comes after all three lines, so the timeout has something of ben's to take back; mira's "bye"
  // must survive it.
  service.control('chat-ban', { channel: 'orla', login: 'ben', seconds: 60 });
  const query = `query History {
    user(login: "orla") { recentChatMessages {
      deletedAt senderChatColor sender { login } content { text fragments { text content { ... on Emote { id } } } }
    } }
  }`;
  // The body is a batch with one query, so the answer is an array with one entry.
  const answer = await fetch(`${service.origin}/gql`, {
    method: 'POST',
    headers: { Authorization: `OAuth ${VIEWER_TOKEN}` },
    body: JSON.stringify([{ operationName: 'History', query }]),
  });
  const [{ data }] = (await answer.json()) as [{ data: { user: { recentChatMessages: object[] } } }];
  await service.close();
  // Arrays are compared by length too: three messages must come back in order, and the first must
  // split into exactly three fragments, of which just the last is checked.
  expect(data.user.recentChatMessages).toMatchObject([
    {
      deletedAt: null,
      sender: { login: 'mira' },
      content: { fragments: [{}, {}, { content: { id: '25' } }] },
    },
    { deletedAt: expect.any(String), content: { text: 'spoils the ending' } },
    { deletedAt: null },
  ]);
});

it('chat service: history’s lines are those that the chat socket delivered', async () => {
  const world = createWorld();
  const service = await startService({ world });
  // The stores are given no address, so this has to be installed before one connects.
  endpoints.install(endpointsAt(service.origin));
  const options = { gifRenderingEnabled: true, socketFactory: (url: string) => new WebSocket(url) as never };
  // One store gets its lines over the socket; the other never connects and is filled from the
  // query alone.
  const [live, later] = [createChatStore('orla', options), createChatStore('orla', options)];
  const linesOf = (store: ChatStore) =>
    store.getState().lines.flatMap(({ line }) => {
      if (line.type !== 'chat') return [];
      // vmxSentTs is left out of the comparison, and a missing flag set, range list or deletion
      // mark counts the same as an empty or false one.
      const { vmxSentTs: _, contentFlags = new Set(), contentFlagRanges = [], ...said } = line;
      return { ...said, deleted: Boolean(line.deleted), contentFlags, contentFlagRanges };
    });
  live.getState().reconnect();
  // Lines go only to sockets that are in the room when they are said, so nothing may be injected
  // earlier.
  await vi.waitFor(() => expect(live.getState().connected).toBe(true));

  const [mira, orla] = [requireUser(world, 'mira'), requireUser(world, 'orla')];
  // m2 answers m1, which answers m0, so both belong to the thread of m0. In the last text, 3-7 are
  // the places of "[cat]".
  const messages = [
    ['what the heck Grinny', {}],
    ['oh heck Grinny', { 'reply-parent-msg-id': 'm0' }],
    ['/me nods', { 'reply-parent-msg-id': 'm1' }],
    ['so [cat]', { gifs: '3-7:g1:https%3A%2F%2Fgifs.test%2Fcat.gif' }],
  ] as const;
  const lines = messages.map(([text, tags], at) =>
    messageLine(world, mira, orla, text, { id: `m${at}`, ...tags }),
  );
  service.control('chat-inject', { channel: 'orla', lines });
  await vi.waitFor(() => expect(linesOf(live)).toHaveLength(lines.length));
  const answer = await fetch(`${service.origin}/gql`, {
    method: 'POST',
    body: JSON.stringify([
      { query: print(ChatHistoryDocument), variables: { channelLogin: 'orla', channelID: orla.id } },
    ]),
  });
  const [{ data }] = (await answer.json()) as [{ data: ChatHistoryQuery }];
  const history = (data.user?.recentChatMessages ?? []).flatMap((node) => toThreadMessage(node) ?? []);
  later
    .getState()
    .prependHistory(history.map((message) => ({ key: message.id, line: toMessageLine(message, 'orla') })));

  expect(linesOf(later)).toEqual(linesOf(live));
  for (const store of [live, later]) store.getState().disconnect();
  await service.close();
});
