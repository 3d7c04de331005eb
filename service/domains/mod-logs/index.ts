/*
 * Assembles the mod logs: the seeded past, the resolvers that read it, and a control for the
 * sharing of comments. Both things to try set the switch in `before`, since it stays as the last
 * run left it.
 */
import type { Domain } from '../../part';
import { requireChannel } from '../../world';
import { notSharingOf } from './comments';
import { seed } from './fixtures';
import { resolvers } from './resolvers';

export { notSharingOf } from './comments';

export const modLogs: Domain = {
  title: 'Mod logs',
  seed,
  resolvers,
  controls: {
    'comment-sharing': {
      about: "Switches the sharing of a channel's moderator comments on or off.",
      example: { channel: 'marlow', on: false },
      run({ channel, on }, { world }) {
        // The set holds the channels that do not share, so switching on means deleting. Just a
        // literal false switches off; a missing `on` switches sharing on.
        notSharingOf(world)[on === false ? 'add' : 'delete'](requireChannel(world, channel));
      },
    },
  },
  thingsToTry: [
    {
      title: 'Read a chatter’s mod logs',
      hint: 'Tap Mira’s name, then Messages, Mod Actions or Mod Comments.',
      channel: 'marlow',
      before: [['comment-sharing', { channel: 'marlow', on: true }]],
      steps: [['chat-say', { channel: 'marlow', login: 'mira', text: 'I have changed, honestly' }]],
    },
    {
      title: 'Mod comments with sharing off',
      hint: 'Tap Mira’s name, then Mod Comments.',
      channel: 'marlow',
      before: [['comment-sharing', { channel: 'marlow', on: false }]],
      steps: [['chat-say', { channel: 'marlow', login: 'mira', text: 'what do they write in there?' }]],
    },
  ],
};
