import { MODAL_BACKDROP_CLASS } from '#web/platform';

/** What acts on a tap. Text fields are left out: there a tap only moves the cursor. */
const CONTROLS = [
  'a',
  'button',
  'label',
  '[role="option"]',
  'input:is([type="checkbox"], [type="radio"], [type="range"])',
  `.${MODAL_BACKDROP_CLASS}`,
].join();

/** As long as a double tap can take, and for viewers to see that something else lies there now. */
const HOLD_MS = 400;
const SCROLL_END_MS = 100;

/** What a viewer knows of a control: what it says, and the place of its centre. */
interface Sighting {
  name: string;
  x: number;
  y: number;
  isCovered: boolean;
}

/**
 * Makes a tap mean what the viewer has read: a control that has just appeared, moved or changed its name takes no tap for
 * a moment. So a double tap doesn't press what its first tap has brought, nor a tap what a colleague's change has. One that
 * means the same whatever number it shows has `data-counts`.
 */
export function guardTaps(): () => void {
  const sightings = new WeakMap<HTMLElement, Sighting>();
  let frame = 0;
  let scrollEnd: ReturnType<typeof setTimeout> | undefined;

  /** Whether a finger that came for something else, or for an earlier meaning, would now press the control. */
  function isUnread(control: HTMLElement, name: string, { left, right, top, bottom }: DOMRect): boolean {
    const before = sightings.get(control);
    if (before?.name !== name) return true;
    // The viewer moves the controls, and sees where to.
    if (scrollEnd !== undefined) return false;
    const { x, y, isCovered } = before;
    return isCovered || x < left || x > right || y < top || y > bottom;
  }

  function look(): void {
    frame = 0;
    for (const control of document.querySelectorAll<HTMLElement>(CONTROLS)) {
      const text = `${control.ariaLabel ?? ''} ${control.textContent}`;
      const name = 'counts' in control.dataset ? 'counts' : text;
      const box = control.getBoundingClientRect();
      const [x, y] = [(box.left + box.right) / 2, (box.top + box.bottom) / 2];
      // Null outside the screen. A control that is held lets taps through to its parent.
      const hit = document.elementFromPoint(x, y);
      const isCovered = hit !== null && !control.contains(hit) && !hit.contains(control);
      if (hit && !isCovered && isUnread(control, name, box))
        control.animate({ pointerEvents: ['none', 'none'] }, HOLD_MS);
      sightings.set(control, { name, x, y, isCovered });
    }
  }
  /** Once a frame, where measuring costs no layout of its own. */
  function lookSoon(): void {
    frame ||= requestAnimationFrame(look);
  }
  function onScroll(): void {
    clearTimeout(scrollEnd);
    scrollEnd = setTimeout(() => {
      look();
      scrollEnd = undefined;
    }, SCROLL_END_MS);
  }

  const changes = new MutationObserver(lookSoon);
  changes.observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ['aria-label'],
  });
  const scrolling = { capture: true, passive: true };
  document.addEventListener('scroll', onScroll, scrolling);
  window.addEventListener('resize', lookSoon);
  return () => {
    changes.disconnect();
    document.removeEventListener('scroll', onScroll, scrolling);
    window.removeEventListener('resize', lookSoon);
    cancelAnimationFrame(frame);
    clearTimeout(scrollEnd);
  };
}
