import { useEffect, useState } from 'react';
import { hostNavigation } from '#app/host';
import { useRecapsCurationEnabled } from '#app/navigation';
import { clock, noop } from '#app/platform';

const COMPOSER_ANSWER_DEADLINE_MS = 2000;

type ComposerAvailability = 'not-asked' | 'pending' | 'available' | 'unavailable';

/** Whether the host has a recaps composer. A response after the deadline still counts. */
export function useRecapsShelfComposerAvailable(asksHost: boolean): ComposerAvailability {
  const [answer, setAnswer] = useState<ComposerAvailability>('pending');
  useEffect(() => {
    if (!asksHost) return;
    let isCurrent = true;
    const deadline = clock().setTimeout(() => setAnswer('unavailable'), COMPOSER_ANSWER_DEADLINE_MS);
    hostNavigation.fetchRecapsComposerAvailability().then((isAvailable) => {
      clock().clearTimeout(deadline);
      if (isCurrent) setAnswer(isAvailable ? 'available' : 'unavailable');
    }, noop);
    return () => {
      isCurrent = false;
      clock().clearTimeout(deadline);
      setAnswer('pending');
    };
  }, [asksHost]);
  return asksHost ? answer : 'not-asked';
}

/** Whether creators can edit their recaps. Curation is always available; the host's composer may be missing. */
export function useRecapEditorAvailability(asksHost = true) {
  const isCurationEnabled = useRecapsCurationEnabled();
  const composer = useRecapsShelfComposerAvailable(asksHost);
  return {
    isAvailable: isCurationEnabled || composer === 'available',
    isPending: !isCurationEnabled && composer === 'pending',
  };
}
