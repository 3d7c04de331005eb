import type { Ref } from 'react';
import { defineHostView } from '../view';
import { isAllowedOrigin } from './origin';
import type { HostWebViewProps, WebViewHandle, WebViewNavigationRequest } from './types';

export const WEB_VIEW = 'WebView';

const HostWebView = defineHostView<HostWebViewProps, WebViewHandle>(WEB_VIEW, ['injectJavaScript']);

const ALL_ORIGINS = ['*'];

export interface WebViewProps extends HostWebViewProps {
  /** Where pages may navigate to: "*" (the default), "https://*" or whole origins. The rest is refused. */
  allowedOrigins?: readonly string[];
  ref?: Ref<WebViewHandle>;
}

/** A web page inside the app. The view never opens an address outside the app by itself. */
export function WebView({ allowedOrigins = ALL_ORIGINS, onShouldStartLoad, ...props }: WebViewProps) {
  const shouldStartLoad = (request: WebViewNavigationRequest) =>
    isAllowedOrigin(request.url, allowedOrigins) && (onShouldStartLoad?.(request) ?? true);
  return <HostWebView {...props} onShouldStartLoad={shouldStartLoad} />;
}
