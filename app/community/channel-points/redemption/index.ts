export { cooldownEndOf, useRewardAvailability } from './availability';
export { PointsRedeemConfirm } from './confirm-sheet';
export { PointsIneligibleSheet } from './ineligible-sheet';
export { RequirementsChangedNotice, Shortfall } from './notices';
export { useCustomPowerUpsDisclaimer } from './power-up-disclaimer';
export { isSubsOnlyBypass, priceOf } from './reward-kinds';
export { RewardPicture } from './reward-picture';
export { useInputReward } from './use-input-reward';
export { useRewardRedemption } from './use-reward-redemption';
