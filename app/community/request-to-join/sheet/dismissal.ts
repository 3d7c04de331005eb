import { isQueueTerminal } from '#app/pubsub';

export interface SheetDismissStep {
  seenLive: boolean;
}

/** The sheet closes itself when a queue that it has seen goes away, but waits for one that it hasn't seen yet. */
export function stepSheetDismiss(
  previous: SheetDismissStep,
  isOpen: boolean,
  status: string | undefined,
): { next: SheetDismissStep; dismiss: boolean } {
  if (!isOpen) return { next: { seenLive: false }, dismiss: false };
  if (status !== undefined && !isQueueTerminal(status)) return { next: { seenLive: true }, dismiss: false };
  return { next: previous, dismiss: previous.seenLive };
}
