import { useEffect } from 'react';

const ITEMS = ':is(a[href], button, input, select, textarea, [tabindex]):not(:disabled, [tabindex="-1"])';
const USES_ARROW_KEYS = 'select, textarea, input:not([type="checkbox"], [type="radio"])';

const NEXT_INDEX: Record<string, (index: number, count: number) => number> = {
  ArrowDown: (index, count) => (index + 1) % count,
  ArrowUp: (index) => Math.max(index, 0) - 1,
  Home: () => 0,
  End: () => -1,
};

/**
 * Lets the arrow keys, Home and End move the focus through the controls in `container`, in a loop. It works on the
 * DOM, since the content is arbitrary and may come through a portal.
 */
export function useArrowKeyFocus(container: HTMLElement | null, enabled = false): void {
  useEffect(() => {
    if (!container || !enabled) return;
    const handleKeyDown = (event: KeyboardEvent) => {
      const nextIndex = NEXT_INDEX[event.key];
      const target = event.target as HTMLElement;
      if (!nextIndex || target.matches(USES_ARROW_KEYS)) return;
      const items = [...container.querySelectorAll<HTMLElement>(ITEMS)].filter(
        (item) => !item.matches('[data-close-at-end]'),
      );
      event.preventDefault();
      items.at(nextIndex(items.indexOf(target), items.length))?.focus();
    };
    container.addEventListener('keydown', handleKeyDown);
    return () => container.removeEventListener('keydown', handleKeyDown);
  }, [container, enabled]);
}
