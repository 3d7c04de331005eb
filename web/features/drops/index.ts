export { useDropsCampaignGroups } from './campaign-groups';
export { type DropsCampaign, DropsCampaignsContext, DropsCampaignsProvider } from './campaigns';
