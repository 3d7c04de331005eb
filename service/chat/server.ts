/*
 * Runs the chat protocol over WebSockets: who is connected, what they may do, and what the rooms
 * have heard. Parsed lines from clients go through receive, which hands messages to
 * receiveMessage, where the rules decide and the outcome goes back to the sender. What a room
 * hears passes through say, which completes replies, records messages, marks deleted ones and
 * writes to the clients in the room. A client has to send PASS before NICK and NICK before JOIN,
 * because these steps read what the earlier ones stored. Guests skip PASS.
 */
import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import {
  actionText,
  CHAT_SERVER_NAME,
  channelName,
  formatLine,
  NONCE_TAG,
  oneLine,
  type ParsedIrcLine,
  parseLine,
  parseLines,
  READY,
  SIGN_IN_REFUSED,
  textTag,
  userPrefix,
  WELCOME,
} from '#app/chat/wire';
import type { ChatRefusal, ServiceContext } from '../part';
import type { ChatRoom, WorldUser } from '../world';
import { clearChat, listModerators, setModes } from './commands';
import { messageLine, noticeLine, personTags, roomStateLine, serverLine } from './lines';
import { admitMessage, mayModerate } from './rules';

/**
 * State of one connection, filled step by step: PASS sets the token, NICK the nick and user, JOIN
 * the channels.
 */
interface Client {
  socket: WebSocket;
  nick: string;
  /** The signed-in user; null for guests, who may only read. */
  user: WorldUser | null;
  /**
   * Null until PASS was sent, which is how signIn tells a guest from somebody with a bad token.
   */
  token: string | null;
  channels: Set<string>;
}

type Notice = Pick<ChatRefusal, 'id' | 'text'>;

const REMEMBERED_MESSAGES = 300;
/** An evening in the fullest chat. */
const ARCHIVED_MESSAGES = 20_000;
/** The most that is buffered for a slow client. Beyond that, it misses lines rather than filling the memory. */
const MAX_BUFFERED_BYTES = 4_000_000;

/** The chat rooms of all channels and the sockets in them. */
export function createChatServer(
  service: ServiceContext,
  onLine: (channelLogin: string, line: ParsedIrcLine) => void = () => {},
) {
  const { world } = service;
  // Opens no port of its own; accept feeds it the upgrades. A message above 64 KiB ends the
  // connection.
  const sockets = new WebSocketServer({ noServer: true, maxPayload: 65_536 });
  const clients = new Set<Client>();
  /** Who gets refused with their next token, and the tokens that are refused since. */
  const distrustedLogins = new Set<string>();
  // Nothing is taken out again, so a refused token stays refused even after a fresh login has
  // worked.
  const refusedTokens = new Set<string>();

  const write = ({ socket }: Client, ...lines: string[]) => {
    // Drops the whole batch silently; the client stays connected and gets later lines once its
    // buffer has drained.
    if (socket.bufferedAmount > MAX_BUFFERED_BYTES) return;
    socket.send(lines.map((line) => `${oneLine(line)}\r\n`).join(''));
  };

  function roomOf(channelLogin: string): Pick<ChatRoom, 'messages' | 'archive'> {
    const channel = world.userByLogin(channelLogin);
    // An unknown channel gets throwaway lists, so callers can add to them without a check and
    // nothing is kept.
    return channel ? world.roomOf(channel.id) : { messages: [], archive: [] };
  }

  /** Adds the parent's tags to a reply, so that readers needn't have seen the parent. */
  function completeReply(channelLogin: string, line: ParsedIrcLine): string | null {
    const parentId = line.tags.get('reply-parent-msg-id');
    // Null means that the line goes out as it came: here because it is no reply, or has its
    // parent's tags already.
    if (!parentId || line.tags.has('reply-parent-user-login')) return null;
    const { messages } = roomOf(channelLogin);
    const parent = messages.find(({ id }) => id === parentId);
    if (!parent) return null;
    // The thread hangs on its first message, also for a reply to a reply. If that message has
    // dropped out of the remembered ones, the parent takes its place.
    const root = messages.find(({ id }) => id === parent.threadId) ?? parent;
    const mention = `@${parent.displayName}`;
    const text = line.params.at(-1) ?? '';
    const isComplete = text.startsWith(mention) || actionText(text) !== null;
    const moved = isComplete ? 0 : [...mention].length + 1;
    return formatLine({
      tags: {
        ...Object.fromEntries(line.tags),
        'reply-parent-display-name': parent.displayName,
        'reply-parent-user-login': parent.login,
        'reply-parent-user-id': parent.userId,
        'reply-parent-msg-body': actionText(parent.text) ?? parent.text,
        'reply-thread-parent-msg-id': root.id,
        'reply-thread-parent-display-name': root.displayName,
        'reply-thread-parent-user-login': root.login,
        emotes: shiftRanges(textTag(line.tags, 'emotes'), moved),
        flags: shiftRanges(textTag(line.tags, 'flags'), moved),
      },
      prefix: line.prefix,
      command: line.command,
      params: line.params.slice(0, 1),
      trailing: isComplete ? text : `${mention} ${text}`,
    });
  }

  function remember(channelLogin: string, line: ParsedIrcLine): void {
    const { tags, params } = line;
    const id = textTag(tags, 'id');
    const { messages, archive } = roomOf(channelLogin);
    messages.push({
      id,
      sentAt: new Date(world.now()).toISOString(),
      login: textTag(tags, 'login'),
      displayName: textTag(tags, 'display-name'),
      userId: textTag(tags, 'user-id'),
      text: params.at(-1) ?? '',
      threadId: tags.get('reply-thread-parent-msg-id') || id,
      parentId: tags.get('reply-parent-msg-id'),
      zibs: Number(tags.get('zibs')) || undefined,
      flags: tags.get('flags'),
      gifs: tags.get('gifs'),
    });
    // One message is added per call, so moving out one is enough to hold the limit. completeReply
    // doesn't search the archive, so replies to older messages go out without the parent's tags.
    if (messages.length > REMEMBERED_MESSAGES) archive.push(...messages.splice(0, 1));
    if (archive.length > ARCHIVED_MESSAGES) archive.shift();
  }

  /** Removes moderated messages from the history too. */
  function takeBack(channelLogin: string, { command, tags, params }: ParsedIrcLine): void {
    const id = tags.get('target-msg-id');
    const login = params[1];
    for (const message of roomOf(channelLogin).messages) {
      // CLEARMSG names one message by id. CLEARCHAT names a login, or nobody, which clears the
      // whole room.
      const isMeant = command === 'CLEARMSG' ? message.id === id : !login || message.login === login;
      // A message that is removed twice keeps the time of the first removal.
      if (isMeant) message.deletedAt ??= new Date(world.now()).toISOString();
    }
  }

  /** Broadcasts raw lines to the room, except to the client that already has them. */
  function say(channelLogin: string, lines: readonly string[], except?: Client): void {
    const channel = channelLogin.toLowerCase();
    const complete = lines.map((raw) => {
      const line = parseLine(raw);
      if (!line) return raw;
      onLine(channel, line);
      if (line.command === 'CLEARMSG' || line.command === 'CLEARCHAT') takeBack(channel, line);
      if (line.command !== 'PRIVMSG') return raw;
      const reply = completeReply(channel, line);
      // History has to hold the completed reply, with the mention in its text and the thread's id,
      // to match what the sockets got.
      remember(channel, (reply && parseLine(reply)) || line);
      return reply ?? raw;
    });
    for (const client of clients) {
      if (client !== except && client.channels.has(channel)) write(client, ...complete);
    }
  }

  function signIn(client: Client, nick: string): void {
    const user = world.viewerOf(client.token);
    // delete is true only if the login was distrusted, so the first token shown uses up the mark,
    // and a token from a later login gets in.
    if (user && client.token && distrustedLogins.delete(user.login)) refusedTokens.add(client.token);
    // A token without a user is refused too, as no login then equals the nick.
    const isRefused = refusedTokens.has(client.token ?? '') || user?.login !== nick.toLowerCase();
    // Guests have no token and pass under any nick.
    if (client.token !== null && isRefused) {
      write(client, `@msg-id=${SIGN_IN_REFUSED} :${CHAT_SERVER_NAME} NOTICE * :Sign-in refused`);
      client.socket.close(1000, 'sign-in refused');
      return;
    }
    client.nick = nick;
    client.user = user;
    const tags = user && personTags(world, user, user);
    write(
      client,
      `:${CHAT_SERVER_NAME} ${WELCOME} ${nick} :Welcome, GLHF!`,
      `:${CHAT_SERVER_NAME} ${READY} ${nick} :-`,
      ...(tags ? [formatLine({ tags, prefix: CHAT_SERVER_NAME, command: 'GLOBALUSERSTATE' })] : []),
    );
  }

  function join(client: Client, name: string): void {
    const channel = world.userByLogin(name);
    // Joining before NICK, or joining an unknown channel, is ignored without an answer.
    if (!channel || client.nick === '') return;
    client.channels.add(name);
    write(
      client,
      formatLine({ prefix: userPrefix(client.nick), command: 'JOIN', params: [`#${name}`] }),
      serverLine('USERSTATE', name, client.user ? personTags(world, client.user, channel) : {}),
      roomStateLine(name, world.roomOf(channel.id).modes),
    );
  }

  /** Runs a command such as "/slow 30". Returns the refusal, or null. */
  function runCommand(
    client: Client,
    user: WorldUser,
    channel: WorldUser,
    name: string,
    argument?: string,
  ): Notice | null {
    // Stands before the moderator check, as everybody signed in may ask, and just the asker gets
    // the list.
    if (name === 'mods') {
      write(client, listModerators(world, channel));
      return null;
    }
    if (!mayModerate(world, user, channel)) {
      return { id: 'no_permission', text: 'Only moderators may do that.' };
    }
    const lines = name === 'clear' ? [clearChat(world, channel)] : setModes(world, channel, name, argument);
    if (!lines) return { id: 'unrecognized_cmd', text: `There is no command "${name}".` };
    // Sent without an exception, so the moderator's own client hears of the change too.
    say(channel.login, lines);
    return null;
  }

  /** Responds with the sender's nonce: a USERSTATE when accepted, a NOTICE when refused. */
  function receiveMessage(client: Client, line: ParsedIrcLine): void {
    const channel = world.userByLogin(channelName(line.params[0]));
    const text = line.params[1]?.trim() ?? '';
    const nonce = line.tags.get(NONCE_TAG);
    if (!channel || text === '') return;
    const refuse = (notice: Notice) =>
      write(client, noticeLine(channel.login, notice.id, notice.text, { [NONCE_TAG]: nonce }));
    const { user } = client;
    if (!user) {
      refuse({ id: 'msg_guest', text: 'Sign in to chat.' });
      return;
    }
    const accept = (id?: string) => {
      const tags = { ...personTags(world, user, channel), [NONCE_TAG]: nonce, id };
      write(client, serverLine('USERSTATE', channel.login, tags));
    };
    // "/slow 30" gives "slow" and "30". Text without a leading slash or dot gives the empty array,
    // so command is undefined and the text is an ordinary message.
    const [, command, argument] = /^[/.]([a-z0-9]+)\s*(.*)$/is.exec(text) ?? [];
    if (command && command.toLowerCase() !== 'me') {
      const refusal = runCommand(client, user, channel, command, argument);
      if (refusal) refuse(refusal);
      else accept();
      return;
    }
    // Made before the verdict, because the domains see it in the draft; the broadcast line and the
    // sender's USERSTATE carry the same id.
    const id = randomUUID();
    const verdict = admitMessage(service, { id, user, channel, text });
    // A withheld message falls through to accept: its sender gets the usual answer, but the room
    // doesn't hear it.
    if (verdict && verdict !== 'withheld') {
      refuse(verdict);
      return;
    }
    const tags = { id, 'reply-parent-msg-id': line.tags.get('reply-parent-msg-id') };
    // The sender is left out, as accept gives them the id for the text they already have.
    if (!verdict) say(channel.login, [messageLine(world, user, channel, text, tags)], client);
    accept(id);
  }

  function receive(client: Client, line: ParsedIrcLine): void {
    const [first = ''] = line.params;
    switch (line.command) {
      case 'CAP':
        write(client, `:${CHAT_SERVER_NAME} CAP * ACK :${line.params[1] ?? ''}`);
        break;
      case 'PASS':
        client.token = first;
        break;
      case 'NICK':
        signIn(client, first);
        break;
      case 'JOIN':
        join(client, channelName(first));
        break;
      case 'PART':
        if (!client.channels.delete(channelName(first))) break;
        write(client, formatLine({ prefix: userPrefix(client.nick), command: 'PART', params: [first] }));
        break;
      case 'PING':
        write(client, `:${CHAT_SERVER_NAME} PONG ${CHAT_SERVER_NAME} :${first}`);
        break;
      case 'PRIVMSG':
        receiveMessage(client, line);
        break;
    }
  }

  sockets.on('connection', (socket) => {
    const client: Client = { socket, nick: '', user: null, token: null, channels: new Set() };
    clients.add(client);
    socket.on('message', (data) => {
      for (const line of parseLines(String(data))) receive(client, line);
    });
    socket.on('close', () => clients.delete(client));
    // Node throws an "error" event that has no listener, so without this one broken socket could
    // end the whole process.
    socket.on('error', () => socket.terminate());
  });

  return {
    say,
    accept(request: IncomingMessage, socket: Duplex, head: Buffer): void {
      // With noServer, the connection event has to be emitted by hand, or the handler above would
      // never see the socket.
      sockets.handleUpgrade(request, socket, head, (opened) => sockets.emit('connection', opened, request));
    },
    /** Counts the sockets in a room; with `login`, only those on which that person has signed in. */
    readersOf: (channelLogin: string, login?: string): number =>
      [...clients].filter(
        ({ channels, user }) => channels.has(channelLogin) && (login === undefined || user?.login === login),
      ).length,
    /** Logins of the channels that somebody reads. */
    occupied: (): Set<string> => new Set([...clients].flatMap(({ channels }) => [...channels])),
    ping: () => {
      for (const client of clients) write(client, `PING :${CHAT_SERVER_NAME}`);
    },
    /** Refuses somebody's token, and no other that they get by a new login. */
    refuseLogin(login: string): void {
      // Marked before the sockets are cut, so that a client that reconnects with its old token
      // runs into the refusal.
      distrustedLogins.add(login);
      for (const { user, socket } of clients) if (user?.login === login) socket.terminate();
    },
    /** Cuts every connection, as a bad network does. */
    drop: () => {
      for (const { socket } of clients) socket.terminate();
    },
    close(): void {
      for (const { socket } of clients) socket.terminate();
      sockets.close();
    },
  };
}

export type ChatServer = ReturnType<typeof createChatServer>;

/** Moves the ranges of an "emotes" or "flags" tag behind text that was put in front. */
const shiftRanges = (tag: string, by: number): string =>
  tag.replace(
    /(?<=^|[:,])(\d+)-(\d+)(?=[:,/]|$)/g,
    (_range, start, end) => `${Number(start) + by}-${Number(end) + by}`,
  );
