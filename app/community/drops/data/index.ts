export {
  BADGE_COLLECTION_EARNED_REWARDS_QUERY,
  DAILY_VIEW_DROP_COLLECTION_QUERY,
  PARTNER_CAMPAIGN_SECTIONS_QUERY,
  PARTNER_OWNED_BADGES_QUERY,
} from './collection-queries';
export {
  CHANNEL_DROPS_CAMPAIGNS_QUERY,
  DROPS_CAMPAIGN_GAMES_QUERY,
  DROPS_CHANNEL_CATEGORY_QUERY,
  DROPS_CONTEXT,
  DROPS_SESSION_CAMPAIGNS_QUERY,
} from './queries';
export { type DropsCampaigns, useDropsCampaigns } from './use-drops-campaigns';
export { useProgressionTracks, useTrackSelectionPrompt } from './use-progression-tracks';
