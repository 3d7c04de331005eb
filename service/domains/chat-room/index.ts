/*
 * Gathers the message resolvers, a default flag and a list of demo scenarios into one Domain
 * value. A scenario names the channel to open and may add steps, each a pair of a control's name
 * and its arguments, or flags of its own. toMessage passes through here so that other domains can
 * give a message the same shape as the history does.
 */
import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export { toMessage } from './resolvers';

/**
 * The hints quote flag names and commands as plain text, so renaming one means changing it in the
 * hint too. The last scenario starts with one value of its flag and its hint names the other value
 * to try.
 */
export const chatRoom: Domain = {
  title: 'Chat room',
  resolvers,
  flags: { 'pemmaro-gif-rendering': true },
  thingsToTry: [
    {
      title: 'Chat over the video',
      hint: 'Rotate the phone and double-tap the video. Tap the box to expand it; drag it to the other side.',
      channel: 'orla',
    },
    {
      title: 'Review a held message',
      hint: 'The chat settings choose which kinds of held message show.',
      channel: 'marlow',
      steps: [['play', { event: 'message-held', channel: 'marlow' }]],
    },
    {
      title: 'Hide swear words',
      hint: 'Turn on "Filter language" under Chat filters in the chat settings. Leave and come back: the history is filtered too.',
      channel: 'orla',
      steps: [['chat-say', { channel: 'orla', login: 'mira', text: 'what the heck was that' }]],
    },
    {
      title: 'Meet a first-time chatter',
      hint: 'Their first message is framed. Their next one looks like any other.',
      channel: 'orla',
      steps: [
        [
          'chat-say',
          { channel: 'orla', login: 'mira', text: 'hello, I found this by accident', isFirst: true },
        ],
      ],
    },
    {
      title: 'Have a login refused by chat',
      hint: '"Log in again" above the chat field connects with a new login.',
      channel: 'orla',
      steps: [['chat-refuse-login', { login: 'me' }]],
    },
    {
      title: 'Buttons in the chat column',
      hint: 'Rotate the phone. Setting the flag pemmaro_colchat_sub_button to "treatment_video_overlay" moves them over the video.',
      channel: 'orla',
      flags: { pemmaro_colchat_sub_button: 'treatment_chat_header' },
    },
  ],
};
