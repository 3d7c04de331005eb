import type { ViewProps } from 'react-native';

/**
 * Whose page a view shows. Its cookies, storage, messages, scripts and navigation follow from this:
 *
 * - "signed-in": ours, and it may hold the viewer's token in cookies.
 * - "own": ours, without the viewer. It stays on https, and may need the cookies of the sites that it signs in with.
 * - "outside": somebody else's. It shares nothing with our pages and leaves nothing behind.
 */
export type PageTrust = 'signed-in' | 'own' | 'outside';

export interface WebViewMessage {
  data: string;
  /** The sender's address. Some platforms give its origin only. */
  url: string;
}

export interface WebViewNavigationRequest {
  url: string;
  /** What caused the navigation: "click", "formsubmit", "reload" and so on; always "other" on Android. */
  navigationType?: string;
  /** Whether the page itself navigates, not a frame in it. Absent when the platform doesn't report it. */
  isTopFrame?: boolean;
}

export type WebViewError =
  | { kind: 'load'; url?: string; description: string }
  | { kind: 'http'; url?: string; statusCode: number }
  /** Android has ended the page's process. The app keeps running; the view stays blank. */
  | { kind: 'render-process-gone'; url?: string; didCrash: boolean }
  /** iOS has ended the page's process. The app keeps running; the view stays blank. */
  | { kind: 'content-process-terminated'; url?: string };

/** What the view loads. Compared by value: an equal source doesn't reload the page. Inline HTML is never ours. */
type WebViewPage =
  | { trust: PageTrust; source: { uri: string } }
  | { trust: 'outside'; source: { html: string; baseUrl: string } };

export type HostWebViewProps = WebViewPage &
  WebViewEvents &
  Pick<ViewProps, 'style' | 'testID' | 'accessibilityLabel'>;

interface WebViewEvents {
  /** Runs before the scripts of each document on the page's own origin. */
  injectedJavaScriptBeforeContentLoaded?: string;
  /**
   * Called when a document on the page's own origin calls `window.ReactNativeWebView.postMessage(text)`. An outside page's
   * messages are dropped when they are too long or too many.
   */
  onMessage?(message: WebViewMessage): void;
  /** Called before each navigation. Return false to refuse it. */
  onShouldStartLoad?(request: WebViewNavigationRequest): boolean;
  /** Called when a page asks for a new window. None is ever opened. */
  onOpenWindow?(url: string): void;
  onLoadStart?(): void;
  /** Called when a load has ended, also when it failed. */
  onLoadEnd?(): void;
  onError?(error: WebViewError): void;
}

export type WebViewHandle = {
  /** Runs a script in the current document, if that is on the page's own origin. */
  injectJavaScript(script: string): void;
};
