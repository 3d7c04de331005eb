/*
 * Wraps the host's web view so that scripts and messages stay with the page's home origin. Scripts
 * go in through `onlyOn`, messages come out only if their address matches home, and navigation of
 * an "own" page is held to secure addresses before the caller is asked. A "signed-in" view is also
 * counted as an open page for as long as it is mounted.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { createRateLimit, OUTSIDE_LIMITS } from '#app/platform';
import { defineHostView } from '../view';
import { useSignedInPage } from './identity-cookies';
import { homeOf, isSecurePage, onlyOn, originOf } from './origin';
import type { HostWebViewProps, WebViewHandle, WebViewMessage } from './types';

export const WEB_VIEW = 'WebView';

const HostWebView = defineHostView<HostWebViewProps, WebViewHandle>(WEB_VIEW, ['injectJavaScript']);

export type WebViewProps = HostWebViewProps & { ref?: Ref<WebViewHandle> };

/** A web page inside the app. The view never opens an address outside the app by itself. */
export function WebView({ ref, ...props }: WebViewProps) {
  const { trust, injectedJavaScriptBeforeContentLoaded, onMessage, onShouldStartLoad } = props;
  const view = useRef<WebViewHandle>(null);
  const home = homeOf(props);
  // Kept in state, so each view has one limiter that lasts across renders.
  const [hasMessageLeft] = useState(() => createRateLimit(OUTSIDE_LIMITS.messagesPerTenSeconds, 10_000));
  // The order matters: an outside message uses up a place even when it is too long.
  const isWithinLimits = ({ data }: WebViewMessage) =>
    trust !== 'outside' || (hasMessageLeft() && data.length <= OUTSIDE_LIMITS.messageLength);
  useSignedInPage(trust === 'signed-in');
  useImperativeHandle(
    ref,
    () => ({ injectJavaScript: (script) => view.current?.injectJavaScript(onlyOn(home, script)) }),
    [home],
  );

  // The wrapped props must follow the spread, or the caller's own would replace them.
  return (
    <HostWebView
      {...props}
      ref={view}
      injectedJavaScriptBeforeContentLoaded={
        injectedJavaScriptBeforeContentLoaded && onlyOn(home, injectedJavaScriptBeforeContentLoaded)
      }
      onMessage={(message) => {
        // Inline HTML has no home, so its messages skip the origin check but not the limits.
        if ((home === undefined || originOf(message.url) === home) && isWithinLimits(message))
          onMessage?.(message);
      }}
      onShouldStartLoad={(request) =>
        (trust !== 'own' || isSecurePage(request.url)) && (onShouldStartLoad?.(request) ?? true)
      }
    />
  );
}
