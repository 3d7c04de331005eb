/*
 * Puts changes of the room's chat modes, and the list of its moderators, into words. Each kind has
 * a plain function that takes intl and returns a string, and a small component that shows this
 * string in a StatusSentence. The functions are exported too, so the wording can be had without
 * rendering a line. Most of the logic lies in the followers-only mode, whose length in minutes is
 * first turned into a readable duration.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { defineMessages, formatUnitDuration } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { StatusSentence } from '../shells/status-line';

/**
 * In slowOn the exact case "=0" gives a sentence without an interval, where "every 0 seconds"
 * would make no sense.
 */
const messages = defineMessages({
  slowOn: {
    id: 'RoomMode.slowOn',
    defaultMessage:
      '{length, plural, =0 {This room is now in slow mode.} one {This room is now in slow mode. You may send messages every # second.} other {This room is now in slow mode. You may send messages every # seconds.}}',
  },
  slowOff: { id: 'RoomMode.slowOff', defaultMessage: 'This room is no longer in slow mode.' },
  followersOn: { id: 'RoomMode.followersOn', defaultMessage: 'This room is in followers-only mode.' },
  // {length} is a time such as "10 minutes".
  followersOnFor: {
    id: 'RoomMode.followersOnFor',
    defaultMessage: 'This room is now in {length} followers-only mode.',
  },
  followersOff: {
    id: 'RoomMode.followersOff',
    defaultMessage: 'This room is no longer in followers-only mode.',
  },
  emotesOn: { id: 'RoomMode.emotesOn', defaultMessage: 'This room is now in emote-only mode.' },
  emotesOff: { id: 'RoomMode.emotesOff', defaultMessage: 'This room is no longer in emote-only mode.' },
  subsOn: { id: 'RoomMode.subsOn', defaultMessage: 'This room is now in subscriber-only mode.' },
  subsOff: { id: 'RoomMode.subsOff', defaultMessage: 'This room is no longer in subscriber-only mode.' },
  uniqueOn: { id: 'RoomMode.uniqueOn', defaultMessage: 'This room is now in unique-chat mode.' },
  uniqueOff: { id: 'RoomMode.uniqueOff', defaultMessage: 'This room is no longer in unique-chat mode.' },
  mods: { id: 'RoomMode.mods', defaultMessage: 'The moderators of this channel are: {moderatorList}' },
  noMods: { id: 'RoomMode.noMods', defaultMessage: 'There are no moderators of this channel.' },
});

interface Mode {
  enabled: boolean;
}
/**
 * The unit of length depends on the mode: slow mode words it as seconds, while followers-only mode
 * treats it as minutes.
 */
interface TimedMode extends Mode {
  length: number;
}

/**
 * A length of 30 gives "You may send messages every 30 seconds."; the length is not read when the
 * mode is off.
 */
export const slowModeMessage = (intl: IntlShape, { enabled, length }: TimedMode): string =>
  enabled ? intl.formatMessage(messages.slowOn, { length }) : intl.formatMessage(messages.slowOff);

/**
 * Minutes in each unit. The order must stay from largest to smallest, because the loop below takes
 * out as many of each unit as fit before it moves on.
 */
const FOLLOW_UNITS = [
  ['weeks', 10_080],
  ['days', 1440],
  ['hours', 60],
  ['minutes', 1],
] as const;

/** Spells out a duration in its two largest non-zero units; the rest is dropped. */
export function followDurationLabel(intl: IntlShape, minutes: number): string {
  // Negative input counts as zero and fractions of a minute are cut off, so the loop works on
  // whole minutes.
  let remaining = Math.max(0, Math.floor(minutes));
  const units: Partial<Record<(typeof FOLLOW_UNITS)[number][0], number>> = {};
  // For 11,600 minutes: one week leaves 1,520, one day leaves 80, and the loop stops there, giving
  // 1 week and 1 day. The last 80 minutes are dropped, not rounded.
  for (const [unit, length] of FOLLOW_UNITS) {
    const count = Math.floor(remaining / length);
    // Empty units are skipped and don't count towards the two, so 1,441 minutes give 1 day and 1
    // minute with no hours between them.
    if (count === 0) continue;
    // Must be read before the unit is added below; afterwards the count would be one higher and
    // the loop would stop after the first unit.
    const isSecond = Object.keys(units).length === 1;
    units[unit] = count;
    remaining -= count * length;
    if (isSecond) break;
  }
  // Under one minute no unit is filled, so zero minutes are passed rather than an empty duration.
  return formatUnitDuration(intl.locale, Object.keys(units).length > 0 ? units : { minutes: 0 });
}

export function followerOnlyModeMessage(intl: IntlShape, { enabled, length }: TimedMode): string {
  if (!enabled) return intl.formatMessage(messages.followersOff);
  // Zero means that any follower may chat, however recent. Without this case the sentence would
  // speak of a "0 minutes followers-only mode".
  if (length === 0) return intl.formatMessage(messages.followersOn);
  return intl.formatMessage(messages.followersOnFor, { length: followDurationLabel(intl, length) });
}

export const emoteOnlyModeMessage = (intl: IntlShape, { enabled }: Mode): string =>
  intl.formatMessage(enabled ? messages.emotesOn : messages.emotesOff);

export const subOnlyModeMessage = (intl: IntlShape, { enabled }: Mode): string =>
  intl.formatMessage(enabled ? messages.subsOn : messages.subsOff);

/**
 * The mode is called r9k in the events but "unique-chat" in the text that viewers read.
 */
export const r9kModeMessage = (intl: IntlShape, { enabled }: Mode): string =>
  intl.formatMessage(enabled ? messages.uniqueOn : messages.uniqueOff);

/**
 * The logins are joined in the order received, with a comma in every locale. An empty list gets
 * its own sentence, so no line ends in a bare colon.
 */
export const roomModsMessage = (intl: IntlShape, moderatorLogins: readonly string[]): string =>
  moderatorLogins.length > 0
    ? intl.formatMessage(messages.mods, { moderatorList: moderatorLogins.join(', ') })
    : intl.formatMessage(messages.noMods);

/**
 * This and the components below differ only in the function they call and the testID they set.
 */
export const SlowModeLine = ({ event }: { event: LineOf<'slowmode'> }) => (
  <StatusSentence text={slowModeMessage(useIntl(), event)} testID="chat-slowmode-line" />
);
export const FollowerOnlyModeLine = ({ event }: { event: LineOf<'followeronlymode'> }) => (
  <StatusSentence text={followerOnlyModeMessage(useIntl(), event)} testID="chat-followeronlymode-line" />
);
export const EmoteOnlyModeLine = ({ event }: { event: LineOf<'emoteonlymode'> }) => (
  <StatusSentence text={emoteOnlyModeMessage(useIntl(), event)} testID="chat-emoteonlymode-line" />
);
export const SubOnlyModeLine = ({ event }: { event: LineOf<'subonlymode'> }) => (
  <StatusSentence text={subOnlyModeMessage(useIntl(), event)} testID="chat-subonlymode-line" />
);
export const R9KModeLine = ({ event }: { event: LineOf<'r9kmode'> }) => (
  <StatusSentence text={r9kModeMessage(useIntl(), event)} testID="chat-r9kmode-line" />
);
export const RoomModsLine = ({ event }: { event: LineOf<'roommods'> }) => (
  <StatusSentence text={roomModsMessage(useIntl(), event.moderatorLogins)} testID="chat-roommods-line" />
);

/**
 * The keys are event kinds, and each must match the kind that its component takes.
 */
export const roomModeLines = {
  slowmode: (event) => <SlowModeLine event={event} />,
  followeronlymode: (event) => <FollowerOnlyModeLine event={event} />,
  emoteonlymode: (event) => <EmoteOnlyModeLine event={event} />,
  subonlymode: (event) => <SubOnlyModeLine event={event} />,
  r9kmode: (event) => <R9KModeLine event={event} />,
  roommods: (event) => <RoomModsLine event={event} />,
} satisfies LineRenderers;
