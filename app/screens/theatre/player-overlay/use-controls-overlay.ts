import { useEffect, useMemo, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { hasKeyboardFocus } from '#app/components';
import { noop } from '#app/platform';
import { dvrScrubGesture, dvrUnavailableReason, useDvrUnavailableToast } from '../dvr';
import { useLiveTheatre } from '../state';

/**
 * Keeps a stage's controls visible during a scrub and while `buttons` holds the keyboard focus. Call it above the
 * buttons that fade, so that the explanation of a missing rewind outlasts them.
 */
export function useControlsOverlay() {
  const buttons = useRef<HostInstance>(null);
  const { keepWhile } = useLiveTheatre('controls');
  const { channel, isLive, dvrVodId, isRewindEnabled, refetch } = useLiveTheatre('channel');
  useEffect(() => keepWhile(() => dvrScrubGesture.active || hasKeyboardFocus(buttons.current)), [keepWhile]);
  const toast = useDvrUnavailableToast(
    dvrUnavailableReason({
      flagEnabled: isRewindEnabled,
      isLive: isLive && Boolean(channel?.stream),
      isDvrAvailable: dvrVodId !== null,
      isParticipatingDJ: channel?.roles?.isParticipatingDJ === true,
    }),
  );
  const dvrUnavailable = useMemo(
    () => ({
      ...toast,
      explain() {
        toast.explain();
        // The archive of a new broadcast may have been missing when the theatre opened.
        refetch().catch(noop);
      },
    }),
    [toast, refetch],
  );
  return { buttons, dvrUnavailable };
}

/**
 * Whether the channel is still loading, and with it whether its stream can be rewound. Almost all can, so the controls keep
 * the bar's room: else the buttons above it would move up, and a tap on one would rewind.
 */
export function useIsRewindUnknown(): boolean {
  const { channel, isLoading, isRewindEnabled } = useLiveTheatre('channel');
  return isRewindEnabled && isLoading && channel === null;
}
