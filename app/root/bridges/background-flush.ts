import { useEffect } from 'react';
import { lifecycle } from '#app/platform';

/** Sends what chat has to report before the app may be ended. */
export function useFlushChatReliabilityOnBackground(flush: () => void): void {
  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      if (state !== 'active') flush();
    });
    return () => subscription.remove();
  }, [flush]);
}
