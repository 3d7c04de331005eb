/*
 * Turns moderation events into text: what a moderator did, and what became of the viewer's own
 * held message. An action name is looked up in a table of sentences, with general wording for
 * names that aren't in it, and the result goes to StatusSentence. Held messages that need a richer
 * line are handed to VodeDerChatLine. The two exported tables are kept apart because one joins the
 * plain status lines and the other the pressable, tracked event lines.
 */
import { type IntlShape, type MessageDescriptor, useIntl } from 'react-intl';
import { defineMessages, formatDuration } from '#app/components';
import { VodeDerChatLine } from '../held';
import type { LineOf, LineRenderers } from '../line-renderers';
import { StatusSentence } from '../shells/status-line';

/** What a moderator did, as the other moderators read it. */
const actions = defineMessages({
  ban: { id: 'ModAction.ban', defaultMessage: '{moderator} banned {target}.' },
  unban: { id: 'ModAction.unban', defaultMessage: '{moderator} unbanned {target}.' },
  timeout: { id: 'ModAction.timeout', defaultMessage: '{moderator} timed out {target} for {duration}.' },
  untimeout: { id: 'ModAction.untimeout', defaultMessage: "{moderator} lifted {target}''s timeout." },
  delete: { id: 'ModAction.delete', defaultMessage: '{moderator} deleted a message from {target}.' },
  warn: { id: 'ModAction.warn', defaultMessage: '{moderator} warned {target}.' },
  acknowledge_warning: {
    id: 'ModAction.acknowledgeWarning',
    defaultMessage: '{target} acknowledged their warning.',
  },
  mod: { id: 'ModAction.mod', defaultMessage: '{moderator} made {target} a moderator.' },
  unmod: { id: 'ModAction.unmod', defaultMessage: '{target} is no longer a moderator.' },
  leadmod: { id: 'ModAction.leadmod', defaultMessage: '{moderator} made {target} a lead moderator.' },
  unleadmod: { id: 'ModAction.unleadmod', defaultMessage: '{target} is no longer a lead moderator.' },
  vip: { id: 'ModAction.vip', defaultMessage: '{moderator} made {target} a VIP.' },
  unvip: { id: 'ModAction.unvip', defaultMessage: '{target} is no longer a VIP.' },
  monitor: { id: 'ModAction.monitor', defaultMessage: '{moderator} started monitoring {target}.' },
  unmonitor: { id: 'ModAction.unmonitor', defaultMessage: '{moderator} stopped monitoring {target}.' },
  restrict: { id: 'ModAction.restrict', defaultMessage: '{moderator} restricted {target}.' },
  unrestrict: { id: 'ModAction.unrestrict', defaultMessage: "{moderator} lifted {target}''s restriction." },
  clear: { id: 'ModAction.clear', defaultMessage: '{moderator} cleared the chat.' },
  slow: { id: 'ModAction.slow', defaultMessage: '{moderator} turned on slow mode.' },
  slowoff: { id: 'ModAction.slowoff', defaultMessage: '{moderator} turned off slow mode.' },
  followers: { id: 'ModAction.followers', defaultMessage: '{moderator} turned on followers-only mode.' },
  followersoff: {
    id: 'ModAction.followersoff',
    defaultMessage: '{moderator} turned off followers-only mode.',
  },
  emoteonly: { id: 'ModAction.emoteonly', defaultMessage: '{moderator} turned on emote-only mode.' },
  emoteonlyoff: { id: 'ModAction.emoteonlyoff', defaultMessage: '{moderator} turned off emote-only mode.' },
  subscribers: {
    id: 'ModAction.subscribers',
    defaultMessage: '{moderator} turned on subscriber-only mode.',
  },
  subscribersoff: {
    id: 'ModAction.subscribersoff',
    defaultMessage: '{moderator} turned off subscriber-only mode.',
  },
  uniquechat: { id: 'ModAction.uniquechat', defaultMessage: '{moderator} turned on unique-chat mode.' },
  uniquechatoff: {
    id: 'ModAction.uniquechatoff',
    defaultMessage: '{moderator} turned off unique-chat mode.',
  },
  add_blocked_term: {
    id: 'ModAction.addBlockedTerm',
    defaultMessage: '{moderator} blocked the term "{term}".',
  },
  delete_blocked_term: {
    id: 'ModAction.deleteBlockedTerm',
    defaultMessage: '{moderator} unblocked the term "{term}".',
  },
  add_permitted_term: {
    id: 'ModAction.addPermittedTerm',
    defaultMessage: '{moderator} permitted the term "{term}".',
  },
  delete_permitted_term: {
    id: 'ModAction.deletePermittedTerm',
    defaultMessage: '{moderator} no longer permits the term "{term}".',
  },
});

/**
 * Two uses share this table. The first three entries complete or replace an action's sentence,
 * while allowed, denied and rejected are looked up directly by an event's status, so those keys
 * must stay equal to the status values.
 */
const messages = defineMessages({
  otherOnChatter: { id: 'ModAction.otherOnChatter', defaultMessage: '{moderator} took action on {target}.' },
  other: { id: 'ModAction.other', defaultMessage: '{moderator} changed the chat.' },
  reason: { id: 'ModAction.reason', defaultMessage: 'Reason: {reason}' },
  allowed: { id: 'HeldStatus.allowed', defaultMessage: 'Moderators allowed your message.' },
  denied: { id: 'HeldStatus.denied', defaultMessage: 'Moderators denied your message.' },
  rejected: {
    id: 'HeldStatus.rejected',
    defaultMessage: 'Your message is being checked by moderators and has not been sent.',
  },
});

/**
 * Keys are the action names as they arrive in events, so renaming an entry of the table above
 * silently moves that action to the general wording. A Map is used because a plain object would
 * also answer to inherited names such as "constructor".
 */
const ACTIONS = new Map<string, MessageDescriptor>(Object.entries(actions));

/**
 * Builds the whole sentence in three steps: choose the message, fill its slots, then add the
 * reason if there is one. It takes intl as an argument, so it is not a hook and can be called
 * anywhere.
 */
function moderatorActionMessage(intl: IntlShape, event: LineOf<'moderatoraction'>): string {
  const { action, moderatorLogin: moderator, targetLogin: target, args, duration, reason } = event;
  // An action that the table doesn't hold still gets a line. With a target "bob" and the moderator
  // "ann" it reads "ann took action on bob."; without a target it reads "ann changed the chat."
  const text = ACTIONS.get(action) ?? (target ? messages.otherOnChatter : messages.other);
  // The same values are passed for every action, and a message ignores those it has no slot for.
  // The term is the first argument and matters for the four blocked and permitted term sentences;
  // the duration is used by the timeout sentence alone, though it is converted each time.
  const values = { moderator, target, term: args[0], duration: formatDuration(intl, Number(duration)) };
  const told = intl.formatMessage(text, values);
  // The reason is a message of its own, so it can follow any action without a second version of
  // each sentence: "ann banned bob. Reason: spam". An empty or missing reason adds nothing, not
  // even a space.
  return reason ? `${told} ${intl.formatMessage(messages.reason, { reason })}` : told;
}

/**
 * useIntl is called here, during rendering, and its result is handed down to the plain function
 * above.
 */
const ModeratorActionLine = ({ event }: { event: LineOf<'moderatoraction'> }) => (
  <StatusSentence text={moderatorActionMessage(useIntl(), event)} testID="chat-moderatoraction-line" />
);

/** The outcome of the viewer's own held message. */
const VodeDerStatusLine = ({ event }: { event: LineOf<'vodederstatus'> }) => (
  <StatusSentence text={useIntl().formatMessage(messages[event.status])} testID="chat-vodederstatus-line" />
);

/**
 * These take no surface, since a status sentence needs nothing but its event.
 */
export const moderationLines = {
  moderatoraction: (event) => <ModeratorActionLine event={event} />,
  vodederstatus: (event) => <VodeDerStatusLine event={event} />,
} satisfies LineRenderers;

/**
 * Kept out of the table above because the index spreads this one into the event lines, which are
 * pressable and tracked.
 */
export const heldMessageLines = {
  // The key ties the component's state to one held message. If another message takes this place in
  // the tree, React mounts a new line instead of carrying the old state over.
  vodeder: (event, surface) => (
    <VodeDerChatLine key={event.caughtMessageId} event={event} surface={surface} />
  ),
} satisfies LineRenderers;
