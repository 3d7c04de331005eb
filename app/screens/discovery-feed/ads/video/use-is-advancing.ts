import { useRef, useState } from 'react';
import { clock, useInterval } from '#app/platform';

/** How long a position may stay the same before it counts as a stall: longer than the gap between progress reports. */
const STALL_MS = 1500;

/** Whether a playing video moves on, and the callback for each new position. Renders only on a change. */
export function useIsAdvancing(isPlaying: boolean): [isAdvancing: boolean, onAdvance: () => void] {
  const [isAdvancing, setAdvancing] = useState(false);
  const advancedAt = useRef(0);
  if (isAdvancing && !isPlaying) setAdvancing(false);

  useInterval(isAdvancing ? STALL_MS / 2 : null, () => {
    if (clock().monotonic() - advancedAt.current >= STALL_MS) setAdvancing(false);
  });

  function onAdvance(): void {
    advancedAt.current = clock().monotonic();
    if (isPlaying && !isAdvancing) setAdvancing(true);
  }
  return [isAdvancing, onAdvance];
}
