import { lifecycle } from '../ports';
import { noop } from '../util';
import { patientSpreadMs } from './pace';
import { runAtSharedMoment } from './shared-moment';

const held = new Set<() => void>();
let heldSubjects: readonly unknown[] = [];
let cancelPlan = noop;

/**
 * Call it right before a screen changes on the phones of all viewers, as when a raid moves them. Its parts then ask for their new
 * data by themselves. What picture and chat can do without waits for a random moment within `leastMs`, or within a longer time in
 * a large channel. `subjects` are the ids and logins that the requests may have among their variables.
 */
export function holdRequestsAbout(subjects: readonly string[], leastMs = 0): void {
  cancelPlan();
  heldSubjects = subjects;
  // These are no repeats: a `Retry-After` doesn't hold them back, nor does the first answer after a silence send them. When the
  // service has stalled, all phones get that answer at once.
  const cancelMoment = runAtSharedMoment(0, patientSpreadMs(leastMs), sendHeldRequests);
  const appReturn = lifecycle().subscribe((state) => state === 'active' && sendHeldRequests());
  cancelPlan = () => {
    cancelMoment();
    appReturn.remove();
  };
}

/** Ends the wait. Call it when the viewer touches or opens something, since they may be about to see what is missing. */
export function sendHeldRequests(): void {
  cancelPlan();
  cancelPlan = noop;
  heldSubjects = [];
  for (const send of held) {
    held.delete(send);
    send();
  }
}

/** Whether a request about one of `subjects` has to wait. */
export const isHeldBack = (subjects: readonly unknown[]): boolean =>
  subjects.some((subject) => heldSubjects.includes(subject));

/** Calls back when the wait is over. Returns the function that cancels it. */
export function afterHold(send: () => void): () => void {
  held.add(send);
  return () => void held.delete(send);
}
