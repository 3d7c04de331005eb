export { OneChatOverlayHost } from './overlay-host';
