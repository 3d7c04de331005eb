import type { EventLoop } from './event-loop';

/** The app's timers. As on Android, none fires before the host has resumed the app, nor after it has paused it. */
export function createAppTimers(loop: EventLoop) {
  let isPaused = true;
  const overdue = new Map<number, () => void>();

  function whenResumed(id: number, callback: () => void): void {
    if (isPaused) overdue.set(id, callback);
    else callback();
  }

  return {
    ...loop,
    after(ms: number, callback: () => void, repeats = false): number {
      const id = loop.after(ms, () => whenResumed(id, callback), repeats);
      return id;
    },
    nextFrame(callback: (time: number) => void): number {
      const id = loop.nextFrame((time) => whenResumed(id, () => callback(time)));
      return id;
    },
    cancel(id: number): void {
      overdue.delete(id);
      loop.cancel(id);
    },
    pause(): void {
      isPaused = true;
    },
    resume(): void {
      isPaused = false;
      // One of them can cancel another (`TimerManager.cpp`).
      for (const [id, callback] of [...overdue]) if (overdue.delete(id)) loop.run(callback);
    },
  };
}
