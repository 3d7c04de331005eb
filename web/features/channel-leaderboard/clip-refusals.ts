/*
 * Translates the error code of a clip permission into two things: whether the clip button stays
 * visible, and what it says. Both exported functions read the same `REFUSALS` table. A code
 * without an entry there hides the button in the first and gets the default label in the second.
 */
import { formatDuration, formatMessage } from '#web/platform';

type ErrorCode = string | null | undefined;

const FOLLOWING_LENGTH = 'FOLLOWING_LENGTH_REQUIREMENT_NOT_MET';
const TEXTS = { _: 'CreateClipButton' };

/** The refusals that keep the button in sight. Only the broadcaster can do something about the last two. */
const REFUSALS = new Map<ErrorCode, { getText: () => string; isForBroadcaster?: true }>([
  [FOLLOWING_LENGTH, { getText: () => formatMessage('Following length requirement not met', TEXTS) }],
  ['USER_NOT_FOLLOWING', { getText: () => formatMessage('Follow to clip', TEXTS) }],
  ['CAN_CREATE_CLIP_NOT_SUBSCRIBED', { getText: () => formatMessage('Subscribe to clip', TEXTS) }],
  [
    'CATEGORY_NOT_CLIPPABLE',
    { getText: () => formatMessage('This channel does not permit clips of this category.', TEXTS) },
  ],
  [
    'DJ_CATEGORY_NOT_CLIPPABLE',
    {
      // The text is built on call, not when the module loads, so formatting waits until a label is
      // needed.
      getText: () =>
        formatMessage('Only channels enrolled in the DJ Program can clip in the DJs Category', TEXTS),
      isForBroadcaster: true,
    },
  ],
  [
    'PARTICIPATING_DJ',
    { getText: () => formatMessage("DJ channels can't be clipped.", TEXTS), isForBroadcaster: true },
  ],
]);

/**
 * With `PARTICIPATING_DJ` this is false for a viewer and true for the broadcaster. A missing code
 * also gives false, so the caller must first know that there was a refusal.
 */
export function refusalShowsButton(errorCode: ErrorCode, isBroadcaster: boolean): boolean {
  // A Map has no inherited keys, so a code such as `constructor` finds nothing.
  const refusal = REFUSALS.get(errorCode);
  return refusal !== undefined && (isBroadcaster || !refusal.isForBroadcaster);
}

/** The button's label: what would allow clipping, or without a refusal what the button does. */
export function clipPermissionText(errorCode: ErrorCode, requiredMinutes: number | null | undefined): string {
  // Zero or missing minutes fall through to the table's general text. Otherwise 10 minutes are
  // passed on as 600.
  if (errorCode === FOLLOWING_LENGTH && requiredMinutes) {
    return formatMessage(
      'Follow for {duration} to clip',
      { duration: formatDuration(requiredMinutes * 60) },
      TEXTS,
    );
  }
  return REFUSALS.get(errorCode)?.getText() ?? formatMessage('Create a clip', TEXTS);
}
