import type { ScreenOrientation } from '#app/host';

type Lockable = { lock?(orientation: ScreenOrientation): Promise<void>; unlock?(): void };

/** The screen is the window: turning a phone is giving the page another shape. */
export function createBrowserRotation(onTurn: (orientation: ScreenOrientation) => void) {
  const read = (): ScreenOrientation => (innerWidth > innerHeight ? 'landscape' : 'portrait');
  let orientation = read();
  let isLocked = false;
  addEventListener('resize', () => {
    if (read() === orientation) return;
    orientation = read();
    onTurn(orientation);
  });

  // Browsers turn the page only on a phone and in full screen.
  async function turn(to: ScreenOrientation): Promise<void> {
    await (screen.orientation as Lockable).lock?.(to).catch(() => {});
  }

  return {
    getOrientation: () => orientation,
    isLocked: () => isLocked,
    toggle: () => turn(orientation === 'portrait' ? 'landscape' : 'portrait'),
    lock(to: ScreenOrientation) {
      isLocked = true;
      return turn(to);
    },
    async unlock() {
      isLocked = false;
      (screen.orientation as Lockable).unlock?.();
    },
  };
}
