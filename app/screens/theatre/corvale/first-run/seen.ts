import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import type { CorvaleFtueStep } from '../stores';

interface SeenSetting {
  value: boolean;
  setValue(isSeen: boolean): void;
}

/** Writes a step's seen flag as the step appears, so that closing the app doesn't bring the step back. */
export function useSeenOnPresent(step: CorvaleFtueStep | null, setting: SeenSetting | null): void {
  const latest = useLatestRef(setting);
  useEffect(() => {
    if (step && latest.current?.value === false) latest.current.setValue(true);
  }, [step, latest]);
}
