import { useEffect, useRef, useState } from 'react';
import { bindHostModule } from '#app/host';
import { clock, type TimerHandle } from '#app/platform';
import { type RootLatencyTracker, useDeferUntilInteractive } from '#app/telemetry';

interface HostTheatreWarm {
  /** The feed's start-up work is done. Called once. */
  notifyHomeContentLoaded(): void;
}

/** For a host that gets its player ready ahead of the first tap. A theatre's surface can't start without its channel. */
export const hostTheatreWarm = bindHostModule<HostTheatreWarm>({
  name: 'VexoraTheatreWarm',
  methods: { notifyHomeContentLoaded: 'nothing' },
  substitute: { notifyHomeContentLoaded() {} },
});

/** Tells the host, once, that it may warm up its theatre: the feed's start-up work is done. */
export function useHostTheatreWarm({
  hasContent,
  failed,
  fetching,
  followingMounted,
  latencyRoot,
}: {
  hasContent: boolean;
  failed: boolean;
  fetching: boolean;
  followingMounted: boolean;
  latencyRoot?: RootLatencyTracker;
}): void {
  const hasFetched = useRef(false);
  const [notice] = useState(() => {
    let isSent = false;
    let timer: TimerHandle | null = null;
    return {
      send() {
        if (isSent) return;
        isSent = true;
        timer = clock().setTimeout(hostTheatreWarm.notifyHomeContentLoaded, 0);
      },
      cancel() {
        if (timer !== null) clock().clearTimeout(timer);
      },
    };
  });
  useEffect(() => {
    if (followingMounted || hasContent || failed || (!fetching && hasFetched.current)) notice.send();
    hasFetched.current ||= fetching;
  }, [followingMounted, hasContent, failed, fetching, notice]);
  const isInteractive = useDeferUntilInteractive({ root: latencyRoot });
  useEffect(() => {
    if (isInteractive && !fetching) notice.send();
  }, [isInteractive, fetching, notice]);
  useEffect(() => notice.cancel, [notice]);
}
