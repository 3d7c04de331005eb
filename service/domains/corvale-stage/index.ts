import type { Domain } from '../../part';

/** The stage is chosen on entry, from the hint that a feed card would pass. */
const portrait = (login: string) => `/?channel=${login}&hasPortraitRendition=true`;

/** The stage on which a portrait stream fills the phone. It needs a viewer who is signed in. */
export const corvaleStage: Domain = {
  title: 'The vertical stage',
  flags: { 'pemmaro-corvale': true },
  thingsToTry: [
    {
      title: 'A portrait stream, with chat over it',
      path: portrait('juniper'),
      hint: 'Tap the chat to change its height; tamsin has a classic view too.',
    },
    {
      title: 'A gate, then the disclosure tags in turn',
      path: portrait('lea_lit'),
      hint: 'roza is the portrait stream for subscribers.',
      forget: ['values/contentClassificationAcknowledged'],
    },
    {
      title: 'Split view',
      channel: 'orla',
      hint: 'Chat below a landscape stream. Its flag is off again in the next thing to try.',
      flags: { 'pemmaro-corvale-split-view': true },
    },
    {
      title: 'Events in a strip over the video',
      path: portrait('juniper'),
      hint: 'Each is announced in turn, then shrinks to a ring. Tap a ring to open its sheet.',
      before: [
        ['play', { event: 'pin', channel: 'juniper' }],
        ['perform', { scene: 'prediction', channel: 'juniper', seconds: 300 }],
        ['perform', { scene: 'poll', channel: 'juniper', seconds: 120 }],
      ],
    },
  ],
};
