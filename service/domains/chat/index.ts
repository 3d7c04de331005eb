/*
 * Joins the chat resolvers with demo scenarios for busy, refused and slowed-down chat. Steps pair
 * a control's name with its arguments. The badge and settings helpers are passed on for other
 * domains to use.
 */
import type { Domain } from '../../part';
import { resolvers } from './resolvers';

export { badgesOf, chatSettingsOf } from './resolvers';

/**
 * Titles and steps must agree: the flood asks for a rate of 100 over 10 seconds, about 1000 lines.
 */
export const chat: Domain = {
  title: 'Chat',
  resolvers,
  thingsToTry: [
    {
      title: 'Chat in a busy channel',
      hint: 'Type : for emotes, @ for names, / for commands.',
      channel: 'orla',
    },
    {
      title: 'A flood of 100 lines a second',
      hint: 'Scroll up to pause it.',
      channel: 'orla',
      steps: [['chat-flood', { channel: 'orla', rate: 100, seconds: 10 }]],
    },
    {
      title: 'A token that the service refuses',
      hint: 'Send a message: the composer and Follow then offer the login.',
      channel: 'orla',
      steps: [
        ['next-answer', { operation: 'SendChatMessage', status: 401, times: 2, error: 'unauthorized' }],
      ],
    },
    {
      title: 'Slow mode',
      hint: 'Send two messages in a row.',
      channel: 'pax',
      steps: [['chat-mode', { channel: 'pax', command: 'slow', argument: '30' }]],
    },
  ],
};
