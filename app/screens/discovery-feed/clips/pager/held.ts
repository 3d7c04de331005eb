import { useEffect } from 'react';
import { create } from 'zustand';

const useHeldClip = create<{ isHeld: boolean }>(() => ({ isHeld: false }));

/**
 * Whether a finger holds the clip. What scrolls around it must ignore that finger, which drifts: on a phone, a scroll takes the
 * touch from the clip, and so ends the hold.
 */
export const useIsClipHeld = (): boolean => useHeldClip((state) => state.isHeld);

export function useReportClipHeld(isHeld: boolean): void {
  useEffect(() => {
    if (!isHeld) return;
    useHeldClip.setState({ isHeld });
    return () => useHeldClip.setState({ isHeld: false });
  }, [isHeld]);
}
