/*
 * Answers queries for chat messages and keeps the viewer's chat display settings. Stored messages
 * pass through toMessage, which cuts the text into fragments, and withParents, which adds what
 * they answer; the single-message query and the channel history share that path. The three
 * mutations share one resolver that merges its input into the viewer, where chatUISettings reads
 * it back over the defaults.
 */
import { emoteDisplayToken } from '#app/chat/smileys';
import { actionText } from '#app/chat/wire';
import type { Resolver, Resolvers } from '../../part';
import type { SaidMessage, World, WorldUser } from '../../world';
import { badgesOf } from '../chat';
import { readCheermote } from '../cheering';

const HISTORY_LENGTH = 100;

/** A message as the history query returns it. */
export function toMessage(said: SaidMessage, channel: WorldUser, world: World) {
  const sender = world.users.get(said.userId);
  const action = actionText(said.text);
  const text = action ?? said.text;
  const emotes = new Map(world.emotes.map((emote) => [emoteDisplayToken(emote.token), emote]));
  const cheermoteOf = (word: string) => {
    // Only a message sent with Zibs turns words into cheermotes, so "Cheer100" in an ordinary
    // message stays text.
    const cheermote = said.zibs ? readCheermote(word, channel) : null;
    return cheermote && { __typename: 'CheermoteToken', ...cheermote };
  };
  // The capture group makes split keep the whitespace, so the fragments joined give the text
  // again: "hi Cheer100" becomes "hi", a space and "Cheer100". An emote wins over a cheermote.
  return {
    ...said,
    isAction: action !== null,
    content: {
      text,
      fragments: text
        .split(/(\s+)/)
        .map((piece) => ({ text: piece, content: emotes.get(piece) ?? cheermoteOf(piece) })),
    },
    sender,
    senderBadges: sender && badgesOf(sender, channel, world),
    senderChatColor: sender?.chatColor,
  };
}

/** A message with those that it answers. */
function withParents(said: SaidMessage, channel: WorldUser, world: World) {
  // Looks in the same room only and gives undefined if nothing matches. Parents go through
  // toMessage, not withParents, so a chain of replies is followed one step and no further.
  const find = (id: string | undefined) => {
    const found = world.roomOf(channel.id).messages.find((other) => other.id === id);
    return found && toMessage(found, channel, world);
  };
  return {
    ...toMessage(said, channel, world),
    parentMessage: find(said.parentId),
    threadParentMessage: find(said.parentId && said.threadId),
  };
}

const DISPLAY_SETTINGS = {
  deletedMessageDisplaySetting: null,
  isEmoteAnimationsEnabled: true,
  isGifAnimationsEnabled: true,
  isGifsEnabled: true,
};

const keepSetting: Resolver = (_source, { input }, { viewer }) => {
  // Later spreads win: defaults, then stored values, then the input, so a change to one setting
  // keeps the others.
  if (viewer) viewer.chatUISettings = { ...DISPLAY_SETTINGS, ...(viewer.chatUISettings as object), ...input };
  return input;
};

export const resolvers: Resolvers = {
  Query: {
    message: (_source, { id }, { world }) => {
      for (const channel of world.channels()) {
        const { messages } = world.roomOf(channel.id);
        const root = messages.find((said) => said.id === id);
        if (!root) continue;
        // The root is left out even if it carries its own id as threadId.
        const replies = messages.filter((said) => said.threadId === id && said !== root);
        return {
          ...withParents(root, channel, world),
          replies: {
            totalCount: replies.length,
            nodes: replies.map((said) => withParents(said, channel, world)),
          },
        };
      }
      return null;
    },
  },
  User: {
    recentChatMessages: (channel: WorldUser, _args, { world }) =>
      world
        .roomOf(channel.id)
        .messages.slice(-HISTORY_LENGTH)
        .map((said) => withParents(said, channel, world)),
    chatUISettings: (user: WorldUser, _args, { viewer }) =>
      user === viewer ? { ...DISPLAY_SETTINGS, ...(user.chatUISettings as object) } : null,
  },
  Mutation: {
    setEmoteAnimationsEnabled: keepSetting,
    setGifAnimationsEnabled: keepSetting,
    setGifsEnabled: keepSetting,
  },
};
