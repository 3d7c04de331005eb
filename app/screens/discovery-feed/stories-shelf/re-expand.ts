import { useEffect, useRef } from 'react';

/** Calls back whenever the flag turns true, but not for its value at mount. */
export function useReExpandRearm(isExpanded: boolean, onRearm: () => void): void {
  const wasExpanded = useRef(isExpanded);
  useEffect(() => {
    const hasOpened = isExpanded && !wasExpanded.current;
    wasExpanded.current = isExpanded;
    if (hasOpened) onRearm();
  }, [isExpanded, onRearm]);
}
