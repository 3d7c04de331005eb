import type { Domain } from '../../part';
import { perWorld, requireChannel } from '../../world';
import { addGuest, endGroup, removeGuest } from './groups';

export { groupOf } from './groups';

/** The running Stagemate calls, by channel id. */
const callsOf = perWorld(() => new Map<string, { id: string }>());

export const guests: Domain = {
  title: 'Guests',
  resolvers: { Channel: { stagemateSessionCall: ({ id }, _args, { world }) => callsOf(world).get(id) } },
  beforePlay: {
    'call-started': ({ channel }, { world }) => callsOf(world).set(channel.id, { id: 'example-call' }),
    'call-ended': ({ channel }, { world }) => callsOf(world).delete(channel.id),
  },
  controls: {
    'guest-add': {
      about: 'A channel joins another as its guest. The first guest starts a group.',
      example: { channel: 'tamsin', guest: 'juniper' },
      run: ({ channel = 'tamsin', guest = 'juniper' }, service) =>
        addGuest(service, requireChannel(service.world, channel), requireChannel(service.world, guest)),
    },
    'guest-remove': {
      about: 'A guest leaves the group of a channel, if it is in it.',
      example: { channel: 'tamsin', guest: 'polly_glott' },
      run: ({ channel = 'tamsin', guest = 'polly_glott' }, service) =>
        removeGuest(service, requireChannel(service.world, channel), requireChannel(service.world, guest)),
    },
    'guests-end': {
      about: 'Ends the group of a channel.',
      example: { channel: 'tamsin' },
      run: ({ channel = 'tamsin' }, service) => endGroup(service, requireChannel(service.world, channel)),
    },
  },
  thingsToTry: [
    {
      title: 'A guest joins',
      hint: 'The count after the name and the faces follow. Tap "Live With" to follow the guests.',
      channel: 'tamsin',
      before: [['guest-remove', { channel: 'tamsin', guest: 'juniper' }]],
      steps: [['guest-add', { channel: 'tamsin', guest: 'juniper' }]],
    },
    {
      title: 'A guest shares the chat',
      hint: '"Live With" becomes "Sharing Chat With".',
      channel: 'tamsin',
      steps: [
        ['shared-chat-end', { channel: 'tamsin' }],
        ['shared-chat-end', { channel: 'the_late_gate' }],
        ['shared-chat-start', { channel: 'tamsin', guest: 'the_late_gate' }],
      ],
    },
  ],
};
