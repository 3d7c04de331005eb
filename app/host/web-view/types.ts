import type { ViewProps } from 'react-native';

export type WebViewSource = { uri: string } | { html: string; baseUrl: string };

export interface WebViewMessage {
  data: string;
  /** The sender's address. Some platforms give its origin only. */
  url: string;
}

export interface WebViewNavigationRequest {
  url: string;
  /** "click", "formsubmit", "reload", "other" and so on. Android doesn't tell. */
  navigationType?: string;
  /** Absent when the platform doesn't tell. */
  isTopFrame?: boolean;
}

export type WebViewError =
  | { kind: 'load'; url?: string; description: string }
  | { kind: 'http'; url?: string; statusCode: number }
  /** Android's. The app keeps running; the view stays blank. */
  | { kind: 'render-process-gone'; url?: string; didCrash: boolean }
  /** The same on iOS. */
  | { kind: 'content-process-terminated'; url?: string };

export interface HostWebViewProps extends Pick<ViewProps, 'style' | 'testID' | 'accessibilityLabel'> {
  /** Compared by value: an equal source doesn't reload the page. */
  source: WebViewSource;
  /** Runs before the scripts of every document that the view loads, whatever its origin. */
  injectedJavaScriptBeforeContentLoaded?: string;
  /** Keeps no cookies, storage or cache. */
  incognito?: boolean;
  /** Shares the system's cookie store, and accepts the cookies of other sites. */
  sharedCookies?: boolean;
  /** A page called `window.ReactNativeWebView.postMessage(text)`. Check the sender before trusting it. */
  onMessage?(message: WebViewMessage): void;
  /** Return false to refuse a navigation. */
  onShouldStartLoad?(request: WebViewNavigationRequest): boolean;
  /** A page asked for a new window. None is ever opened. */
  onOpenWindow?(url: string): void;
  onLoadStart?(): void;
  /** Also called after a failed load. */
  onLoadEnd?(): void;
  onError?(error: WebViewError): void;
}

export type WebViewHandle = {
  /** Runs a script in the current document. */
  injectJavaScript(script: string): void;
};
