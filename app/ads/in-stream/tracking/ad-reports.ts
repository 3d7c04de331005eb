import { useEffect, useState } from 'react';
import {
  joinSubscriptions,
  lifecycle,
  noop,
  onViewerLeave,
  runAtSharedMoment,
  useLatestRef,
} from '#app/platform';

/**
 * How long a report may wait for the next ones. All viewers reach each quarter of an ad together, and a request for each report
 * would be the service's largest load.
 */
const WAIT_MS = 10_000;

/** Sends reports together with those of the next seconds. */
export function createAdReports<Report>(send: (report: Report) => void) {
  let waiting: Report[] = [];
  let cancel = noop;
  function clear(): readonly Report[] {
    cancel();
    const cleared = waiting;
    waiting = [];
    return cleared;
  }
  function flush(): void {
    const due = clear();
    // In one task, so that they share a request.
    for (const report of due) send(report);
  }
  return {
    clear,
    flush,
    add(report: Report): void {
      if (waiting.push(report) === 1) cancel = runAtSharedMoment(0, WAIT_MS, flush);
    },
  };
}

/**
 * Returns a function that adds a report. They leave early with the viewer: when the app leaves the foreground, playback stops, or
 * the theatre closes.
 */
export function useAdReports<Report>(
  isPlaying: boolean,
  send: (report: Report) => void,
): (report: Report) => void {
  const latestSend = useLatestRef(send);
  const [reports] = useState(() => createAdReports<Report>((report) => latestSend.current(report)));
  useEffect(() => {
    const subscription = joinSubscriptions(
      lifecycle().subscribe((state) => state !== 'active' && reports.flush()),
      // They would be sent with the next viewer's login.
      onViewerLeave(reports.clear),
    );
    return () => {
      subscription.remove();
      reports.flush();
    };
  }, [reports]);
  useEffect(() => {
    if (!isPlaying) reports.flush();
  }, [isPlaying, reports]);
  return reports.add;
}
