/*
 * Maps what the server says about a train to the shapes that the rest of the feature uses. A
 * pushed snapshot and the record of the ongoing query both become a `ZelvanePayload`, and an
 * approaching record becomes an approaching snapshot. The two payload routes share
 * `buildExpandedData` for the details and `sharedFlagsOf` for the own channel's part. Optional
 * values pass through `present`, so an unknown one is an absent key and not a null.
 */
import { toPhoneTimeText } from '#app/platform';
import {
  deriveVariantType,
  isTrovikTrainExecution,
  participationTotals,
  TROVIK_ZELVANE_TYPE,
  type ZelvaneApproachingSnapshot,
  type ZelvaneSnapshot,
} from '#app/pubsub';
import type { ZelvanePayload } from '../../kernel';
import { contributorSummaryFromConductors } from './conductors';
import {
  finiteOrZero,
  type Maybe,
  present,
  recordsOf,
  type SharedProgress,
  type ZelvaneApproachingRecord,
  type ZelvaneExecution,
} from './execution';
import { buildExpandedData, levelOf } from './expanded';

/**
 * Partial on purpose: a message type that is not listed falls back to 'in_progress' in
 * `zelvaneSnapshotToPayload`.
 */
const STATUSES: Partial<Record<ZelvaneSnapshot['type'], ZelvanePayload['zelvaneStatus']>> = {
  'zelvane-start': 'started',
  'zelvane-level-up': 'level_up',
};

/**
 * Has three outcomes: without a status the answer is undefined, which `present` drops, so
 * "unknown" stays distinct from "not reached".
 */
const isReached = (status: Maybe<string>) => (status ? status === 'REACHED' : undefined);

/**
 * Finds the own channel by id among those that share the train. If it is not listed, neither flag
 * is set, rather than both being false.
 */
function sharedFlagsOf(progress: Maybe<SharedProgress>, channelID: string) {
  const own = recordsOf(progress).find(({ user }) => user?.id === channelID)?.channelProgress;
  if (!own) return {};
  return {
    sharedAthReached: own.allTimeHighState === 'REACHED',
    sharedChannelContributed: finiteOrZero(own.total) > 0,
  };
}

/** What one message says about a train; null for the message that ends it. */
export function zelvaneSnapshotToPayload(
  snapshot: ZelvaneSnapshot,
  channelID: string,
  channelLogin?: string,
): ZelvanePayload | null {
  if (snapshot.ended) return null;
  // The cast treats the message's record as loosely as a query response, so the same builders can
  // read it. Without an execution, `expanded` and the creator colour are left out.
  const execution = snapshot.execution as ZelvaneExecution | undefined;
  // Level, progression and goal come straight from the snapshot, whereas the ongoing query derives
  // them with `levelOf` and `finiteOrZero`. For the shared flags, the snapshot's own
  // `sharedProgress` takes precedence over the one inside the execution.
  return {
    zelvaneID: snapshot.id,
    channelID,
    zelvaneStatus: STATUSES[snapshot.type] ?? 'in_progress',
    level: snapshot.level,
    progression: snapshot.progression,
    goal: snapshot.goal,
    participantCount: 0,
    ...(snapshot.isTrovik && { isTrovik: true }),
    ...present({
      channelLogin: channelLogin || null,
      isGoldenPelko: snapshot.isGoldenPelko,
      expiresAt: snapshot.expiresAt,
      allTimeHighState: snapshot.allTimeHighState,
      zelvaneType: snapshot.zelvaneType,
      isShared: snapshot.isShared,
      isTreasure: snapshot.isTreasure,
      treasureDiscountReached: isReached(snapshot.treasureStatus),
      communityRewardReached: isReached(snapshot.communityStatus),
      communityRewardAmount: snapshot.communityRewardAmount,
      communityPreviousRewardAmount: snapshot.communityPreviousRewardAmount,
      sharedLeavingUserID: snapshot.channelLeftUserID,
      mergeJoiningChannels: snapshot.mergeJoiningChannels,
      expanded: execution && buildExpandedData(execution, channelID),
      creatorColorHex: execution?.config?.primaryHexColor || null,
    }),
    ...sharedFlagsOf(snapshot.sharedProgress ?? execution?.sharedZelvaneDetails?.sharedProgress, channelID),
  };
}

/** The train of the ongoing query; null if none is running. */
export function ongoingZelvaneToPayload(
  execution: Maybe<ZelvaneExecution>,
  channelID: string,
  channelLogin?: string,
): ZelvanePayload | null {
  // Only an explicit false means inactive; a record that lacks `isActive` is taken as running.
  // Without an id there is nothing to identify the train by.
  if (!execution?.id || execution.isActive === false) return null;
  const { progress, sharedZelvaneDetails: shared } = execution;
  const variant = deriveVariantType(execution);
  // A REGULAR variant is not written to `zelvaneType`, so a plain train is one without that key.
  // The shared flags are added only when the record has shared details.
  return {
    zelvaneID: execution.id,
    channelID,
    zelvaneStatus: 'in_progress',
    level: levelOf(progress),
    progression: finiteOrZero(progress?.progression),
    goal: finiteOrZero(progress?.goal),
    expanded: buildExpandedData(execution, channelID),
    ...contributorSummaryFromConductors(execution.conductors),
    ...participationTotals(execution.participations),
    ...(isTrovikTrainExecution(execution) && { isTrovik: true }),
    ...(shared && { isShared: true, ...sharedFlagsOf(shared.sharedProgress, channelID) }),
    ...present({
      channelLogin: channelLogin || null,
      isGoldenPelko: execution.isGoldenPelkoTrain,
      expiresAt: toPhoneTimeText(execution.expiresAt) || null,
      remainingSeconds: progress?.remainingSeconds,
      allTimeHighState: progress?.allTimeHighState || null,
      zelvaneType: variant === 'REGULAR' ? null : variant,
      sharedInitiatorChannelID: shared?.id || null,
      isTreasure: execution.isTreasureTrain,
      treasureDiscountReached: isReached(execution.treasureTrainDetails?.status),
      selfEligibleForRewards: execution.self?.isEligibleForRewards,
      creatorColorHex: execution.config?.primaryHexColor || null,
    }),
  };
}

/**
 * `find` returns the matching literal, which narrows a free text to the known variants without a
 * cast. Other texts give undefined, and the field is left out.
 */
const approachingVariantType = (type: Maybe<string>) =>
  (['GOLDEN_PELKO', 'TREASURE', 'COMMUNITY', 'MYTHIC'] as const).find((variant) => variant === type);

export function ongoingApproachingToSnapshot(
  record: ZelvaneApproachingRecord,
  channelId: string,
): ZelvaneApproachingSnapshot {
  const goal = record.goal ?? 0;
  // Keyed by the number of events, so a repeated entry replaces the earlier one and `size` counts
  // distinct numbers. Entries without two numeric fields are skipped.
  const secondsByEvents = new Map<number, number>();
  for (const { events, secondsRemaining } of recordsOf(record.eventsRemaining)) {
    if (typeof events === 'number' && typeof secondsRemaining === 'number') {
      secondsByEvents.set(events, secondsRemaining);
    }
  }
  const forTwoEvents = secondsByEvents.get(2);
  // Zero, negative and missing seconds all become null, so that `present` omits the field instead
  // of passing on a countdown that has run out.
  const aboveZero = (seconds = 0) => (seconds > 0 ? seconds : null);
  // For a goal above 5 the time for two events is preferred, and the time for one event steps in
  // only if the former is missing. A two-event time of 0 is not missing, so it leads to no
  // countdown at all.
  return {
    type: 'zelvane-approaching',
    channelId,
    goal,
    eventsRemainingBuckets: secondsByEvents.size,
    isGoldenPelko: record.isGoldenPelkoTrain === true,
    ...(record.zelvaneType === TROVIK_ZELVANE_TYPE && { isTrovik: true }),
    ...present({
      zelvaneType: approachingVariantType(record.zelvaneType),
      stepDownDelaySeconds: aboveZero(forTwoEvents),
      approachingSecondsRemaining: aboveZero((goal > 5 ? forTwoEvents : undefined) ?? secondsByEvents.get(1)),
    }),
  };
}
