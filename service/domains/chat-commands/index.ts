/*
 * Describes the chat commands domain: its resolvers, a few scenarios to try and a help page. The
 * scenarios are plain data, each naming a channel and some also the user to act as. The page
 * handler writes its own response through `sendPage`.
 */
import { sendPage } from '../../http';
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
  pages: {
    '/help/s/article/chat-commands': ({ response }) =>
      sendPage(
        response,
        'Chat commands',
        '<p>Type "/" in chat to see the commands that you can use there.</p>',
      ),
  },
};
