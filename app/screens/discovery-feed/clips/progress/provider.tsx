/*
 * Shares the active clip's progress through separate contexts, split by how often they change. The
 * publisher stays the same object, so a card that only writes isn't rendered by reports. Position
 * goes through a ref, and the rest through state that renders the bar.
 */
import { createContext, type ReactNode, type RefObject, useContext, useState } from 'react';
import { useFlagBoolean } from '#app/platform';

const SCRUB_BAR_FLAG = 'pemmaro-clips-mdf-scrubbar';

/**
 * Position is left out on purpose of this state, since each change here renders its readers.
 */
export interface ActiveClipProgress {
  clipId: string;
  /** The clip's duration in seconds. */
  duration: number;
  playing: boolean;
  rate: number;
  visible: boolean;
}

interface ClipProgressPublisher {
  /** The active clip's position in seconds. Writing it renders nothing. */
  positionRef: RefObject<number>;
  updatePosition(seconds: number): void;
  report(progress: ActiveClipProgress): void;
  /** Clears the progress, unless another clip has reported since. */
  release(clipId: string): void;
}

const ScrubbingEnabledContext = createContext(false);
const PublisherContext = createContext<ClipProgressPublisher | null>(null);
const ActiveProgressContext = createContext<ActiveClipProgress | null>(null);

export const useClipScrubbingEnabled = () => useContext(ScrubbingEnabledContext);
/**
 * Null outside the provider, so callers must check.
 */
export const useClipProgressPublisher = () => useContext(PublisherContext);
export const useActiveClipProgress = () => useContext(ActiveProgressContext);

/** Carries the active clip's progress from its card to the feed's one progress bar. */
export function ClipProgressProvider({ children }: { children?: ReactNode }) {
  const [progress, setProgress] = useState<ActiveClipProgress | null>(null);
  const [publisher] = useState((): ClipProgressPublisher => {
    const positionRef = { current: 0 };
    // This outlasts a release, so a clip that reports again with no other in between keeps its
    // position.
    let lastClipId: string | undefined;
    return {
      positionRef,
      updatePosition(seconds) {
        positionRef.current = seconds;
      },
      report(next) {
        // The reset comes before the state change, so a bar mounted for the new clip starts at 0.
        // If clip A stood at 12 seconds, B's first report clears that, but B's later reports leave
        // the position alone.
        if (next.clipId !== lastClipId) positionRef.current = 0;
        lastClipId = next.clipId;
        setProgress(next);
      },
      // Cards may hand over in either order. If B reports before A releases, the active id is B
      // and stays. The updater form compares with the newest report, even one not rendered yet.
      release: (clipId) => setProgress((active) => (active?.clipId === clipId ? null : active)),
    };
  });
  return (
    <ScrubbingEnabledContext.Provider value={useFlagBoolean(SCRUB_BAR_FLAG, false)}>
      <PublisherContext.Provider value={publisher}>
        <ActiveProgressContext.Provider value={progress}>{children}</ActiveProgressContext.Provider>
      </PublisherContext.Provider>
    </ScrubbingEnabledContext.Provider>
  );
}
