export {
  makeMessageParser,
  type PortalBridgeMessage,
  type PortalMessageParser,
  type PortalParsedMessage,
} from './messages';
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
export { buildTextSizeCSS } from './text-size';
