/*
 * Registers the card's resolvers and two things to try. In the second, Mira chats before the
 * rename, so a message under her old name is there to tap.
 */
import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const viewerCard: Domain = {
  title: 'Viewer card',
  resolvers,
  thingsToTry: [
    { title: 'A chatter’s card', hint: 'Tap a name in chat.', channel: 'orla' },
    {
      title: 'A card after a change of name',
      hint: 'Tap Mira’s name: she is Pippin now, and can be blocked and reported.',
      channel: 'orla',
      steps: [
        ['chat-say', { channel: 'orla', login: 'mira', text: 'Nobody will ever find me' }],
        ['rename', { login: 'mira', to: 'Pippin' }],
      ],
    },
  ],
};
