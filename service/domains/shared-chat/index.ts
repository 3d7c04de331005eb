import type { Domain } from '../../part';
import { requireUser } from '../../world';
import {
  endSession,
  joinSession,
  participantId,
  relayLine,
  requireSession,
  sessionOf,
  startSession,
  stateOf,
} from './sessions';

const RELAY_INTERVAL_MS = 3000;

export const sharedChat: Domain = {
  title: 'Shared chat',
  beforePlay: {
    'shared-chat-start'({ channel, other, now }, { world }) {
      if (sessionOf(world, channel) || sessionOf(world, other)) return;
      const createdAt = new Date(now).toISOString();
      stateOf(world).sessions.add({ id: 'example-shared-chat', channels: [channel, other], createdAt });
    },
    'shared-chat-end'({ channel }, { world }) {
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
      run: ({ channel = 'orla', guest = 'juniper' }, service) =>
        startSession(service, requireUser(service.world, channel), requireUser(service.world, guest)),
    },
    'shared-chat-join': {
      about: 'One more channel joins the shared chat of a channel.',
      example: { channel: 'orla', guest: 'tamsin' },
      run({ channel = 'orla', guest }, service) {
        const session = requireSession(service.world, requireUser(service.world, channel));
        joinSession(service, session, requireUser(service.world, guest));
      },
    },
    'shared-chat-end': {
      about: 'Ends the shared chat of a channel.',
      example: { channel: 'orla' },
      run: ({ channel = 'orla' }, service) =>
        endSession(service, requireSession(service.world, requireUser(service.world, channel))),
    },
  },
  thingsToTry: [
    {
      title: 'Share a chat',
      hint: 'Turn the phone: the column says so too.',
      channel: 'orla',
      steps: [
        ['shared-chat-start', { channel: 'orla', guest: 'juniper' }],
        ['shared-chat-join', { channel: 'orla', guest: 'tamsin' }],
      ],
    },
  ],
  createPart(service) {
    let turn = 0;
    const timer = setInterval(() => {
      turn++;
      for (const session of stateOf(service.world).sessions) relayLine(service, session, turn);
    }, RELAY_INTERVAL_MS);
    return { close: () => clearInterval(timer) };
  },
};
