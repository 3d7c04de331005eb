export {
  getGiftsToUnlock,
  getRemainingSupporters,
  getUnlockSlots,
  type TopSupporterCampaign,
  type TopSupporterData,
  toLeaderboardEntry,
  topSupporterInteractionContext,
} from './campaign';
export { type GifterBadge, selectGifterBadge, useGifterBadges } from './gifter-badges';
export { openCreatorBadgeHelp, openCreatorBadgeTerms } from './links';
export { topSupporterMessages } from './messages';
export { useTopSupporter } from './use-top-supporter';
