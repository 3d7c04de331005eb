export { ChannelSkinsService } from './service';
export { ChannelSkinsRibbon } from './slot';
export { ChannelSkinsRibbonProvider } from './store';
