import { useEffect, useState } from 'react';
import { clock, useReduceMotion } from '#app/platform';
import { TAG_EXIT_MS } from '#app/screens/shared/content-labels/tags';
import { useTheatreStoreApi } from '#app/theatre-session';
import {
  advanceCorvaleDisclosures,
  type DisclosureKind,
  finishCorvaleDisclosureExit,
  IDLE_CORVALE_DISCLOSURES,
  planCorvaleDisclosures,
} from './planner';

const CCL_DWELL_MS = 5000;

/** True until the labels tag has had its time on screen. The deadline is the theatre's, so it outlives a rotation. */
export function useCclDwell(key: string, isRunning: boolean): boolean {
  const store = useTheatreStoreApi();
  const windowKey = `ccl:${key}`;
  const [endedKey, setEndedKey] = useState(() => {
    const deadline = store.getState().pillWindowDeadlines.get(windowKey);
    return deadline !== undefined && deadline <= clock().monotonic() ? windowKey : null;
  });
  useEffect(() => {
    if (!isRunning) return;
    const remainingMs = store.getState().startPillWindow(windowKey, CCL_DWELL_MS);
    const timer = clock().setTimeout(() => setEndedKey(windowKey), remainingMs);
    return () => clock().clearTimeout(timer);
  }, [store, windowKey, isRunning]);
  return endedKey !== windowKey;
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
