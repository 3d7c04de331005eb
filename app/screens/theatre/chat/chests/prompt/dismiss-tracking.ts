/*
 * Wraps a prompt's close and timeout callbacks: each may first report a dismissal to the funnel,
 * then runs the caller's latest callback.
 */
import { useState } from 'react';
import { useLatestRef } from '#app/platform';

interface DismissTrackingOptions {
  opened: boolean;
  funnel: { trackDismiss(): void; trackDismissAfterOpen(): void };
  onClose(): void;
  onTimeout(): void;
}

/** Counts a close or a timeout as a dismissal, unless `markCtaInitiated` said that a button started it. */
export function useChestDismissTracking(options: DismissTrackingOptions) {
  const latest = useLatestRef(options);
  const [handlers] = useState(() => {
    let isCtaInitiated = false;
    const endWith = (callback: 'onClose' | 'onTimeout') => () => {
      const { opened, funnel } = latest.current;
      if (!opened) funnel.trackDismiss();
      else if (!isCtaInitiated) funnel.trackDismissAfterOpen();
      // Cleared before the callback runs, so one mark excuses one ending. It has no say before an
      // opening: `trackDismiss` then runs even when it is set.
      isCtaInitiated = false;
      latest.current[callback]();
    };
    return {
      markCtaInitiated() {
        isCtaInitiated = true;
      },
      handleClose: endWith('onClose'),
      handleTimeout: endWith('onTimeout'),
    };
  });
  return handlers;
}
