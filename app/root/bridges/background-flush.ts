import { useEffect } from 'react';
import { lifecycle } from '#app/platform';

/** Flushes chat's reliability events when the app goes to the background, where it may be killed. */
export function useFlushChatReliabilityOnBackground(flush: () => void): void {
  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      if (state !== 'active') flush();
    });
    return () => subscription.remove();
  }, [flush]);
}
