import type { ViewProps } from 'react-native';

export type WebViewSource = { uri: string } | { html: string; baseUrl: string };

export interface WebViewMessage {
  data: string;
  /** The sender's address. Some platforms give its origin only. */
  url: string;
}

export interface WebViewNavigationRequest {
  url: string;
  /** What caused the navigation: "click", "formsubmit", "reload", "other" and so on. Android doesn't report it. */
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

export interface HostWebViewProps extends Pick<ViewProps, 'style' | 'testID' | 'accessibilityLabel'> {
  /** What the view loads. Compared by value: an equal source doesn't reload the page. */
  source: WebViewSource;
  /** Runs before the scripts of every document that the view loads, whatever its origin. */
  injectedJavaScriptBeforeContentLoaded?: string;
  /** Keeps no cookies, storage or cache. */
  incognito?: boolean;
  /** Shares the system's cookie store, and accepts the cookies of other sites. */
  sharedCookies?: boolean;
  /** Called when a page calls `window.ReactNativeWebView.postMessage(text)`. Check the sender before trusting it. */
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
  /** Runs a script in the current document. */
  injectJavaScript(script: string): void;
};
