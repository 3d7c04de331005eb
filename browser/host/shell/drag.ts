/** A press that moves less than this is a tap. */
const SLOP_PX = 6;

/** Called when a drag starts. Returns the handler for its moves, which gets the distance from the press. */
type StartDrag = () => (dx: number, dy: number) => void;

/** Makes an element draggable until the signal aborts. Taps still reach what is inside it. */
export function followDrags(target: HTMLElement, signal: AbortSignal, start: StartDrag): void {
  let press: PointerEvent | null = null;
  let move: ReturnType<StartDrag> | null = null;
  const options = { capture: true, signal };

  target.addEventListener(
    'pointerdown',
    (event) => {
      if (event.isPrimary && event.button === 0) press = event;
    },
    options,
  );
  addEventListener(
    'pointermove',
    ({ pointerId, clientX, clientY }) => {
      if (press?.pointerId !== pointerId) return;
      const dx = clientX - press.clientX;
      const dy = clientY - press.clientY;
      if (!move && Math.hypot(dx, dy) < SLOP_PX) return;
      // With the pointer captured, the release doesn't click the button under it.
      target.setPointerCapture(pointerId);
      move ??= start();
      move(dx, dy);
    },
    options,
  );
  for (const end of ['pointerup', 'pointercancel']) {
    addEventListener(
      end,
      () => {
        press = null;
        move = null;
      },
      options,
    );
  }
}
