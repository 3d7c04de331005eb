/*
 * Explains to a viewer why they cannot clip, from the error code of the refusal. One table gives
 * each known code its message and whether the viewer can act on it, and a second refines the
 * follow-length refusal by the required minutes. The three exported functions read these tables,
 * so a code added to the first is known to all of them.
 */
import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';

/**
 * The ids are what translations are looked up by, so changing one detaches its translations; the
 * default text is also what callers without `intl` get.
 */
const messages = defineMessages({
  follow: { id: 'CreateClip.follow', defaultMessage: 'Follow to clip' },
  subscribe: { id: 'CreateClip.subscribe', defaultMessage: 'Subscribe to clip' },
  category: {
    id: 'CreateClip.category',
    defaultMessage: 'This channel does not permit clips of this category.',
  },
  djCategory: {
    id: 'CreateClip.djCategory',
    defaultMessage: 'Only channels enrolled in the DJ Program can clip in the DJs Category',
  },
  dj: { id: 'CreateClip.dj', defaultMessage: "DJ channels can't be clipped." },
  followLonger: { id: 'CreateClip.followLonger', defaultMessage: 'Following length requirement not met' },
  follow10m: { id: 'CreateClip.follow10m', defaultMessage: 'Follow for 10m to clip' },
  follow30m: { id: 'CreateClip.follow30m', defaultMessage: 'Follow for 30m to clip' },
  follow1h: { id: 'CreateClip.follow1h', defaultMessage: 'Follow for 1h to clip' },
  follow1d: { id: 'CreateClip.follow1d', defaultMessage: 'Follow for 1d to clip' },
  follow1w: { id: 'CreateClip.follow1w', defaultMessage: 'Follow for 1w to clip' },
  follow1Month: { id: 'CreateClip.follow1Month', defaultMessage: 'Follow for 1 month to clip' },
  follow3Months: { id: 'CreateClip.follow3Months', defaultMessage: 'Follow for 3 months to clip' },
});

/**
 * Named because it is both a key of the table and the one code for which the required minutes
 * matter.
 */
const FOLLOWING_LENGTH = 'FOLLOWING_LENGTH_REQUIREMENT_NOT_MET';

type ErrorCode = string | null | undefined;

/**
 * A Map finds only the keys listed here, so a code like `constructor` has no entry. Its key type
 * admits null and undefined, which lets callers look up a missing code without a check.
 */
const REFUSALS = new Map<ErrorCode, { message: MessageDescriptor; isActionable: boolean }>([
  [FOLLOWING_LENGTH, { message: messages.followLonger, isActionable: true }],
  ['CAN_CREATE_CLIP_NOT_SUBSCRIBED', { message: messages.subscribe, isActionable: true }],
  ['CATEGORY_NOT_CLIPPABLE', { message: messages.category, isActionable: true }],
  ['USER_NOT_FOLLOWING', { message: messages.follow, isActionable: true }],
  ['DJ_CATEGORY_NOT_CLIPPABLE', { message: messages.djCategory, isActionable: false }],
  ['PARTICIPATING_DJ', { message: messages.dj, isActionable: false }],
]);

/** The guidance for followers-only clipping, by the minutes of following that a channel requires. */
const FOLLOW_AGES = new Map<number | null | undefined, MessageDescriptor>([
  [10, messages.follow10m],
  [30, messages.follow30m],
  [60, messages.follow1h],
  [1440, messages.follow1d],
  [10080, messages.follow1w],
  [43200, messages.follow1Month],
  [129600, messages.follow3Months],
]);

/** Says what would allow clipping; null for a code without guidance. Without `intl` the text is English. */
export function clipPermissionGuidanceMessage(
  errorCode: ErrorCode,
  requiredMinutes: number | null | undefined,
  intl?: Pick<IntlShape, 'formatMessage'>,
): string | null {
  // The minutes must match an entry exactly. For the follow-length code, 1440 gives "Follow for 1d
  // to clip", while 45 has no entry and falls back to the general "Following length requirement
  // not met". For other codes the minutes are ignored: `USER_NOT_FOLLOWING` with 10 still gives
  // "Follow to clip".
  const message =
    (errorCode === FOLLOWING_LENGTH && FOLLOW_AGES.get(requiredMinutes)) || REFUSALS.get(errorCode)?.message;
  if (!message) return null;
  // `String` is there for the type, as a descriptor's default message need not be declared as a
  // plain string.
  return intl ? intl.formatMessage(message) : String(message.defaultMessage);
}

/** Whether the viewer can do something about the refusal. */
export const isActionableCreateClipError = (errorCode: ErrorCode): boolean =>
  REFUSALS.get(errorCode)?.isActionable ?? false;

/** Whether the refusal has guidance at all. */
export const shouldShowClipPermissionsErrorToStreamer = (errorCode: ErrorCode): boolean =>
  REFUSALS.has(errorCode);
