// No page shows these pieces yet. They run at /wv/dev-only-page?scene=community. What the app shows is in `app/`.

export { useDropsCampaignGroups } from './campaign-groups';
export { type DropsCampaign, DropsCampaignsContext, DropsCampaignsProvider } from './campaigns';
