import type { ApolloClient } from '@apollo/client';
import { hasErroredPath } from '#app/graphql';
import { clock, type PlatformFlags, type TimerHandle, type ViewerId } from '#app/platform';
import {
  canSeeShoutoutHighlight,
  getJitterMaxFromRPS,
  SAFE_DEFAULT_VIEW_COUNT,
  SHOUTOUTS_MAX_CCV,
  SHOUTOUTS_MAX_RPS,
  type ShoutoutEvent,
} from '#app/pubsub';
import { isShoutoutSuppressedByRelationship, SHOUTOUT_RELATIONSHIP_QUERY } from './relationship';

const CAP_FLAG = 'Android-Shoutouts-Ccv-Cap';
const RATE_FLAG = 'Android-Shoutouts-Jitter';

export interface AdmissionInputs {
  client: Pick<ApolloClient, 'query'>;
  flags: Pick<PlatformFlags, 'getInteger'> | null | undefined;
  channelId: string;
  viewerId: ViewerId;
  viewers: number | null;
  excludedIds: ReadonlySet<string>;
  isOff: boolean;
  show(shoutout: ShoutoutEvent): void;
}

/**
 * Decides which shout-outs this viewer sees. A whole audience gets the same message at once, so large ones are sampled
 * and their requests are spread over time. `read` gives the current inputs; each step calls it again.
 */
export function createShoutoutAdmission(read: () => AdmissionInputs) {
  const timers = new Map<string, TimerHandle>();
  /** Raised by `stop`, to drop the responses that are still in flight. */
  let generation = 0;

  async function checkRelationship(shoutout: ShoutoutEvent): Promise<void> {
    const { targetUserID } = shoutout;
    const askedIn = generation;
    const answer = await read()
      .client.query({
        query: SHOUTOUT_RELATIONSHIP_QUERY,
        variables: { targetUserID },
        fetchPolicy: 'network-only',
      })
      .catch(() => null);
    const { isOff, excludedIds, show } = read();
    if (!answer?.data || hasErroredPath(answer.error, ['user']) || askedIn !== generation || isOff) return;
    if (!isShoutoutSuppressedByRelationship(answer.data, targetUserID, excludedIds)) show(shoutout);
  }

  function admit(shoutout: ShoutoutEvent): void {
    const { flags, channelId, viewerId, isOff, show } = read();
    const viewers = read().viewers ?? SAFE_DEFAULT_VIEW_COUNT;
    if (isOff) return;
    if (viewerId === channelId) {
      show(shoutout);
      return;
    }
    if (viewerId === shoutout.targetUserID) return;
    if (!canSeeShoutoutHighlight(viewers, flags?.getInteger(CAP_FLAG, SHOUTOUTS_MAX_CCV))) return;
    if (viewerId) scheduleCheck(shoutout, viewers);
    else show(shoutout);
  }

  function scheduleCheck(shoutout: ShoutoutEvent, viewers: number): void {
    const { shoutoutID } = shoutout;
    const rate = read().flags?.getInteger(RATE_FLAG, SHOUTOUTS_MAX_RPS) ?? SHOUTOUTS_MAX_RPS;
    const pending = timers.get(shoutoutID);
    if (pending !== undefined) clock().clearTimeout(pending);
    const check = () => {
      timers.delete(shoutoutID);
      void checkRelationship(shoutout);
    };
    timers.set(shoutoutID, clock().setTimeout(check, Math.random() * getJitterMaxFromRPS(rate, viewers)));
  }

  return {
    admit,
    stop(): void {
      generation++;
      for (const timer of timers.values()) clock().clearTimeout(timer);
      timers.clear();
    },
  };
}
