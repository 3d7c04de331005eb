/*
 * Merges three sources into one log of a user's messages in a channel: what was posted, what was
 * held back and, on request, the moderators' actions. Each source is first mapped to nodes with a
 * `__typename` and a `sentAt`; `loggedMessagesOf` then joins them and orders them by that time.
 */
import type { SaidMessage, World, WorldUser } from '../../world';
import { toMessage } from '../chat-room';
import { type HeldMessage, heldMessagesOf } from '../held-messages';
import { actionsAgainst } from '../moderation';
import { targetedActionsOf } from './actions';

/**
 * Tests a fragment from its start and needs a word boundary: "darn apples" and "Heck!" match,
 * "darned" and "that darn boss" do not.
 */
const CENSORED_WORD = /^(darn|heck)\b/i;

function toLoggedMessage(said: SaidMessage, channel: WorldUser, world: World) {
  const { content, ...message } = toMessage(said, channel, world);
  const fragments = content.fragments.map((fragment) =>
    CENSORED_WORD.test(fragment.text)
      ? { ...fragment, content: { __typename: 'VodeDer', isCensored: true } }
      : fragment,
  );
  return { ...message, content: { ...content, fragments } };
}

function chatMessagesOf(world: World, user: WorldUser, channel: WorldUser) {
  // A deletion is matched to its message through the id in `args[1]`. A message without a matching
  // deletion has no `lastUpdatedBy`.
  const deletions = actionsAgainst(world, user, channel).filter(({ action }) => action === 'delete');
  const { archive, messages } = world.roomOf(channel.id);
  return [...archive, ...messages]
    .filter(({ userId }) => userId === user.id)
    .map((said) => ({
      __typename: 'ViewerCardModLogsChatMessage',
      ...toLoggedMessage(said, channel, world),
      isDeleted: said.deletedAt !== undefined,
      lastUpdatedBy: deletions.find(({ args }) => args[1] === said.id)?.by,
    }));
}

const MAIN_REASONS = { vodeder: 'VODEDER', baseline: 'BASELINE', blockedterm: 'CHANNEL_BLOCKED_TERMS' };

/** GraphQL names most categories differently from the push. */
const CATEGORIES: Record<string, string> = { namecalling: 'BULLYING', sexwords: 'SEX_BASED_TERMS' };

function toCaughtMessage(held: HeldMessage) {
  const { kind, category, text, flagged } = held;
  // `flagged` must occur in `text` with the same case; its first occurrence is the one marked.
  // "Maple Street" in "my stall is on Maple Street" starts at 15, which gives "my stall is on ",
  // "Maple Street" and an empty last fragment.
  const start = text.indexOf(flagged);
  return {
    __typename: 'ViewerCardModLogsCaughtMessage',
    ...held,
    sender: held.user,
    caughtMessageReason: {
      mainReason: MAIN_REASONS[kind],
      vodederFailure: category && { category: CATEGORIES[category] ?? category.toUpperCase(), level: 2 },
      blockedTermFailure:
        kind === 'blockedterm'
          ? { includesPrivateTerm: held.isPrivate, termsFound: [{ id: flagged }] }
          : null,
    },
    content: {
      text,
      fragments: [
        { text: text.slice(0, start) },
        { text: flagged, content: { __typename: 'VodeDer', isCensored: false } },
        { text: text.slice(start + flagged.length) },
      ],
    },
  };
}

/** An allowed message is left out: it was posted under the same id. */
const caughtMessagesOf = (world: World, user: WorldUser, channel: WorldUser) =>
  [...heldMessagesOf(world).values()]
    .filter((held) => held.user === user && held.channel === channel && held.status !== 'ALLOWED')
    .map(toCaughtMessage);

/**
 * Turns the newest-first list back to oldest first, since `loggedMessagesOf` reverses everything
 * once more after sorting.
 */
const actionMessagesOf = (world: World, user: WorldUser, channel: WorldUser) =>
  targetedActionsOf(world, user, channel)
    .reverse()
    .map(({ id, timestamp, localizedLabel }) => ({
      __typename: 'ViewerCardModLogsModActionsMessage',
      id,
      sentAt: timestamp,
      timestamp,
      content: localizedLabel,
    }));

/** A user's messages in a channel, the newest first, and how many they wrote. */
export function loggedMessagesOf(world: World, user: WorldUser, channel: WorldUser, withActions: boolean) {
  const written = [...chatMessagesOf(world, user, channel), ...caughtMessagesOf(world, user, channel)];
  // The sort is stable and the reversal follows it, so at equal times the later item in this list
  // comes out first: an action stands above a message of the same moment.
  const nodes = [...written, ...(withActions ? actionMessagesOf(world, user, channel) : [])]
    .sort((a, b) => Date.parse(a.sentAt) - Date.parse(b.sentAt))
    .reverse();
  // Actions are not counted, so `nodes` can be longer than `count`.
  return { nodes, count: written.length };
}
