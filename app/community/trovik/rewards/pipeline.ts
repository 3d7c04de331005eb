import type { NewCallout, RewardItem } from '#app/callouts';
import { clock, parseTime, parseTimeOrZero, toPhoneTimeText, type ViewerId } from '#app/platform';
import type { ZelvaneRewardEligibility, ZelvaneRewardsMessage, ZelvaneSnapshot } from '#app/pubsub';
import {
  isLiveTrovikExecution,
  type OngoingExecution,
  type TrovikOutro,
  trovikBreakerFromSnapshot,
  trovikOutro,
  trovikRewardCalloutDelayMs,
  trovikRewardGrantGraceMs,
  trovikSnapshotHits,
} from '../model';
import { TROVIK_FALLBACK_REWARDS, toTrovikRewardItem, trovikRewardsCallout } from './items';

type Cancel = () => void;

export interface TrovikRewardsPipelineRefs {
  trovikTrainId: string | null;
  /** When that execution runs out, in ISO 8601. */
  expiresAt: string | undefined;
  /** The last execution whose end was handled. */
  rewardedTrovikID: string | null;
  namedBreakerTrovikID: string | null;
  pendingPushes: Set<Cancel>;
  /** The granted rewards by execution id. A grant can arrive before or after the end. */
  grantedRewards: Map<string, RewardItem[]>;
  /** The callout that is due, and waits for its grant. */
  grantWait: { trovikID: string; onGrant(): void } | null;
  rewardEligibility: Map<string, boolean>;
}

interface SnapshotOptions {
  pushCallout(entry: NewCallout): void;
  scheduleTimeout(run: () => void, ms: number): Cancel;
  onTrovikTrain?(trovikID: string): void;
  /** Replaces the wait for the card's reward beat; for simulators. */
  delayMsOverride?: number;
  /** Creates the callout's key; for simulators that replay an execution, because the queue takes each key only once. */
  keyFactory?(): string;
  /** Whether to push the callout. Default: true. */
  pushesCallout?: boolean;
}

export const createTrovikRewardsPipelineRefs = (): TrovikRewardsPipelineRefs => ({
  trovikTrainId: null,
  expiresAt: undefined,
  rewardedTrovikID: null,
  namedBreakerTrovikID: null,
  pendingPushes: new Set(),
  grantedRewards: new Map(),
  grantWait: null,
  rewardEligibility: new Map(),
});

export function resetTrovikRewardsPipeline(refs: TrovikRewardsPipelineRefs): void {
  for (const cancel of refs.pendingPushes) cancel();
  Object.assign(refs, createTrovikRewardsPipelineRefs());
}

export function defaultSchedule(run: () => void, ms: number): Cancel {
  const timer = clock().setTimeout(run, ms);
  return () => clock().clearTimeout(timer);
}

/** Starts a timer that a reset cancels. */
function schedule(
  refs: TrovikRewardsPipelineRefs,
  options: SnapshotOptions,
  ms: number,
  run: () => void,
): Cancel {
  const cancel = options.scheduleTimeout(() => {
    refs.pendingPushes.delete(cancel);
    run();
  }, ms);
  refs.pendingPushes.add(cancel);
  return () => {
    refs.pendingPushes.delete(cancel);
    cancel();
  };
}

/** Pushes the callout with the granted rewards, or with the fallback once the grace for the grant has passed. */
function deliver(
  id: string,
  outro: TrovikOutro,
  refs: TrovikRewardsPipelineRefs,
  options: SnapshotOptions,
): void {
  const isRewarded = () => outro === 'burst' || refs.rewardEligibility.get(id) === true;
  function push(): void {
    if (refs.grantWait?.trovikID === id) refs.grantWait = null;
    if (!isRewarded()) return;
    const key = options.keyFactory?.() ?? `trovik-rewards:${id}`;
    const rewards = refs.grantedRewards.get(id) ?? TROVIK_FALLBACK_REWARDS[outro];
    options.pushCallout(trovikRewardsCallout(id, key, outro, rewards));
  }
  if (!isRewarded()) return;
  if (refs.grantedRewards.has(id)) {
    push();
    return;
  }
  const cancelGrace = schedule(refs, options, trovikRewardGrantGraceMs(outro), push);
  refs.grantWait = {
    trovikID: id,
    onGrant() {
      cancelGrace();
      push();
    },
  };
}

/** Schedules one callout for a Trovik's end, timed to the card's reward beat. */
export function applyTrovikRewardsSnapshot(
  snapshot: ZelvaneSnapshot,
  refs: TrovikRewardsPipelineRefs,
  options: SnapshotOptions,
): void {
  const { id } = snapshot;
  if (snapshot.isTrovik) {
    refs.trovikTrainId = id;
    options.onTrovikTrain?.(id);
  }
  if (refs.trovikTrainId === id) refs.expiresAt = snapshot.expiresAt ?? refs.expiresAt;
  const isHandled = refs.rewardedTrovikID === id;
  if (trovikBreakerFromSnapshot(snapshot) || (isHandled && trovikSnapshotHits(snapshot).length > 0))
    refs.namedBreakerTrovikID = id;
  if (refs.trovikTrainId === id && snapshot.ended)
    scheduleCallout(id, trovikOutro(snapshot.endReason), refs, options);
}

/** Schedules the callout of a Trovik whose end message was missed. One that is gone before its time has been broken. */
export function applyMissedTrovikEnd(
  execution: OngoingExecution | null,
  refs: TrovikRewardsPipelineRefs,
  options: SnapshotOptions,
): void {
  const { trovikTrainId: id, expiresAt } = refs;
  if (!id || (execution?.id === id && isLiveTrovikExecution(execution))) return;
  const endedAtMs = (execution?.id === id && parseTime(toPhoneTimeText(execution.endedAt))) || clock().now();
  scheduleCallout(id, endedAtMs < parseTimeOrZero(expiresAt) ? 'burst' : 'expired', refs, options);
}

/** Schedules one callout for each Trovik. */
function scheduleCallout(
  id: string,
  outro: TrovikOutro,
  refs: TrovikRewardsPipelineRefs,
  options: SnapshotOptions,
): void {
  if (refs.rewardedTrovikID === id) return;
  refs.rewardedTrovikID = id;
  if (options.pushesCallout === false) return;

  // Read again after each wait: a breaker named after the end adds a beat.
  const delayMs = () =>
    options.delayMsOverride ?? trovikRewardCalloutDelayMs(outro, refs.namedBreakerTrovikID === id);
  function waitFrom(elapsedMs: number): void {
    const dueMs = Math.max(elapsedMs, delayMs());
    schedule(refs, options, dueMs - elapsedMs, () =>
      delayMs() > dueMs ? waitFrom(dueMs) : deliver(id, outro, refs, options),
    );
  }
  waitFrom(0);
}

export function applyTrovikRewardsGrant(
  { data }: ZelvaneRewardsMessage,
  refs: TrovikRewardsPipelineRefs,
  { channelID }: { channelID: string | undefined },
): void {
  if (!channelID || data.channel_id !== channelID) return;
  const rewards = data.rewards.flatMap((reward) => toTrovikRewardItem(reward) ?? []);
  if (rewards.length === 0) return;
  refs.grantedRewards.set(data.zelvane_id, rewards);
  if (refs.grantWait?.trovikID === data.zelvane_id) refs.grantWait.onGrant();
}

export function applyTrovikRewardEligibility(
  { zelvaneID, userID, isEligibleForRewards }: ZelvaneRewardEligibility,
  refs: TrovikRewardsPipelineRefs,
  { currentUserID }: { currentUserID: ViewerId },
): void {
  if (currentUserID && userID === currentUserID) refs.rewardEligibility.set(zelvaneID, isEligibleForRewards);
}

/** Recognises a Trovik that began before the viewer arrived. Eligibility from a push message wins over the query's. */
export function applyOngoingTrovikRewards(
  execution: OngoingExecution | null | undefined,
  refs: TrovikRewardsPipelineRefs,
  { onTrovikTrain }: Pick<SnapshotOptions, 'onTrovikTrain'> = {},
): void {
  if (!execution || !isLiveTrovikExecution(execution)) return;
  const { id, self } = execution;
  refs.trovikTrainId = id;
  refs.expiresAt = toPhoneTimeText(execution.expiresAt) ?? undefined;
  onTrovikTrain?.(id);
  const isEligible = self?.isEligibleForRewards;
  if (typeof isEligible === 'boolean' && !refs.rewardEligibility.has(id))
    refs.rewardEligibility.set(id, isEligible);
}
