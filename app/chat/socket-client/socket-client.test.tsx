/*
 * Runs VmxClient and the useChat hook against a scripted server with fake timers, so that waits
 * can be checked to the millisecond. The open helper connects a client and collects its lines and
 * lifecycle events, and the tests then let the server speak, drop the socket or stay silent. They
 * cover the connection states, the backoff, an unconfirmed join, sending, the message rates and
 * the hook's line buffer.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { ChatConnectionStatus, ChatLifecycleEvent } from '../connection';
import { createScriptedServer, message, messageOf } from '../testing';
import type { ParsedIrcLine } from '../wire';
import { useChat, VmxClient, type VmxClientOptions } from '.';

// The clock starts on a whole second, so messages sent before the timers advance fall into the
// same second of the rate count.
beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));

function open(options: Partial<VmxClientOptions> = {}) {
  const server = createScriptedServer();
  const client = new VmxClient({
    channel: '#Orla',
    token: 'secret',
    login: 'Me',
    socketFactory: server.factory,
    ...options,
  });
  const lines: ParsedIrcLine[] = [];
  const lifecycle: ChatLifecycleEvent[] = [];
  // Subscribed before connect, so that the first events aren't missed.
  client.onLine((line) => lines.push(line));
  client.onLifecycle((event) => lifecycle.push(event));
  client.connect();
  return { server, client, lines, lifecycle };
}

it('VmxClient goes through the states of a connection', () => {
  const { server, client, lifecycle } = open();
  const app = () => client.buildStatusSnapshot().app;
  const seen = [app()];
  server.open();
  server.say(':chat.local 001 me :Hi', ':chat.local 372 me :-', ':chat.local 372 me :-');
  seen.push(app());
  vi.advanceTimersByTime(250);
  // Somebody else's JOIN comes before the viewer's own. The timing of 250 is the time advanced
  // since the client sent its JOIN.
  server.say(':ada!ada@x JOIN #orla', ':me!me@x JOIN #orla');
  seen.push(app());
  expect(lifecycle.at(-1)).toMatchObject({ kind: 'join_success', timing: 250 });
  // The drop comes while the part is unconfirmed: 'reconnecting' takes precedence over the
  // 'disconnected' of a part.
  client.part();
  server.drop();
  seen.push(app());
  expect(seen).toEqual(['connecting', 'joining', 'joined', 'reconnecting']);
  // The first wait is 1000 ms less the jitter of an eighth. The new socket exists after it but
  // isn't open yet, so the app still counts as reconnecting.
  vi.advanceTimersByTime(875);
  expect(client.buildStatusSnapshot()).toMatchObject({ client: 'connecting', app: 'reconnecting' });
  server.welcome();
  expect(app()).toBe('joined');
  client.disconnect();
  expect(app()).toBe('disconnected');
});

it('VmxClient backs off after each failure, with alternating jitter', () => {
  const { server, client } = open();
  // The waits double from 1000 ms and lose or gain an eighth in turn: 1000 × 0.875, 2000 × 1.125,
  // 4000 × 0.875 and 8000 × 1.125.
  for (const waitMs of [875, 2250, 3500, 9000]) {
    const before = server.sockets.length;
    // A connection that is dropped at once doesn't reset the wait.
    server.welcome();
    server.drop();
    vi.advanceTimersByTime(waitMs - 1);
    expect(server.sockets).toHaveLength(before);
    vi.advanceTimersByTime(1);
    expect(server.sockets).toHaveLength(before + 1);
  }
  // Disconnecting during the wait, when there is no socket to close, must also leave the
  // reconnecting state.
  server.drop();
  client.disconnect();
  expect(client.buildStatusSnapshot().app).toBe('disconnected');
});

it('VmxClient reconnects when nobody confirms the join', () => {
  const { server, lifecycle } = open();
  server.open();
  server.say(':chat.local 372 me :-');
  // No ackTimeoutMs is passed, so this is the default timeout. When it expires, the client closes
  // the socket itself, and that close starts the reconnect.
  vi.advanceTimersByTime(10_000);
  const failure = { kind: 'join_failure', timing: 10_000, reason: 'received no acknowledgement' };
  expect(lifecycle.slice(-2)).toMatchObject([failure, { kind: 'reconnecting' }]);
  vi.advanceTimersByTime(875);
  expect(server.sockets).toHaveLength(2);
});

it('VmxClient shows own messages at once and takes the server’s copy as their confirmation', async () => {
  const { server, client, lines } = open();
  server.welcome();
  // The second USERSTATE has empty badges and no color. The echo below must therefore show no
  // badges but keep the color of the first.
  server.say(
    '@color=#FF69B4;display-name=Me;badges=vip/1 :chat.local USERSTATE #orla',
    '@badges= :chat.local USERSTATE #orla',
  );
  // Returns neither an id nor a drop reason, so the id can come only from the server's copy.
  client.onSendChatMessage = vi.fn(async () => ({}));
  const updates: unknown[] = [];
  client.onMessageIdUpdate((update) => updates.push(update));
  await client.send('/ME waves');
  const nonce = lines[0]?.tags.get('client-nonce') ?? '';
  // A version 4 UUID without hyphens: 32 hex digits, with the 4 in 13th place and the variant
  // digit in 17th.
  expect(nonce).toMatch(/^[0-9a-f]{12}4[0-9a-f]{3}[89ab][0-9a-f]{15}$/);
  expect(lines[0]).toMatchObject({ trailing: '\u0001ACTION waves\u0001' });
  expect(Object.fromEntries(lines[0]?.tags ?? [])).toMatchObject({
    id: 'local-echo-0',
    color: '#FF69B4',
    badges: '',
  });
  server.say(`@client-nonce=${nonce};id=s1 :me!me@x PRIVMSG #orla :waves`);
  // The copy adds no second line; it only supplies the id.
  expect(lines).toHaveLength(1);
  expect(updates).toEqual([{ id: 's1', nonce, userLogin: 'me' }]);

  // Only the response is lost, so nothing says that the message wasn't sent.
  client.onSendChatMessage = async ({ nonce }) => {
    server.say(`@client-nonce=${nonce};id=s2 :me!me@x PRIVMSG #orla :hello`);
    throw new Error('offline');
  };
  await client.send('hello');
  expect(lines.slice(1)).toMatchObject([{ trailing: 'hello' }]);

  client.onSendChatMessage = async () => ({ dropReason: 'SLOW_MODE' });
  await client.send('hi');
  expect(lines.at(-1)?.tags.get('msg-id')).toBe('slow_mode');

  // A command goes over the socket even though a transport is set, and gets no echo. The CR and
  // the LF each become a space, so QUIT can't turn into an IRC line of its own.
  await client.send('/slow 30\r\nQUIT');
  expect(server.sent().at(-1)).toBe('PRIVMSG #orla :/slow 30  QUIT');
  // Three echoes and the slow mode notice.
  expect(lines).toHaveLength(4);
});

it('VmxClient reports message rates in the heartbeat', () => {
  const { server, client } = open();
  server.welcome();
  const reports: ChatConnectionStatus[] = [];
  client.startConnectionStatusTracking(4000, (status) => reports.push(status));
  server.say(...Array.from({ length: 9 }, () => message('hi')));
  vi.advanceTimersByTime(1000);
  server.say(message('a'), message('b'), message('c'));
  vi.advanceTimersByTime(3000);
  // 9 + 3 messages in 4 seconds average 3, and the busiest second had 9.
  expect(reports).toEqual([{ client: 'connected', app: 'joined', averageChatRate: 3, peakChatRate: 9 }]);
});

it('useChat keeps the last 200 lines of one channel', () => {
  const server = createScriptedServer();
  const view = renderHook(
    ({ channel, guestId }) => useChat(channel, { guestId, socketFactory: server.factory }),
    {
      initialProps: { channel: 'orla', guestId: 234 },
    },
  );
  act(() => {
    server.welcome('dadadivad234');
    server.say('@slow=0 :chat.local ROOMSTATE #orla', '@slow=30 :chat.local ROOMSTATE #orla');
    // More lines than the buffer holds, so the earlier ones must have dropped out when m0 to m199
    // remain.
    server.say(
      ':chat.local CLEARCHAT #orla',
      ...Array.from({ length: 200 }, (_, index) => messageOf('mira', `m${index}`)),
    );
  });
  expect(view.result.current.connected).toBe(true);
  expect(view.result.current.lines.map(({ key }) => key)).toEqual(
    Array.from({ length: 200 }, (_, index) => `m${index}`),
  );
  expect(view.result.current.messages).toHaveLength(200);

  // Plain concatenation would give this the same key as the previous channel and guest.
  view.rerender({ channel: 'orla2', guestId: 34 });
  expect(view.result.current).toMatchObject({ lines: [], messages: [], connected: false });
  act(() => {
    server.welcome('dadadivad34');
    server.say('@slow=0 :chat.local ROOMSTATE #orla2', '@slow=30 :chat.local ROOMSTATE #orla2');
  });
  // Only the change to 30 seconds makes a line, as the first room state has nothing to differ
  // from. The numbering starts again with the new connection.
  expect(view.result.current.lines).toMatchObject([{ key: 'seq-0', line: { type: 'slowmode', length: 30 } }]);
});
