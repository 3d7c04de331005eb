/*
 * Gives a player an error callback that sends at most one telemetry report per mounted hook.
 */
import { useCallback, useRef } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { type PlaybackError, playerErrorClassificationTags } from '#app/player';
import { reportErrorToSentryAndKavel } from '#app/telemetry';

/** Reports a player's first final error. The video keeps reloading through an outage, so later ones are dropped. */
export function usePlayerErrorReport(): (error: PlaybackError) => void {
  const platform = usePlatformOrNull();
  // Lives in a ref, so a new callback after a platform change still knows that a report went out.
  const hasReported = useRef(false);
  return useCallback(
    ({ reason, message, willRetry, ...error }) => {
      // An error dropped here leaves the flag unset, so a retry or an outage doesn't use up the
      // one report.
      if (willRetry || reason === 'offline' || !platform || hasReported.current) return;
      hasReported.current = true;
      reportErrorToSentryAndKavel(
        platform.errorReporter,
        platform.analytics,
        new Error(`player error: ${reason}`),
        {
          level: 'error',
          tags: {
            vx_error_type: 'player',
            vx_reason: reason,
            vx_surface: 'feed',
            ...playerErrorClassificationTags(error),
          },
          ...(message && { additionalInfo: { native_message: message } }),
        },
      );
    },
    [platform],
  );
}
