export {
  clearIdentityCookies,
  clearUnusedIdentityCookies,
  IDENTITY_COOKIES,
  useIsSignedInPageOpen,
} from './identity-cookies';
export { isSecurePage, originOf } from './origin';
export type * from './types';
export { WEB_VIEW, WebView, type WebViewProps } from './web-view';
