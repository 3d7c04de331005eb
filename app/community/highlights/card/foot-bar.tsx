import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import { type HighlightBarSpec, HighlightProgressBar, useHighlightBarSlot } from './progress-bar';

/** A card's countdown: published to the host's bar slot, or rendered in place without one. Needs a `duration`. */
export function HighlightFootBar(props: Partial<HighlightBarSpec>) {
  const { duration, durationRemaining, endTimeMs, hidden, paused, fillColor, trackColor } = props;
  const slot = useHighlightBarSlot();
  const latestOnEnd = useLatestRef(props.onDurationEnd);
  useEffect(() => {
    const bar = { durationRemaining, endTimeMs, hidden, paused, fillColor, trackColor };
    slot?.setBar(
      duration === undefined ? null : { ...bar, duration, onDurationEnd: () => latestOnEnd.current?.() },
    );
  }, [slot, duration, durationRemaining, endTimeMs, hidden, paused, fillColor, trackColor, latestOnEnd]);
  useEffect(() => () => slot?.setBar(null), [slot]);
  return slot || duration === undefined ? null : <HighlightProgressBar {...props} duration={duration} />;
}
