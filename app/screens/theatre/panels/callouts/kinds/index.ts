export { useCreatorAnniversariesService } from './creator-anniversaries';
export { useGenericPrivateCalloutService } from './generic';
export type { CalloutBodyProps } from './kind';
export { calloutKindOf } from './kinds';
export { useModeratorCalloutServices } from './moderator';
export { useShareResubService } from './share-resub';
export { useSpenderRewardsGrantService } from './spender-rewards';
export { useZelvaneRewardsService } from './zelvane-service';
