import { mayModerate } from '../../chat/rules';
import type { Domain, GraphQLRequest, Resolver, Stage } from '../../part';
import { PINS } from '../../push/data';
import { examplePin } from '../../push/examples';
import type { Pin } from '../../push/payloads';
import { perWorld, requireUser, type WorldUser } from '../../world';
import { toMessage } from '../chat-room';
import { removeMessage } from '../moderation';
import { findPin, keepPin, pinMessage, pinOf, setPinDuration, unpin } from './actions';

/** The ids of the channels where only the owner may pin. */
const ownerOnlyOf = perWorld(() => new Set<string>());

const mayPin = (channel: WorldUser, { world, viewer }: GraphQLRequest) =>
  viewer === channel ||
  (viewer !== null && mayModerate(world, viewer, channel) && !ownerOnlyOf(world).has(channel.id));

const refused = (code: string) => ({ error: { code } });

/** Wraps a mutation on a standing pin. */
const onPin =
  (
    run: (
      found: { channel: WorldUser; pin: Pin },
      input: { reason?: string; durationSeconds?: number },
      request: GraphQLRequest,
    ) => unknown,
  ): Resolver =>
  (_source, { input }, request) => {
    const found = findPin(request.world, input.id);
    if (!found) return refused('NOT_FOUND');
    return mayPin(found.channel, request) ? run(found, input, request) : refused('FORBIDDEN');
  };

/** The broadcaster pins a note for some minutes. */
function* pinScene(stage: Stage): Generator<number, void> {
  const { world, channel } = stage;
  const seconds = 60 * (3 + Math.floor(world.random() * 5));
  const text = PINS[Math.floor(world.random() * PINS.length)] as string;
  const emote = world.emotes.find(({ token }) => token === 'Heartsie');
  const fragments = [{ text: `${text} ` }, ...(emote ? [{ text: emote.token, content: emote }] : [])];
  const pinnedMessage = {
    id: stage.newId('message'),
    sentAt: new Date(world.now() - 20_000).toISOString(),
    sender: channel,
    content: { text: fragments.map((fragment) => fragment.text).join(''), fragments },
  };
  pinMessage(stage, channel, { pinnedBy: channel, pinnedMessage }, seconds);
  yield seconds;
  // A pin that a moderator has extended or replaced stays.
  if (!pinOf(world, channel)) unpin(stage, channel);
}

export const pins: Domain = {
  title: 'Pinned messages',
  scenes: { pin: { weight: 1, play: pinScene } },
  flags: { 'pemmaro-paid-pinned-chat': true },
  // The examples name their own pin; `pin-longer` and `unpin` also act on whichever pin stands.
  beforePlay: {
    pin: (cast, { world }) => keepPin(world, cast.channel, examplePin(cast)),
    'pin-longer'({ channel }, service) {
      const pin = pinOf(service.world, channel);
      if (pin) setPinDuration(service, channel, pin, 60 * 60);
    },
    unpin: ({ channel }, service) => unpin(service, channel),
  },
  resolvers: {
    Channel: {
      pinnedChatSettings: ({ id }, _args, { world }) => ({ isModAccessEnabled: !ownerOnlyOf(world).has(id) }),
      pinnedChatMessages({ owner }, _args, { world }) {
        const node = pinOf(world, owner);
        return { edges: node ? [{ node }] : [] };
      },
    },
    Mutation: {
      pinChatMessage(_source, { input }, request) {
        const { world, service, viewer } = request;
        const channel = world.users.get(input.channelID);
        if (!viewer || !channel || !mayPin(channel, request)) return refused('FORBIDDEN');
        const said = world.roomOf(channel.id).messages.find(({ id }) => id === input.messageID);
        const sender = said && world.users.get(said.userId);
        if (!said || !sender || said.deletedAt) return refused('MESSAGE_NOT_FOUND');
        const parts = { pinnedBy: viewer, pinnedMessage: { ...toMessage(said, channel, world), sender } };
        return { pinnedChatMessage: pinMessage(service, channel, parts, input.durationSeconds) };
      },
      unpinChatMessage: onPin(({ channel, pin }, { reason }, { service, viewer }) => {
        unpin(service, channel);
        if (reason === 'DELETE') removeMessage(service, channel, pin.pinnedMessage.id, viewer);
        return { unpinnedChatMessage: pin };
      }),
      updatePinnedChatMessage: onPin(({ channel, pin }, { durationSeconds }, { service }) => {
        setPinDuration(service, channel, pin, durationSeconds);
        return { updatedChatMessage: pin };
      }),
    },
  },
  controls: {
    'pin-access': {
      about: 'Sets whether moderators may pin messages.',
      example: { channel: 'marlow', isEnabled: false },
      run({ channel, isEnabled }, { world }) {
        const { id } = requireUser(world, channel);
        if (isEnabled) ownerOnlyOf(world).delete(id);
        else ownerOnlyOf(world).add(id);
      },
    },
  },
  thingsToTry: [
    {
      title: 'Highlights above chat',
      hint: 'Swipe between the cards, tap one to expand it, and rotate the phone.',
      channel: 'orla',
      steps: [
        ['perform', { scene: 'pin', channel: 'orla' }],
        ['perform', { scene: 'poll', channel: 'orla' }],
      ],
    },
    {
      title: 'A pin that is taken down unheard',
      hint: 'The push connection is lost meanwhile. The pin leaves within half a minute, when the app has asked again.',
      channel: 'orla',
      before: [['play', { event: 'pin', channel: 'orla' }]],
      steps: [['push-drop'], ['play', { event: 'unpin', channel: 'orla' }]],
    },
    { title: 'A paid pin', channel: 'orla', steps: [['play', { event: 'pin-paid', channel: 'orla' }]] },
    {
      title: 'Pin, delete, time out or ban',
      hint: 'Press and hold a message.',
      channel: 'marlow',
      steps: [['chat-say', { channel: 'marlow', login: 'mira', text: 'the key is under the mat' }]],
    },
  ],
};
