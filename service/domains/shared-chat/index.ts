/*
 * Connects shared chats to the service: a query reads the session of a channel, controls start,
 * extend and end sessions, and a timer makes their channels talk. All of these work on the one set
 * of sessions that each world holds in stateOf. The controls go through the session functions,
 * which also publish each change. The beforePlay hooks edit the set directly and publish nothing
 * themselves.
 */
import type { Domain } from '../../part';
import { requireUser, type World, type WorldUser } from '../../world';
import {
  endSession,
  greet,
  joinSession,
  participantId,
  requireSession,
  sessionOf,
  startSession,
  stateOf,
} from './sessions';

export {
  endSession,
  joinSession,
  leaveSession,
  requireSession,
  sayInSharedChat,
  sessionOf,
  startSession,
} from './sessions';

const GREETING_INTERVAL_MS = 3000;

/** Stores the session that an example message describes, unless one of its channels is in another. */
function keepExampleSession(world: World, channels: WorldUser[]): void {
  // The fixed id lets the start and change examples recognise the same session; sessions from the
  // controls get numbered ids instead.
  const id = 'example-shared-chat';
  const known = channels.flatMap((channel) => sessionOf(world, channel) ?? []);
  if (known.some((session) => session.id !== id)) return;
  // Replacing the whole list lets a change example widen two channels to three, and a later start
  // example bring them back to two.
  if (known[0]) known[0].channels = channels;
  else stateOf(world).sessions.add({ id, channels, createdAt: new Date(world.now()).toISOString() });
}

export const sharedChat: Domain = {
  title: 'Shared chat',
  beforePlay: {
    'shared-chat-start': ({ channel, other }, { world }) => keepExampleSession(world, [channel, other]),
    'shared-chat-change': ({ channel, other, third }, { world }) =>
      keepExampleSession(world, [channel, other, third]),
    'shared-chat-end'({ channel }, { world }) {
      // This removes whichever session the channel is in, even one that a control started.
      const session = sessionOf(world, channel);
      if (session) stateOf(world).sessions.delete(session);
    },
  },
  resolvers: {
    Query: {
      sharedChatSession(_source, { channelID }, { world }) {
        const channel = world.users.get(channelID);
        const session = channel && sessionOf(world, channel);
        if (!session) return null;
        // The participant ids come from the same helper as those in the published messages, so a
        // client can match the two.
        const participants = session.channels.map((member) => ({
          id: participantId(session, member),
          channel: member,
          status: 'ACTIVE',
        }));
        return { ...session, host: session.channels[0], status: 'ACTIVE', participants };
      },
    },
  },
  controls: {
    'shared-chat-start': {
      about: 'Two channels begin to share their chat.',
      example: { channel: 'orla', guest: 'juniper' },
      run({ channel = 'orla', guest = 'juniper' }, service) {
        startSession(service, requireUser(service.world, channel), requireUser(service.world, guest));
      },
    },
    'shared-chat-join': {
      about: 'One more channel joins the shared chat of a channel.',
      example: { channel: 'orla', guest: 'tamsin' },
      run({ channel = 'orla', guest }, service) {
        // This throws if the channel shares no chat, so a join never starts a session.
        const session = requireSession(service.world, requireUser(service.world, channel));
        joinSession(service, session, requireUser(service.world, guest));
      },
    },
    'shared-chat-end': {
      about: 'Ends the shared chat of a channel, if it has one.',
      example: { channel: 'orla' },
      run({ channel = 'orla' }, service) {
        const session = sessionOf(service.world, requireUser(service.world, channel));
        if (session) endSession(service, session);
      },
    },
  },
  thingsToTry: [
    {
      title: 'Share a chat',
      hint: 'Rotate the phone: the chat column says so too.',
      channel: 'orla',
      // Ended only now: a lively world may have shared these chats while the app started.
      steps: [
        ['shared-chat-end', { channel: 'orla' }],
        ['shared-chat-end', { channel: 'juniper' }],
        ['shared-chat-end', { channel: 'tamsin' }],
        ['shared-chat-start', { channel: 'orla', guest: 'juniper' }],
        ['shared-chat-join', { channel: 'orla', guest: 'tamsin' }],
      ],
    },
  ],
  createPart(service) {
    let turn = 0;
    const timer = setInterval(() => {
      // The count is shared by all sessions and goes on while there are none, so a new session may
      // open with a greeting from any of its channels.
      turn++;
      for (const session of stateOf(service.world).sessions) greet(service, session, turn);
    }, GREETING_INTERVAL_MS);
    // An interval that is not cleared would go on greeting and keep the Node process alive.
    return { close: () => clearInterval(timer) };
  },
};
