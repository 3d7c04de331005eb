import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export { toMessage } from './resolvers';

export const chatRoom: Domain = {
  title: 'Chat room',
  resolvers,
  flags: { 'pemmaro-gif-rendering': true },
  thingsToTry: [
    {
      title: 'Chat over the video',
      hint: 'Turn the phone and double-tap the video. Tap the box to expand it; drag it to the other side.',
      channel: 'orla',
    },
    {
      title: 'Review a held message',
      hint: 'The chat settings choose which kinds show.',
      channel: 'marlow',
      steps: [['play', { event: 'message-held', channel: 'marlow' }]],
    },
    {
      title: 'Buttons in the chat column',
      hint: 'Turn the phone. "treatment_video_overlay" puts them over the video.',
      channel: 'orla',
      flags: { pemmaro_colchat_sub_button: 'treatment_chat_header' },
    },
  ],
};
