import type { Domain } from '../../part';
import { controls } from './controls';
import { resolvers } from './resolvers';

export const moderation: Domain = {
  title: 'Moderation',
  resolvers,
  controls,
  thingsToTry: [
    {
      title: 'Become a moderator',
      hint: 'Write a line: it wears the badge.',
      channel: 'orla',
      steps: [['chat-moderator', { channel: 'orla', login: 'me' }]],
    },
    {
      title: 'Time somebody out',
      hint: 'Tap a name in chat.',
      as: 'ada',
      channel: 'orla',
      steps: [['chat-say', { channel: 'orla', login: 'mira', text: 'buy my apples' }]],
    },
    {
      title: 'Be timed out',
      channel: 'orla',
      steps: [['chat-ban', { channel: 'orla', login: 'me', seconds: 30 }]],
    },
  ],
};
