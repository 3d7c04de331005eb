export {
  buildAuthCookieJS,
  buildBridgeMethodsJS,
  buildPortalBridgeJS,
  buildQueryPairs,
  makeMessageParser,
  type PortalBridgeMessage,
  type PortalParsedMessage,
  toScriptLiteral,
} from '../bridge';
export { PortalLoadingCover, portalStyles } from '../frame';
export { type PortalIdentity, resolveViewerId, usePortalIdentity, useResolvedViewerId } from '../identity';
export type { PortalConfig } from './config';
export type { PortalWebViewHandle } from './content';
export { classifyPortalNavigation, isPortalPageUrl } from './navigation';
export { PortalWebView } from './portal-web-view';
