import { useEffect, useState } from 'react';
import { clock, useReduceMotion } from '#app/platform';
import { TAG_EXIT_MS } from '#app/screens/shared/content-labels/tags';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import {
  advanceCorvaleDisclosures,
  type DisclosureKind,
  finishCorvaleDisclosureExit,
  IDLE_CORVALE_DISCLOSURES,
  planCorvaleDisclosures,
} from './planner';

const CCL_DWELL_MS = 5000;

/**
 * True until the stream's labels tag has been on screen for its whole time. An ad or the small player interrupts it, and
 * it starts over. The theatre's store remembers that it is done, also after a rotation.
 */
export function useCclDwell(streamId: string | undefined, isShowing: boolean): boolean {
  const store = useTheatreStoreApi();
  const windowKey = `ccl:${streamId}`;
  const isDone = useTheatreSelector((state) => state.pillWindowDeadlines.has(windowKey));
  useEffect(() => {
    if (!isShowing || isDone) return;
    // A window that has ended doesn't reopen.
    const finish = () => store.getState().startPillWindow(windowKey, 0);
    const timer = clock().setTimeout(finish, CCL_DWELL_MS);
    return () => clock().clearTimeout(timer);
  }, [store, windowKey, isShowing, isDone]);
  return !isDone;
}

/** Which tag shows now: first the labels tag, for its minimum time, then the paid-promotion tag. */
export function useDisclosureTurn(cclOwesDwell: boolean, isBranded: boolean) {
  const animateExit = !useReduceMotion();
  const [stored, setStored] = useState(IDLE_CORVALE_DISCLOSURES);
  const { showCcl, holdPaidPromotion } = planCorvaleDisclosures(stored, { cclOwesDwell, animateExit });
  const paid: DisclosureKind | null = isBranded && !holdPaidPromotion ? 'paidPromotion' : null;
  const state = advanceCorvaleDisclosures(stored, showCcl ? 'ccl' : paid, animateExit);
  if (state !== stored) setStored(state);

  const { drawn, exiting, exitSerial } = state;
  useEffect(() => {
    if (exiting === null) return;
    const finish = () => setStored((current) => finishCorvaleDisclosureExit(current, exitSerial));
    const timer = clock().setTimeout(finish, TAG_EXIT_MS);
    return () => clock().clearTimeout(timer);
  }, [exiting, exitSerial]);
  return { drawn, animateExit };
}
