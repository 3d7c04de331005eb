import { clock, useDeadline, useKeyedState } from '#app/platform';
import { type TheatreChannel, useTheatreSelector } from '#app/theatre-session';

/** The player's error when the service refuses a token for a stream for subscribers. */
export const SUBSCRIBERS_ONLY = 'sub_only';

/** The viewer's free preview of a stream for subscribers. It expires at its end, or when the token is refused. */
export function useFreePreview(channel: TheatreChannel | null) {
  const isRefused = useTheatreSelector((state) => state.playerError?.reason === SUBSCRIBERS_ONLY);
  const end = channel?.stream?.freePreviewEndsAt;
  const endsAt = end ? Date.parse(end) : null;
  const [hasEnded, setEnded] = useKeyedState(endsAt, endsAt !== null && endsAt <= clock().now());
  useDeadline(endsAt, () => setEnded(true));
  // A refusal says nothing about a channel that has since gone offline.
  const isClosed = isRefused && channel?.stream !== null;
  return { isSubOnlyActive: endsAt !== null || isClosed, isSubOnlyPreviewExpired: hasEnded || isClosed };
}
