import { createViewerKeyedMap, useKeyedValue } from '../../kernel';

interface RtjInQueueEntry {
  /** Whether the viewer is in the queue, as all surfaces show it. */
  inQueue: boolean;
  /** The value that the service last reported. */
  lastServer: boolean;
}

/** Whether the viewer is in a queue, by queue id. Process-wide, so that card, button and sheet change together. */
const entries = createViewerKeyedMap<RtjInQueueEntry>();

/** Records the viewer's own request or withdrawal, ahead of the service. */
export function setRtjInQueue(queueID: string, inQueue: boolean): void {
  const entry = entries.get(queueID);
  if (entry?.inQueue !== inQueue) entries.set(queueID, { inQueue, lastServer: entry?.lastServer ?? inQueue });
}

/** Records the service's value. A repeat of its last one doesn't undo the viewer's change. */
export function reconcileRtjInQueue(queueID: string, inQueue: boolean): void {
  if (entries.get(queueID)?.lastServer !== inQueue) entries.set(queueID, { inQueue, lastServer: inQueue });
}

/** Undoes the viewer's own change and returns what stands: the service's last value, which a push may have renewed. */
export function revertRtjInQueue(queueID: string): boolean {
  const entry = entries.get(queueID);
  if (entry) entries.set(queueID, { ...entry, inQueue: entry.lastServer });
  return entry?.lastServer ?? false;
}

export const clearRtjInQueue = (queueID: string): void => entries.set(queueID, undefined);

export const peekRtjInQueue = (queueID: string, fallback: boolean): boolean =>
  entries.get(queueID)?.inQueue ?? fallback;

export const useRtjInQueue = (queue: { queueID: string; isViewerInQueue: boolean } | null): boolean =>
  useKeyedValue(entries, queue?.queueID ?? '')?.inQueue ?? queue?.isViewerInQueue ?? false;

export const __resetRtjQueueStore = entries.reset;
