import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export const chatCommands: Domain = {
  title: 'Chat commands',
  resolvers,
  thingsToTry: [
    {
      title: 'A viewer’s commands',
      hint: '/color hotpink, /mods, /user ada, /block mira. Whispers show on /service.',
      channel: 'orla',
    },
    {
      title: 'A moderator’s commands',
      hint: '/timeout mira 1h30m spam, /announceblue hi, /shoutout tamsin twice.',
      channel: 'marlow',
    },
    {
      title: 'A broadcaster’s commands',
      hint: '/vip mira, /leadmod ada, /marker, /costream kestrel.',
      as: 'orla',
      channel: 'orla',
    },
  ],
};
