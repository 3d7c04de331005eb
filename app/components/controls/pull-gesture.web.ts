import { swallowPress } from '../core/swallow-press';

/** How far a pointer moves before the drag counts as a pull or as something else. */
const SLOP = 6;

interface PullHandlers {
  onPull(distance: number): void;
  /** A cancelled pull ends with a distance of 0. */
  onRelease(distance: number): void;
}

/** Whether the scroller, and every scroller between it and the touched element, is at its top. */
function isAtTop(scroller: HTMLElement, target: EventTarget | null): boolean {
  for (let node = target as Element | null; node; node = node.parentElement) {
    if (node.scrollTop > 0) return false;
    if (node === scroller) break;
  }
  return true;
}

/** Reports downward drags, by finger or mouse, that start at a scroller's top. Returns a function that stops it. */
export function watchPull(scroller: HTMLElement, { onPull, onRelease }: PullHandlers): () => void {
  let origin: { x: number; y: number } | null = null;
  /** Null until the drag has turned out to be a pull. */
  let distance: number | null = null;

  function start(event: Event, { clientX, clientY }: Touch | MouseEvent) {
    origin = isAtTop(scroller, event.target) ? { x: clientX, y: clientY } : null;
  }

  function move(event: Event, { clientX, clientY }: Touch | MouseEvent) {
    if (!origin) return;
    const across = Math.abs(clientX - origin.x);
    const down = clientY - origin.y;
    if (distance === null) {
      if (Math.hypot(across, down) < SLOP) return;
      if (down <= across) return end(false);
    }
    if (event.cancelable) event.preventDefault();
    getSelection()?.removeAllRanges();
    distance = Math.max(0, down);
    onPull(distance);
  }

  function end(isCompleted: boolean) {
    if (distance !== null) {
      swallowPress();
      onRelease(isCompleted ? distance : 0);
    }
    origin = null;
    distance = null;
  }

  const listening = new AbortController();
  const options = { signal: listening.signal, capture: true, passive: false };
  const onTouch = (handle: typeof start) => (event: TouchEvent) => {
    const [touch, secondTouch] = event.touches;
    if (touch && !secondTouch) handle(event, touch);
    else end(false);
  };
  // Pointer events won't do: the browser cancels them as soon as a finger pans.
  scroller.addEventListener('touchstart', onTouch(start), options);
  scroller.addEventListener('touchmove', onTouch(move), options);
  scroller.addEventListener('touchend', () => end(true), options);
  scroller.addEventListener('touchcancel', () => end(false), options);
  scroller.addEventListener('mousedown', (event) => event.button === 0 && start(event, event), options);
  // Dragging an image or a link would take the mouse away.
  scroller.addEventListener('dragstart', (event) => origin && event.preventDefault(), options);
  addEventListener('mousemove', (event) => move(event, event), options);
  addEventListener('mouseup', () => end(true), options);
  return () => listening.abort();
}
