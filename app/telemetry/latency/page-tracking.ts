import { useCallback, useEffect, useRef, useState } from 'react';
import { getAppStateVisibilitySource, type HostVisibility } from '#app/host';
import { useAppLaunchDestination } from '#app/navigation';
import {
  consumeAppLaunch,
  consumeHostSpinup,
  consumeLandingPage,
  getAppLaunchTime,
  markRuntimeReady,
  peekAppLaunch,
} from '#app/platform';
import { useLatencyRoot } from './bindings';
import type { LatencyRootContext, RootLatencyTracker } from './root-tracker';

/** Reports how long the host took to start the script layer. The host's record is handed out once. */
export function flushHostSpinup(root: RootLatencyTracker): void {
  markRuntimeReady();
  const spinup = consumeHostSpinup();
  if (!spinup) return;
  const { start, bundleEvalStart, end } = spinup;
  const spans = [
    ['host_spinup', 'Host spin-up', start, end],
    ['host_native_bringup', 'Host native bring-up', start, bundleEvalStart],
    ['host_bundle_evaluation', 'Host bundle evaluation', bundleEvalStart, end],
  ] as const;
  for (const [key, label, startTimestamp, endTimestamp] of spans) {
    root.reportCustomEvent({ key, group: 'startup', label, startTimestamp, endTimestamp });
  }
}

export interface PageTrackingOptions
  extends Pick<LatencyRootContext, 'pageComponentName' | 'destination' | 'location' | 'isFromDeeplink'> {
  /** Where the host reports whether it shows this page. Other pages are visible while the app is in the foreground. */
  reportedVisibility?: HostVisibility;
}

function createContext(
  { reportedVisibility, ...page }: PageTrackingOptions,
  isLaunchDestination: boolean,
): LatencyRootContext {
  const host = reportedVisibility?.isAvailable ? reportedVisibility : undefined;
  return {
    ...page,
    visibility: host ?? getAppStateVisibilitySource(),
    appInitStartTime: getAppLaunchTime(),
    ...(isLaunchDestination && {
      consumeAppLaunch,
      peekAppLaunch,
      consumeLandingPage,
      hasLostVisibilityDuringLaunch: host?.hasLostVisibilityDuringLaunch,
    }),
  };
}

/** The latency root of a tracked page, with what its parts call as they get ready. */
export function usePageTracking(options: PageTrackingOptions) {
  // The launch of an app that went to another surface isn't this page's to measure.
  const isLaunchDestination = useAppLaunchDestination() !== false;
  const [context] = useState(() => createContext(options, isLaunchDestination));
  const latencyRoot = useLatencyRoot(context);
  useEffect(() => flushHostSpinup(latencyRoot), [latencyRoot]);
  const markInteractive = useCallback(() => latencyRoot.reportInteractive(), [latencyRoot]);
  const marked = useRef(new Set<string>());
  /**
   * Reports how long the viewer has waited for a milestone, from the start of the page's cycle. Only its first call for a
   * name reports: the milestone's data changes long after the wait is over.
   */
  const mark = useCallback(
    (name: string) => {
      if (marked.current.has(name)) return;
      marked.current.add(name);
      latencyRoot.reportCustomEvent({
        key: name,
        group: 'page_mark',
        label: name,
        startTimestamp: latencyRoot.startTimestamp,
      });
    },
    [latencyRoot],
  );
  return { latencyRoot, markInteractive, mark };
}
