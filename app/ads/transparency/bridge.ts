/*
 * Defines the messages that the transparency page can send to the app. The injected methods post
 * them by type, and the parser turns each type into a ready signal or an outcome.
 */
import { buildBridgeMethodsJS, makeMessageParser } from '#app/portal/bridge';

export type DsaOutcome =
  { kind: 'close' } | { kind: 'open-link'; url: string } | { kind: 'document-failure' };

/**
 * Both `closeWebview` methods post the same message, so the page may use either interface.
 */
export const DSA_BRIDGE_METHODS_JS = buildBridgeMethodsJS({
  MobileAdsDSAInterface: { closeWebview: ['close-webview'] },
  WebviewMethods: {
    reportWebviewReady: ['webview-ready'],
    closeWebview: ['close-webview'],
    openLinkInHost: ['open-link', 'url'],
    reportFatalWebviewError: ['webview-fatal', 'message'],
  },
});

/**
 * An "open-link" whose `url` is empty or not a string gives null instead of an outcome.
 */
export const parseDsaMessage = makeMessageParser<DsaOutcome>({
  'webview-ready': () => ({ kind: 'ready' }),
  'close-webview': () => ({ kind: 'outcome', outcome: { kind: 'close' } }),
  'open-link': ({ url }) =>
    typeof url === 'string' && url ? { kind: 'outcome', outcome: { kind: 'open-link', url } } : null,
  'webview-fatal': () => ({ kind: 'outcome', outcome: { kind: 'document-failure' } }),
});
