import { clock } from '../ports';
import { noop, scheduleDeadline } from '../util';

// Before it carries out a request, the service may want a step of the viewer: a verification, a password, a look at a
// notice. The GraphQL client reports these steps, so that nobody gives up a request that waits for the viewer.

/** A request that `outcomeOfRequest` has sent. */
export interface FollowedRequest {
  /** Whether the viewer didn't pass a step, so that the service hasn't carried out the request. */
  isDeclined: boolean;
}

let beingSent: FollowedRequest | undefined;
let openSteps = 0;
let lastStepEndedAt = 0;

/** The request on whose behalf this code runs. Ask before anything asynchronous: it is known only while being sent. */
export const requestBeingSent = (): FollowedRequest | undefined => beingSent;

/** Calls `send` on behalf of a request. One that is sent within another belongs to that. */
export function sendFollowed<Response>(
  send: () => Promise<Response>,
): [request: FollowedRequest, response: Promise<Response>] {
  const outer = beingSent;
  const request = outer ?? { isDeclined: false };
  beingSent = request;
  // Also turns an exception into a rejection.
  const response = (async () => send())();
  beingSent = outer;
  return [request, response];
}

/** Starts a step of the viewer. Call the returned function when it is over. */
export function beginViewerStep(request?: FollowedRequest): (isPassed: boolean) => void {
  openSteps++;
  return (isPassed) => {
    openSteps--;
    lastStepEndedAt = clock().now();
    if (request && !isPassed) request.isDeclined = true;
  };
}

/** How long a phone that returns needs to read a response. In the background it has held it, together with all timers. */
const READING_MS = 500;

/**
 * Calls `onDue` once the service has had `limitMs` for a response, not counting the time that it waits for the viewer.
 * Returns a function that cancels it.
 */
export function scheduleResponseLimit(limitMs: number, onDue: () => void): () => void {
  let cancel = noop;
  function start(startedAt: number): void {
    cancel = scheduleDeadline(startedAt + limitMs, () => {
      const lastStepAt = openSteps > 0 ? clock().now() : lastStepEndedAt;
      const lateMs = clock().now() - startedAt - limitMs;
      if (lastStepAt > startedAt) start(lastStepAt);
      else if (lateMs > READING_MS) cancel = scheduleDeadline(clock().now() + READING_MS, onDue);
      else onDue();
    });
  }
  start(clock().now());
  return () => cancel();
}
