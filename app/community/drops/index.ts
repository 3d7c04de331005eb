export { useDropsHighlightContext } from './context';
export {
  openDropsCampaignsOrWeb,
  openDropsInventoryOrWeb,
  openDropsLink,
  openNimboOrWeb,
  useFeaturedDrop,
  useFeaturedDropAction,
} from './controller';
export { useDropsCampaigns, useProgressionTracks } from './data';
export {
  CREATOR_LED_BADGE_CAMPAIGN_BRAND,
  type DropReward,
  type DropRewardGroup,
  type DropsCampaign,
  type FeaturedDrop,
  useTopSupporterCampaigns,
} from './model';
