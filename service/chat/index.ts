/*
 * Wires the chat into the service: it takes over socket upgrades at "/", pings the clients, and
 * offers controls that make things happen in the rooms. Lines of the crowd and of "chat-say" pass
 * the domains' screening before they reach the server's say, whereas injected lines, floods and
 * mode changes go to say directly. Server and crowd need each other: the server reports what is
 * said to the crowd, and the crowd speaks through the server. Timers started here have to be
 * cleared in close.
 */
import { randomUUID } from 'node:crypto';
import { parseLine, textTag } from '#app/chat/wire';
import type { ChatDraft, CreateServicePart } from '../part';
import { requireUser, type World, type WorldUser } from '../world';
import { clearChat, setModes } from './commands';
import { createCrowd } from './crowd';
import { EFFECTS, effectTags, messageLine } from './lines';
import { createChatServer } from './server';

const PING_EVERY_MS = 60_000;
/** A flood is sent in this many batches a second. */
const FLOOD_STEPS = 20;

/**
 * Turns a raw line back into the draft that domains judge. Anything but a PRIVMSG, or one whose
 * author or channel isn't in the world, gives null.
 */
function draftOf(world: World, channelLogin: string, raw: string): ChatDraft | null {
  const line = parseLine(raw);
  if (line?.command !== 'PRIVMSG') return null;
  const user = world.users.get(textTag(line.tags, 'user-id'));
  const channel = world.userByLogin(channelLogin);
  return user && channel
    ? { id: textTag(line.tags, 'id'), user, channel, text: line.params.at(-1) ?? '' }
    : null;
}

/** The chat socket at "/". Vite's hot reloading connects there too, and is told apart by its protocol. */
export const createChatPart: CreateServicePart = (service) => {
  const { world } = service;
  // The callback names crowd before it exists, which works because it first runs when a line is
  // said, after both are set up.
  const server = createChatServer(service, (channel, line) => crowd.hear(channel, line));
  const crowd = createCrowd({
    world,
    newId: randomUUID,
    say: sayScreened,
    occupied: server.occupied,
    isSignedIn: (channelLogin, login) => server.readersOf(channelLogin, login) > 0,
  });
  /** Says a line of the crowd or of a control. These skip the room's rules, but a domain may withhold them. */
  function sayScreened(channelLogin: string, raw: string): void {
    const draft = draftOf(world, channelLogin, raw);
    // Only "withheld" stops the line; a refusal has no effect here, and lines without a draft
    // aren't screened at all.
    const isWithheld =
      draft && service.domains.some((domain) => domain.screenChatMessage?.(draft, service) === 'withheld');
    if (!isWithheld) server.say(channelLogin, [raw]);
  }
  if (world.isLively) crowd.start();
  const pings = setInterval(server.ping, PING_EVERY_MS);
  const floods = new Set<NodeJS.Timeout>();

  const userOf = (login: unknown) => requireUser(world, login);

  return {
    upgrade(request, socket, head, { pathname }) {
      const protocol = request.headers['sec-websocket-protocol'] ?? '';
      // Returning false leaves the socket untouched for whoever else handles it.
      if (pathname !== '/' || protocol.startsWith('vite-')) return false;
      server.accept(request, socket, head);
      return true;
    },
    offers: { sayInChat: (login, line) => server.say(login, [line]) },
    title: 'Chat',
    controls: {
      'chat-say': {
        about: 'Somebody says something in a channel; with "isFirst", for the first time.',
        example: { channel: 'orla', login: 'mira', text: 'hello Grinny' },
        run: ({ channel, login, text, isFirst }) =>
          sayScreened(
            String(channel),
            messageLine(world, userOf(login), userOf(channel), String(text), {
              id: randomUUID(),
              'first-msg': isFirst ? 1 : undefined,
            }),
          ),
      },
      'chat-inject': {
        about: 'Sends raw protocol lines to a room.',
        example: { channel: 'orla', lines: [':chat.local NOTICE #orla :Hello from outside'] },
        // A single string works as well as an array, since both are flattened into a list.
        run: ({ channel, lines }) => server.say(String(channel), [lines].flat().map(String)),
      },
      'chat-flood': {
        about:
          'Sends "rate" lines a second to a room. With "effectEvery" 10, every tenth line has an effect.',
        example: { channel: 'orla', rate: 100, seconds: 10 },
        run({ channel, rate = 100, seconds = 10, effectEvery }) {
          const room = userOf(channel);
          const crowd = world.chatters();
          // Rate 100 gives 5 lines for each of the 20 steps a second. Without the minimum of 1, a
          // rate below 10 would round to 0 and the flood would never count down to its end.
          const perStep = Math.max(1, Math.round(Number(rate) / FLOOD_STEPS));
          let left = Number(rate) * Number(seconds);
          const timer = setInterval(() => {
            const count = Math.min(perStep, left);
            const lines = Array.from({ length: count }, () => {
              // Counts down while picking the speaker, so the text and the effect below use the
              // lowered number.
              const speaker = crowd[left-- % crowd.length] as WorldUser;
              // Only a whole index finds an effect: with "effectEvery" 10, left 20 gives 2 and so
              // the third effect, while 19 gives 1.9 and none. Without "effectEvery" the index is
              // NaN, which also finds none.
              const effect = EFFECTS[(left / Number(effectEvery)) % EFFECTS.length];
              return messageLine(world, speaker, room, `line ${left} of the flood Grinny`, {
                id: randomUUID(),
                ...(effect && effectTags(room, effect)),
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
      },
      'chat-mode': {
        about:
          'Runs a room command as a moderator would type it: slow, followers, subscribers, emoteonly, uniquechat, each also with "off", or clear.',
        example: { channel: 'orla', command: 'slow', argument: '30' },
        run({ channel, command, argument }) {
          const room = userOf(channel);
          const lines =
            command === 'clear'
              ? [clearChat(world, room)]
              : setModes(world, room, String(command), String(argument ?? ''));
          if (!lines) throw new Error(`No room command "${command}"`);
          server.say(room.login, lines);
        },
      },
      'chat-readers': {
        about: 'Counts the sockets that have joined a room; with "login", only those of that person.',
        example: { channel: 'orla' },
        // An absent login has to stay undefined, or it would be looked up as the name "undefined".
        run: ({ channel, login }) =>
          server.readersOf(String(channel), login === undefined ? undefined : String(login)),
      },
      'chat-refuse-login': {
        about:
          'Chat refuses the login of somebody, although the rest of the service accepts it, until they log in again.',
        example: { login: 'me' },
        run: ({ login }) => server.refuseLogin(userOf(login).login),
      },
      'chat-drop': {
        about: 'Cuts every chat connection, as a bad network does.',
        run: () => server.drop(),
      },
    },
    close() {
      crowd.stop();
      clearInterval(pings);
      // Floods may still be running at this point, and would go on saying lines after the server
      // has closed.
      for (const timer of floods) clearInterval(timer);
      server.close();
    },
  };
};
