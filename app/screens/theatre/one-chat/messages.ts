/*
 * Gathers the overlay's interface texts as descriptors, each pairing an id with its English
 * default.
 */
import { defineMessages } from '#app/components';

/**
 * Each id is `OneChat.` plus the entry's own key, which keeps the ids unique within this object.
 * An added entry should follow the same pattern.
 */
export const messages = defineMessages({
  chat: { id: 'OneChat.chat', defaultMessage: 'Chat' },
  expand: { id: 'OneChat.expand', defaultMessage: 'Expand chat' },
  collapse: { id: 'OneChat.collapse', defaultMessage: 'Collapse chat' },
  column: { id: 'OneChat.column', defaultMessage: 'Show chat beside the video' },
  send: { id: 'OneChat.send', defaultMessage: 'Send a message' },
  emotes: { id: 'OneChat.emotes', defaultMessage: 'Emotes' },
  zibs: { id: 'OneChat.zibs', defaultMessage: 'Cheer with Zibs' },
  points: { id: 'OneChat.points', defaultMessage: 'Channel points' },
  follow: { id: 'OneChat.follow', defaultMessage: 'Follow' },
  subscribe: { id: 'OneChat.subscribe', defaultMessage: 'Subscribe' },
  upgrade: { id: 'OneChat.upgrade', defaultMessage: 'Upgrade your subscription' },
  gift: { id: 'OneChat.gift', defaultMessage: 'Gift a subscription' },
});
