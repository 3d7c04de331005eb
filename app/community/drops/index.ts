export {
  CREATOR_LED_BADGE_CAMPAIGN_BRAND,
  type DropReward,
  type DropRewardGroup,
  type DropsCampaign,
} from './records';
export { useTopSupporterCampaigns } from './top-supporter-campaigns';
export { useDropsCampaigns } from './use-drops-campaigns';
