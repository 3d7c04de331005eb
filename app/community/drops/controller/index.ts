export { DropsController } from './controller';
export { type DropButton, useFeaturedDrop, useFeaturedDropAction } from './featured';
export { openDropsCampaignsOrWeb, openDropsInventoryOrWeb, openDropsLink, openNimboOrWeb } from './links';
