import { isGoldenPelkoTrain, type Maybe, present, type ZelvaneExecution } from '#app/community/zelvane/model';
import { toPhoneTimeText } from '#app/platform';
import {
  deriveVariantType,
  isTrovikTrainExecution,
  type ZelvaneApproachingSnapshot,
  type ZelvaneRewardEligibility,
  type ZelvaneSnapshot,
} from '#app/pubsub';

export type ZelvaneOverlayPhase =
  | 'inactive'
  | 'approaching'
  | 'starting'
  | 'level_up'
  | 'in_progress'
  | 'ending'
  | 'ath_reached'
  | 'treasure_reached'
  | 'community_reached';

/** What the player shows of a Zelvane. A transition that changes nothing returns the same record. */
export interface ZelvaneOverlayState {
  state: ZelvaneOverlayPhase;
  level: number;
  /** The fill of the current level. It can exceed 1. */
  progress: number;
  trainID?: string;
  approachingRemaining: number;
  approachingTotalDots: number;
  isGoldenPelko: boolean;
  zelvaneType?: string;
  isTreasure?: boolean;
  isShared?: boolean;
  allTimeHighState?: string;
  treasureDiscountPercentage?: number;
  treasureStatus?: string;
  communityStatus?: string;
  creatorColorHex?: string;
  isEligibleForRewards?: boolean;
  /** The end of the current level, in ISO 8601. */
  expiresAt?: string;
  sharedInitiatorChannelID?: string;
}

export const INACTIVE: ZelvaneOverlayState = {
  state: 'inactive',
  level: 1,
  progress: 0,
  approachingRemaining: 0,
  approachingTotalDots: 2,
  isGoldenPelko: false,
};

const REACHED = 'REACHED';

const PHASES: Partial<Record<ZelvaneSnapshot['type'], ZelvaneOverlayPhase>> = {
  'zelvane-start': 'starting',
  'zelvane-level-up': 'level_up',
  'zelvane-end': 'ending',
};

const fractionOf = (progression: Maybe<number>, goal: Maybe<number>) =>
  goal && goal > 0 ? (progression ?? 0) / goal : 0;

function seededPhase(train: Partial<ZelvaneOverlayState>): ZelvaneOverlayPhase {
  if (train.allTimeHighState === REACHED) return 'ath_reached';
  if (train.treasureStatus === REACHED) return 'treasure_reached';
  return train.communityStatus === REACHED ? 'community_reached' : 'in_progress';
}

/** The record of a train that was running before the viewer arrived; null without one. */
export function overlayStateFromExecution(execution: Maybe<ZelvaneExecution>): ZelvaneOverlayState | null {
  if (!execution?.isActive || isTrovikTrainExecution(execution)) return null;
  const { progress, treasureTrainDetails: treasure, sharedZelvaneDetails: shared } = execution;
  const zelvaneType = deriveVariantType(execution);
  const level = progress?.level?.value ?? 1;
  const details = present({
    trainID: execution.id,
    zelvaneType: zelvaneType === 'REGULAR' ? null : zelvaneType,
    isTreasure: execution.isTreasureTrain || null,
    isShared: shared ? true : null,
    allTimeHighState: progress?.allTimeHighState || null,
    treasureDiscountPercentage: treasure?.discountPercentage,
    treasureStatus: treasure?.status,
    communityStatus: zelvaneType === 'COMMUNITY' ? execution.variantTrainDetails?.status : null,
    creatorColorHex: execution.config?.primaryHexColor || null,
    isEligibleForRewards: execution.self?.isEligibleForRewards,
    expiresAt: toPhoneTimeText(execution.expiresAt) || null,
    sharedInitiatorChannelID: shared?.id || null,
  });
  return {
    ...INACTIVE,
    ...details,
    state: seededPhase(details),
    level: Number.isFinite(level) && level > 0 ? level : 1,
    progress: fractionOf(progress?.progression, progress?.goal),
    isGoldenPelko: isGoldenPelkoTrain({ isGoldenPelko: execution.isGoldenPelkoTrain === true, zelvaneType }),
  };
}

/** Treasure and community goals show once, on the message that reaches them; a record shows on every one. */
function pushedPhase(base: ZelvaneOverlayState, message: ZelvaneSnapshot): ZelvaneOverlayPhase {
  const phase = PHASES[message.type] ?? 'in_progress';
  if (message.ended) return phase;
  if (message.treasureStatus === REACHED && base.treasureStatus !== REACHED) return 'treasure_reached';
  if (message.communityStatus === REACHED && base.communityStatus !== REACHED) return 'community_reached';
  return phase === 'in_progress' && message.allTimeHighState === REACHED ? 'ath_reached' : phase;
}

/** Applies a progress message. It carries only changes, so the rest comes from what is known of the same train. */
export function withProgress(
  shown: ZelvaneOverlayState,
  ongoing: ZelvaneOverlayState | null,
  message: ZelvaneSnapshot,
): ZelvaneOverlayState {
  const base = [shown, ongoing].find((known) => known?.trainID === message.id) ?? INACTIVE;
  const merged = {
    ...base,
    ...present({
      zelvaneType: message.zelvaneType,
      isGoldenPelko: message.isGoldenPelko,
      isTreasure: message.isTreasure,
      isShared: message.isShared,
      allTimeHighState: message.allTimeHighState,
      treasureDiscountPercentage: message.treasureDiscountPercentage,
      treasureStatus: message.treasureStatus,
      communityStatus: message.communityStatus,
      expiresAt: message.expiresAt,
    }),
  };
  return {
    ...merged,
    state: pushedPhase(base, message),
    trainID: message.id,
    level: message.level,
    progress: fractionOf(message.progression, message.goal),
    isGoldenPelko: isGoldenPelkoTrain(merged),
  };
}

/**
 * Keeps what a message has announced, such as a start, when the query answers later: the answer only knows that the train
 * runs. Null if the answer says all.
 */
export function withAnswer(
  shown: ZelvaneOverlayState,
  answer: ZelvaneOverlayState | null,
): ZelvaneOverlayState | null {
  if (shown.state === 'ending') return answer ? null : shown;
  const isSame = answer?.trainID === shown.trainID && answer?.level === shown.level;
  return answer && isSame ? { ...answer, state: shown.state } : null;
}

/** A Trovik shares the Zelvane's topics, but has no display here. It clears all but another train. */
export const withTrovik = (shown: ZelvaneOverlayState, trovikID?: string): ZelvaneOverlayState =>
  shown.trainID === undefined || shown.trainID === trovikID ? INACTIVE : shown;

export function withApproach(
  shown: ZelvaneOverlayState,
  message: ZelvaneApproachingSnapshot,
  dots: { remaining: number; total: number },
): ZelvaneOverlayState {
  if (shown.state !== 'inactive' && shown.state !== 'approaching') return shown;
  const isGoldenPelko = isGoldenPelkoTrain(message);
  const isSame =
    shown.approachingRemaining === dots.remaining &&
    shown.approachingTotalDots === dots.total &&
    shown.isGoldenPelko === isGoldenPelko;
  return isSame ? shown : approachingState(dots, isGoldenPelko);
}

export const approachingState = (
  dots: { remaining: number; total: number },
  isGoldenPelko: boolean,
): ZelvaneOverlayState => ({
  ...INACTIVE,
  state: 'approaching',
  approachingRemaining: dots.remaining,
  approachingTotalDots: dots.total,
  isGoldenPelko,
});

export const withStepDown = (shown: ZelvaneOverlayState): ZelvaneOverlayState =>
  shown.approachingRemaining === 2 ? { ...shown, approachingRemaining: 1 } : shown;

export const withEligibility = (
  shown: ZelvaneOverlayState,
  { zelvaneID, isEligibleForRewards }: ZelvaneRewardEligibility,
): ZelvaneOverlayState =>
  shown.trainID === zelvaneID && shown.isEligibleForRewards !== isEligibleForRewards
    ? { ...shown, isEligibleForRewards }
    : shown;
