import { mayModerate } from '../../chat/rules';
import type { Domain, Resolver } from '../../part';
import { requireUser } from '../../world';
import { decideMessage, heldMessagesOf, holdMessage } from './actions';
import { findHeldTerm, HELD_TERMS } from './filter';

export { type HeldMessage, heldMessagesOf } from './actions';

const decide =
  (status: 'ALLOWED' | 'DENIED'): Resolver =>
  (_source, { input }, { service, world, viewer }) => {
    const held = heldMessagesOf(world).get(input.id);
    const isTaken =
      held &&
      viewer &&
      mayModerate(world, viewer, held.channel) &&
      // A moderator whose response was lost asks again.
      (held.status === status || decideMessage(service, held, status, viewer));
    return { message: isTaken ? { id: held.id, isResolved: true, status } : null };
  };

export const heldMessages: Domain = {
  title: 'Held messages',
  screenChatMessage(draft, service) {
    const finding = findHeldTerm(draft.text);
    if (!finding || mayModerate(service.world, draft.user, draft.channel)) return undefined;
    holdMessage(service, { ...draft, ...finding });
    return 'withheld';
  },
  beforePlay: {
    'message-held'({ chatter: user, channel, now }, service) {
      const message = { id: `example-held-message-${now}`, user, channel, text: 'darn laps' };
      holdMessage(service, { ...message, kind: 'vodeder', category: 'swearing', flagged: 'darn' });
    },
  },
  resolvers: {
    Mutation: { allowRejectedChatMessage: decide('ALLOWED'), denyRejectedChatMessage: decide('DENIED') },
  },
  controls: {
    'held-decide': {
      about: `The broadcaster allows or denies the oldest held message. These are held: ${HELD_TERMS.join(', ')}.`,
      example: { channel: 'orla', allow: true },
      run({ channel, allow = true }, service) {
        const owner = requireUser(service.world, channel);
        const held = [...heldMessagesOf(service.world).values()].find(
          (message) => message.channel === owner && message.status === 'PENDING',
        );
        return {
          decided: held !== undefined && decideMessage(service, held, allow ? 'ALLOWED' : 'DENIED', owner),
        };
      },
    },
  },
  thingsToTry: [
    {
      title: 'Review held messages',
      hint: 'Swipe a held message to decide, or tap it to open the queue.',
      channel: 'marlow',
      steps: ['that darn bridge again', 'what a scoundrel', 'he lives on Maple Street'].map((text) => [
        'chat-say',
        { channel: 'marlow', login: 'mira', text },
      ]),
    },
    { title: 'Have a message held', hint: 'Write "darn".', channel: 'orla' },
  ],
};
