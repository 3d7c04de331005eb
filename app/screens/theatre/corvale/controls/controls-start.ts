/*
 * Reacts to changes of the hold alone, and remembers in refs whether it was on and whether the one
 * reveal is spent.
 */
import { useEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';
import type { ControlsVisibility } from '../../contracts';

/** Hides the controls whenever `startHold` turns on. The first release with `revealOnRelease` shows them, once. */
export function useCorvaleControlsStart(
  startHold: boolean,
  controls: Pick<ControlsVisibility, 'show' | 'hide'>,
  revealOnRelease: boolean,
): void {
  // Read through a ref, so new controls or a changed flag don't rerun the effect.
  const latest = useLatestRef({ controls, revealOnRelease });
  const isHeld = useRef(false);
  const hasRevealed = useRef(false);
  useEffect(() => {
    const { controls, revealOnRelease } = latest.current;
    const isRelease = isHeld.current && !startHold;
    isHeld.current = startHold;
    if (startHold) controls.hide();
    // A release without `revealOnRelease` doesn't spend the reveal; a later one can still show the
    // controls.
    if (isRelease && revealOnRelease && !hasRevealed.current) {
      hasRevealed.current = true;
      controls.show();
    }
  }, [startHold, latest]);
}
