import { type FocusEvent, type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react';
import { noop } from '#app/platform';
import { useLostFocus } from './lost-focus';

const CONTROLS = '[tabindex="0"], a[href], button:enabled';

const LOST_FOCUS_CHECK_MS = 100;

const lenders = new Set<Element>();
/** Controls that a tap had focused when a window opened. If Escape closes it, a browser shows the focus that they get back. */
const tapped = new WeakSet<Element>();

const isFocusedByKeyboard = (control: Element): boolean =>
  control.matches(':focus-visible') && !tapped.has(control);

export function borrowFocus(): () => void {
  const control = document.activeElement;
  if (!control) return noop;
  if (isFocusedByKeyboard(control)) {
    lenders.add(control);
    return () => void lenders.delete(control);
  }
  tapped.add(control);
  // It gets the focus back after this, and keeps it until the viewer moves on.
  return () => control.addEventListener('blur', () => tapped.delete(control), { once: true });
}

export function hasKeyboardFocus(view: HTMLElement | null): boolean {
  const focused = view?.querySelector(':focus-visible');
  return (focused && isFocusedByKeyboard(focused)) || [...lenders].some((control) => view?.contains(control));
}

/**
 * Remembers which control has the focus. The returned function gives the focus back if its element has disappeared
 * since. A text field gets none back: it would bring up the keyboard.
 */
export function rememberFocus(): () => void {
  const control = document.activeElement as HTMLElement | null;
  return () => {
    if (document.activeElement === document.body && !control?.matches('input, textarea'))
      control?.focus({ preventScroll: true });
  };
}

/**
 * Lets an element hold the focus until it moves on. If it stayed focusable, the way back from a window's first control would
 * end there, and never reach its last one.
 */
function holdFocus(element: HTMLElement): void {
  // A card that can be pressed takes the focus by itself, and stays on the way.
  if (!element.hasAttribute('tabindex')) {
    element.tabIndex = -1;
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true });
  }
  element.focus({ preventScroll: true });
}

export const windowFocus = (): object => ({
  tabIndex: -1,
  onBlur({ currentTarget, target }: FocusEvent<HTMLElement>) {
    if (target === currentTarget) currentTarget.removeAttribute('tabindex');
  },
});

export function catchLostFocus(view: HTMLElement | null): () => void {
  if (!view) return noop;
  let last: Element | null = null;
  function check(): void {
    const focused = document.activeElement;
    if (focused !== document.body) last = focused;
    // A control that is still there was left on purpose.
    if (focused !== document.body || last?.isConnected) return;
    clearInterval(timer);
    view?.focus({ preventScroll: true });
    // The focus shows only after a key press. After a click nobody has lost it.
    if (!view?.matches(':focus-visible')) view?.blur();
  }
  // The control that has the focus now may still disappear, as in a sheet that is closing. No event tells of that.
  const timer = setInterval(check, LOST_FOCUS_CHECK_MS);
  check();
  return () => clearInterval(timer);
}

export const useKeptFocus = () =>
  useLostFocus((group) => group.querySelector<HTMLElement>(CONTROLS)?.focus({ preventScroll: true }));

/** The controls that can take the focus: not those under an overlay. */
const reachableControls = (view: Element) =>
  [...view.querySelectorAll<HTMLElement>(CONTROLS)].filter((control) => !control.closest('[inert]'));

/** An element and those around it, up to its group. Once React has removed an element, they can't be found any more. */
function pathTo(element: HTMLElement, group: HTMLElement): HTMLElement[] {
  const path = [element];
  for (let next = element; next !== group && next.parentElement; path.push(next)) next = next.parentElement;
  return path;
}

interface LastFocus {
  page: string;
  group: HTMLElement;
  path: HTMLElement[];
  /** A control that was disabled while it had the focus. The first element of the path holds the focus for it. */
  owner?: HTMLElement;
}

export function usePagesFocus(page = '') {
  const lastControl = useRef<Record<string, number>>({});
  const last = useRef<LastFocus | null>(null);
  useLayoutEffect(() => {
    if (!last.current) return;
    const { group, path, owner } = last.current;
    const focused = document.activeElement;
    if (owner?.isConnected && focused === path[0] && !owner.matches(':disabled')) {
      owner.focus({ preventScroll: true });
      return;
    }
    if (focused !== document.body && !focused?.matches(':disabled')) return;
    const lastPage = last.current.page;
    last.current = null;
    // An overlay that closes gives the focus back by itself.
    if (group.querySelector('[inert]')) return;
    if (lastPage !== page) {
      const controls = reachableControls(group);
      (controls[lastControl.current[page] ?? 0] ?? controls[0])?.focus({ preventScroll: true });
      return;
    }
    // Not another control: whoever presses Enter twice would press that.
    const holder = path.find((element) => element.isConnected && !element.matches(':disabled'));
    if (!holder) return;
    holdFocus(holder);
    if (path[0]?.isConnected) last.current = { page, group, path: pathTo(holder, group), owner: path[0] };
  });
  return {
    onFocus({ currentTarget: group, target }: FocusEvent<HTMLElement>) {
      // React also bubbles the focus of a sheet or dialog that is portalled out of the group.
      if (!group.contains(target)) return;
      last.current = { page, group, path: pathTo(target, group) };
      const index = reachableControls(group).indexOf(target);
      if (index >= 0) lastControl.current[page] = index;
    },
    onBlur() {
      last.current = null;
    },
  };
}

export function useHasFocus() {
  const [hasFocus, setHasFocus] = useState(false);
  const { onFocus, onBlur } = useLostFocus(() => setHasFocus(false));
  const focusProps = {
    onFocus(event: FocusEvent<HTMLElement>) {
      onFocus(event);
      // A tap leaves the focus on a button, too, but then nobody is on it.
      setHasFocus(isFocusedByKeyboard(event.target));
    },
    onBlur() {
      onBlur();
      setHasFocus(false);
    },
  };
  return { hasFocus, focusProps };
}

export function focusLayer(view: HTMLElement | null): void {
  // A field inside may have taken the focus already.
  if (!view?.contains(document.activeElement)) view?.focus({ preventScroll: true });
}

export function scrollIntoView(view: HTMLElement | null): void {
  view?.scrollIntoView({ block: 'nearest' });
}

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 };

function onKeyDown(event: KeyboardEvent<HTMLElement>): void {
  const { key, currentTarget: group } = event;
  const step = STEPS[key];
  // React also bubbles the keys of a sheet that is portalled out of the group.
  if ((key !== 'Tab' && !step) || !group.contains(event.target as Node)) return;
  const controls = [...group.querySelectorAll<HTMLElement>(CONTROLS)];
  if (!step) {
    // The browser continues from the group's edge, and so leaves the group.
    (event.shiftKey ? group : controls.at(-1))?.focus({ preventScroll: true });
    return;
  }
  const index = controls.indexOf(event.target as HTMLElement);
  // Enter at the end, where a transcript has its newest line.
  const next = index < 0 ? controls.at(-1) : controls[index + step];
  // Past the last control, the browser scrolls.
  if (!next) return;
  event.preventDefault();
  next.focus();
}

export const singleTabStop = (label: string) => ({
  role: 'group',
  'aria-label': label,
  tabIndex: 0,
  onKeyDown,
});
