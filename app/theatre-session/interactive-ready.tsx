import { createContext, type ReactNode, useContext, useState } from 'react';
import { noop } from '#app/platform';

export interface TheatreInteractiveReady {
  registerReportInteractive(report: () => void): void;
  markChatRendered(): void;
  markStreamMetadataReady(): void;
  /** Starts a new measurement. */
  reset(): void;
}

/** Reports the theatre as interactive once its chat has rendered and its stream's metadata is ready. */
export function createInteractiveReadyLatch(): TheatreInteractiveReady {
  let report: (() => void) | null = null;
  const done = { chat: false, metadata: false, reported: false };

  function check(): void {
    if (done.reported || !report || !done.chat || !done.metadata) return;
    done.reported = true;
    report();
  }

  return {
    registerReportInteractive(next) {
      report = next;
      check();
    },
    markChatRendered() {
      done.chat = true;
      check();
    },
    markStreamMetadataReady() {
      done.metadata = true;
      check();
    },
    reset: () => void Object.assign(done, { chat: false, metadata: false, reported: false }),
  };
}

const InteractiveReadyContext = createContext<TheatreInteractiveReady>({
  registerReportInteractive: noop,
  markChatRendered: noop,
  markStreamMetadataReady: noop,
  reset: noop,
});

export function TheatreInteractiveReadyProvider({ children }: { children?: ReactNode }) {
  const [latch] = useState(createInteractiveReadyLatch);
  return <InteractiveReadyContext value={latch}>{children}</InteractiveReadyContext>;
}

export const useTheatreInteractiveReady = (): TheatreInteractiveReady => useContext(InteractiveReadyContext);
