/*
 * Offers a control that lets a user say a chat line with a chosen effect, and a page that sends a
 * bundled video file. The control resolves the channel and the speaker, builds the tags for the
 * effect and hands the finished line to `sayInChat`.
 */
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { EFFECTS, effectTags, messageLine } from '../../chat/lines';
import { sendVideo } from '../../media/clip-file';
import type { Domain } from '../../part';
import { requireChannel, requireUser } from '../../world';

export const messageEffects: Domain = {
  title: 'Message effects',
  flags: { 'pemmaro-animation-engine': 'ui-thread' },
  controls: {
    'chat-effect': {
      about: `Somebody says something with an effect: ${EFFECTS.join(', ')}.`,
      example: { channel: 'orla', effect: 'simmer', login: 'mira', text: 'what a night' },
      // The defaults for `login` and `text` matter to the steps below, which pass just a channel
      // and an effect.
      run({ channel: room, effect, login = 'mira', text = 'what a night' }, { world, sayInChat }) {
        const channel = requireChannel(world, room);
        // Each line gets an id of its own, so the same effect can be said repeatedly.
        const tags = { id: randomUUID(), ...effectTags(channel, String(effect)) };
        sayInChat(channel.login, messageLine(world, requireUser(world, login), channel, String(text), tags));
      },
    },
  },
  pages: {
    '/power-ups/cosmic-abyss-tall.mp4': ({ request, response }) =>
      sendVideo(request, response, readFileSync(new URL('./cosmic-abyss.mp4', import.meta.url))),
  },
  thingsToTry: [
    {
      title: 'The three effects',
      hint: 'A long press on one offers "Pause animation".',
      channel: 'marlow',
      steps: EFFECTS.map((effect) => ['chat-effect', { channel: 'marlow', effect }]),
    },
  ],
};
