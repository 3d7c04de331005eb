export { ChannelSkinsDsaSheet, useChannelSkinsDsaSheet } from './dsa-sheet';
export { type ChannelSkin, useChannelSkin, useChannelSkinCampaignActive } from './query';
