import { swallowPress } from '../core/swallow-press';
import type { VerticalDragHandlers } from './vertical-drag-props';

/** How far a pointer moves before the drag counts as vertical or sideways. */
const SLOP = 6;
/** A pointer that has rested this long is let go without velocity. */
const REST_MS = 100;

interface Handlers extends Omit<VerticalDragHandlers, 'onBegin'> {
  onBegin(target: EventTarget | null): void;
}

interface Drag {
  x: number;
  y: number;
  translation: number;
  velocity: number;
  movedAt: number;
  isVertical: boolean;
  wasTaken: boolean;
}

/** Reports vertical drags on an element, by finger or mouse. Returns a function that stops watching. */
export function watchVerticalDrag(element: HTMLElement, handlers: Handlers): () => void {
  let drag: Drag | null = null;

  function start({ target, timeStamp: movedAt }: Event, { clientX: x, clientY: y }: Touch | MouseEvent) {
    cancel();
    drag = { x, y, translation: 0, velocity: 0, movedAt, isVertical: false, wasTaken: false };
    handlers.onBegin(target);
  }

  function move(event: Event, { clientX, clientY }: Touch | MouseEvent) {
    if (!drag) return;
    const translation = clientY - drag.y;
    if (!drag.isVertical) {
      const across = Math.abs(clientX - drag.x);
      if (Math.hypot(across, translation) < SLOP) return;
      if (Math.abs(translation) <= across) return cancel();
      drag.isVertical = true;
    }
    const elapsed = event.timeStamp - drag.movedAt;
    if (elapsed > 0) drag.velocity = ((translation - drag.translation) / elapsed) * 1000;
    drag.translation = translation;
    drag.movedAt = event.timeStamp;
    if (!handlers.onUpdate(translation)) return;
    drag.wasTaken = true;
    if (event.cancelable) event.preventDefault();
    getSelection()?.removeAllRanges();
  }

  function release({ timeStamp }: Event) {
    if (drag?.wasTaken) swallowPress();
    if (drag?.isVertical)
      handlers.onEnd(drag.translation, timeStamp - drag.movedAt < REST_MS ? drag.velocity : 0);
    cancel();
  }

  function cancel() {
    if (!drag) return;
    drag = null;
    handlers.onFinalize();
  }

  const listening = new AbortController();
  const options = { signal: listening.signal, capture: true, passive: false };
  const onTouch = (handle: typeof start) => (event: TouchEvent) => {
    const [touch, secondTouch] = event.touches;
    if (touch && !secondTouch) handle(event, touch);
    else cancel();
  };
  // Pointer events won't do: the browser cancels them as soon as a finger pans.
  element.addEventListener('touchstart', onTouch(start), options);
  element.addEventListener('touchmove', onTouch(move), options);
  element.addEventListener('touchend', release, options);
  element.addEventListener('touchcancel', cancel, options);
  element.addEventListener('mousedown', (event) => event.button === 0 && start(event, event), options);
  // Dragging an image or a link would take the mouse away.
  element.addEventListener('dragstart', (event) => drag && event.preventDefault(), options);
  addEventListener('mousemove', (event) => move(event, event), options);
  addEventListener('mouseup', release, options);
  return () => {
    listening.abort();
    cancel();
  };
}
