import { randomUUID } from 'node:crypto';
import type { CreateServicePart } from '../part';
import type { WorldUser } from '../world';
import { ban, clearChat, deleteMessage, setModes } from './commands';
import { createCrowd } from './crowd';
import { messageLine } from './lines';
import { createChatServer } from './server';

const PING_EVERY_MS = 60_000;
/** A flood is cut into so many pieces a second. */
const FLOOD_STEPS = 20;

/** The chat socket: "/" for everybody who doesn't speak the page server's protocol. */
export const createChatPart: CreateServicePart = ({ world }) => {
  const server = createChatServer(world, (channel, line) => crowd.hear(channel, line));
  const crowd = createCrowd({
    world,
    newId: randomUUID,
    say: (channel, line) => server.say(channel, [line]),
    occupied: server.occupied,
  });
  if (world.isLively) crowd.start();
  const pings = setInterval(server.ping, PING_EVERY_MS);
  const floods = new Set<NodeJS.Timeout>();

  const userOf = (login: unknown): WorldUser => {
    const user = world.userByLogin(String(login));
    if (!user) throw new Error(`Nobody is called "${login}"`);
    return user;
  };

  return {
    upgrade(request, socket, head, { pathname }) {
      const protocol = request.headers['sec-websocket-protocol'] ?? '';
      if (pathname !== '/' || protocol.startsWith('vite-')) return false;
      server.accept(request, socket, head);
      return true;
    },
    offers: { sayInChat: (login, line) => server.say(login, [line]) },
    control: {
      /** Any lines, as they stand. */
      'chat-inject': ({ channel, lines }) => server.say(String(channel), [lines].flat().map(String)),
      'chat-say': ({ channel, login, text }) =>
        server.say(String(channel), [
          messageLine(world, userOf(login), userOf(channel), String(text), { id: randomUUID() }),
        ]),
      /** So many lines a second, for so many seconds. */
      'chat-flood'({ channel, rate = 100, seconds = 10 }) {
        const room = userOf(channel);
        const crowd = world.chatters();
        const perStep = Math.max(1, Math.round(Number(rate) / FLOOD_STEPS));
        let left = Number(rate) * Number(seconds);
        const timer = setInterval(() => {
          const count = Math.min(perStep, left);
          const lines = Array.from({ length: count }, () => {
            const speaker = crowd[left-- % crowd.length] as WorldUser;
            return messageLine(world, speaker, room, `line ${left} of the flood Grinny`, {
              id: randomUUID(),
            });
          });
          server.say(room.login, lines);
          if (left <= 0) {
            clearInterval(timer);
            floods.delete(timer);
          }
        }, 1000 / FLOOD_STEPS);
        floods.add(timer);
      },
      /** {"command":"slow","argument":"30"}: any room command, as a moderator would type it. */
      'chat-mode'({ channel, command, argument }) {
        const room = userOf(channel);
        const lines =
          command === 'clear'
            ? [clearChat(room)]
            : setModes(world, room, String(command), String(argument ?? ''));
        if (!lines) throw new Error(`No room command "${command}"`);
        server.say(room.login, lines);
      },
      /** With seconds it is a timeout. */
      'chat-ban'({ channel, login, seconds, reason }) {
        const length = seconds === undefined ? undefined : Number(seconds);
        const room = userOf(channel);
        server.say(room.login, [ban(world, userOf(login), room, length, String(reason ?? ''))]);
      },
      /** Without an id it takes the newest message. */
      'chat-delete'({ channel, id }) {
        const room = userOf(channel);
        const messages = server.messagesIn(room.login);
        const message = id ? messages.find((candidate) => candidate.id === id) : messages.at(-1);
        if (!message) throw new Error('No such message');
        server.say(room.login, [deleteMessage(world, room, message.id, message.login, message.text)]);
      },
      'chat-moderator'({ channel, login, isModerator = true }) {
        const { moderators } = world.roomOf(userOf(channel).id);
        if (isModerator) moderators.add(userOf(login).id);
        else moderators.delete(userOf(login).id);
      },
      'chat-readers': ({ channel }) => server.readersOf(String(channel)),
      'chat-drop': () => server.drop(),
    },
    samples: {
      'chat-inject': { channel: 'orla', lines: [':chat.local NOTICE #orla :Hello from outside'] },
      'chat-say': { channel: 'orla', login: 'mira', text: 'hello Grinny' },
      'chat-flood': { channel: 'orla', rate: 100, seconds: 10 },
      'chat-mode': { channel: 'orla', command: 'slow', argument: '30' },
      'chat-ban': { channel: 'orla', login: 'mira', seconds: 600 },
      'chat-delete': { channel: 'orla' },
      'chat-moderator': { channel: 'orla', login: 'me' },
      'chat-readers': { channel: 'orla' },
    },
    close() {
      crowd.stop();
      clearInterval(pings);
      for (const timer of floods) clearInterval(timer);
      server.close();
    },
  };
};
