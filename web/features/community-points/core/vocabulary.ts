/*
 * Names the fixed strings of channel points events, redemption states and subscription tiers, with
 * a helper for reward keys. The event and status objects share their names with union types of
 * their values, so one import serves as both.
 */
import type { ValueOf } from '#web/core-ui/theme';

export const ChannelPointsEventType = {
  CHEER: 'CHEER',
  CLAIM: 'CLAIM',
  FOLLOW: 'FOLLOW',
  PREDICTION: 'PREDICTION',
  AURIX_SUB: 'AURIX_SUB',
  RAID: 'RAID',
  REFUND: 'REFUND',
  SUB_GIFT: 'SUB_GIFT',
  WATCH: 'WATCH',
  WATCH_STREAK: 'WATCH_STREAK',
} as const;
export type ChannelPointsEventType = ValueOf<typeof ChannelPointsEventType>;

export const RedemptionStatus = {
  ACTION_TAKEN: 'ACTION_TAKEN',
  CANCELED: 'CANCELED',
  FULFILLED: 'FULFILLED',
  REPORTED: 'REPORTED',
  UNFULFILLED: 'UNFULFILLED',
} as const;
export type RedemptionStatus = ValueOf<typeof RedemptionStatus>;

/**
 * Tiers arrive as strings, so "2000" gives 2.
 */
export const SUB_TIER_NUMBERS = { '1000': 1, '2000': 2, '3000': 3 } as const;

/** The key by which one page asks another to open the reward center. */
export const channelPointsShouldOpenRewardCenter = 'channelPointsShouldOpenRewardCenter';

/**
 * Id "12" with the type "CELEBRATION" gives "12:CELEBRATION".
 */
export const rewardEventKey = (id: string, message: { reward_type: string }): string =>
  `${id}:${message.reward_type}`;
