/*
 * Joins the controls and resolvers into the moderation domain and adds the two places where
 * warnings touch the rest of the service: screening chat messages and preparing a played event. It
 * also re-exports the functions that other domains build on, so they needn't reach into the single
 * modules.
 */
import { refusal } from '../../chat/rules';
import type { Domain } from '../../part';
import { controls } from './controls';
import { resolvers } from './resolvers';
import { addWarning, warningOf } from './warnings';

export { banUser, removeMessage, unbanUser, warnUser } from './actions';
export { actionsAgainst, actionsIn, type RecordedAction, recordAction } from './history';
export { areValidSettings, changeSettings } from './settings';

export const moderation: Domain = {
  title: 'Moderation',
  resolvers,
  controls,
  // Without a warning the result is falsy and the message passes. With one, each message is
  // refused until `acknowledgeChatWarning` removes it.
  screenChatMessage: ({ user, channel }, { world }) =>
    warningOf(world, user, channel.id) && refusal('msg_warned', 'Acknowledge your warning to chat again.'),
  beforePlay: {
    // Stores a warning before the event is played, so there is one to read and acknowledge. It
    // bypasses `warnUser`, and with it that function's pushes and mod log entry.
    warning: ({ viewer, channel }, { world }) =>
      addWarning(world, viewer, channel.id, { reason: 'Be kind', chatRulesCited: ['Be kind'] }),
  },
  thingsToTry: [
    {
      title: 'Become a moderator',
      hint: 'Write a message: it has the moderator’s badge.',
      // Not orla, where "me" is to be a plain viewer in the other things to try.
      channel: 'hex_and_honey',
      before: [['chat-moderator', { channel: 'hex_and_honey', login: 'me', isModerator: false }]],
      steps: [['chat-moderator', { channel: 'hex_and_honey', login: 'me' }]],
    },
    {
      title: 'Time somebody out',
      hint: 'Tap a name in chat.',
      as: 'ada',
      channel: 'orla',
      steps: [['chat-say', { channel: 'orla', login: 'mira', text: 'buy my apples' }]],
    },
    {
      title: 'Be warned',
      hint: 'Tap the chat field to read the warning.',
      channel: 'orla',
      steps: [['play', { event: 'warning', channel: 'orla' }]],
    },
    {
      title: 'Be timed out',
      channel: 'orla',
      steps: [['chat-ban', { channel: 'orla', login: 'me', seconds: 30 }]],
    },
  ],
};
