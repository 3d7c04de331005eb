export {
  makeMessageParser,
  type PortalBridgeMessage,
  type PortalMessageParser,
  type PortalParsedMessage,
} from './messages';
export { buildPageColorCSS, buildTextSizeCSS } from './page-style';
export { buildQueryPairs } from './query';
export {
  buildAuthCookieJS,
  buildBridgeMethodsJS,
  buildDelegatorClientIdJS,
  buildPortalBridgeJS,
  buildPortalGlobalJS,
  buildStyleSheetJS,
  toScriptLiteral,
} from './scripts';
