import type { ReportError } from '#app/platform';
import { type PlaybackError, playerErrorClassificationTags } from '#app/player';

/** The code with which the playlist service rejects an unknown stream. */
const NO_STREAM = 404;

/** The reason shown to the viewer. A missing stream means that the channel is offline. */
export const reasonOfPlaybackError = ({ reason, code }: PlaybackError): string =>
  reason === 'unknown' && code === NO_STREAM ? 'offline' : reason;

export function reportPlaybackError(
  reportError: ReportError,
  channelLogin: string,
  { reason, message, ...classification }: PlaybackError,
): void {
  reportError(new Error(`player error: ${reason}`), {
    level: 'error',
    tags: {
      vx_error_type: 'player',
      vx_reason: reason,
      vx_channel: channelLogin,
      vx_surface: 'theatre',
      ...playerErrorClassificationTags(classification),
    },
    ...(message && { additionalInfo: { native_message: message } }),
  });
}
