export { PortalCloseButton, PortalFrame } from './frame';
export { PortalLoadingCover } from './loading-cover';
export { PortalNotice } from './notice';
export { portalStyles } from './styles';
