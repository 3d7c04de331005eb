import { formatMessage, formatShortDuration } from '#web/platform';

type ErrorCode = string | null | undefined;

const FOLLOWING_LENGTH = 'FOLLOWING_LENGTH_REQUIREMENT_NOT_MET';
const TEXTS = { _: 'CreateClipButton' };

/** The refusals that keep the button in sight. Only the broadcaster can do something about the last two. */
const REFUSALS = new Map<ErrorCode, { text: string; isForBroadcaster?: true }>([
  [FOLLOWING_LENGTH, { text: 'Following length requirement not met' }],
  ['USER_NOT_FOLLOWING', { text: 'Follow to clip' }],
  ['CAN_CREATE_CLIP_NOT_SUBSCRIBED', { text: 'Subscribe to clip' }],
  ['CATEGORY_NOT_CLIPPABLE', { text: 'This channel does not permit clips of this category.' }],
  [
    'DJ_CATEGORY_NOT_CLIPPABLE',
    { text: 'Only channels enrolled in the DJ Program can clip in the DJs Category', isForBroadcaster: true },
  ],
  ['PARTICIPATING_DJ', { text: "DJ channels can't be clipped.", isForBroadcaster: true }],
]);

export function refusalShowsButton(errorCode: ErrorCode, isBroadcaster: boolean): boolean {
  const refusal = REFUSALS.get(errorCode);
  return refusal !== undefined && (isBroadcaster || !refusal.isForBroadcaster);
}

/** The button's label: what would allow clipping, or without a refusal what the button does. */
export function clipPermissionText(errorCode: ErrorCode, requiredMinutes: number | null | undefined): string {
  if (errorCode === FOLLOWING_LENGTH && requiredMinutes) {
    return formatMessage(
      'Follow for {duration} to clip',
      { duration: formatShortDuration(requiredMinutes * 60) },
      TEXTS,
    );
  }
  return formatMessage(REFUSALS.get(errorCode)?.text ?? 'Create a clip', TEXTS);
}
