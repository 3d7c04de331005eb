import { type Ref, useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';
import type { HostViewDispatch } from '#app/host';
import type { HostWebViewProps } from '#app/host/web-view';

// The library hands every address outside its own allow list to the system, so the app filters instead.
const ALL_ORIGINS = ['*'];
const FILL = { flex: 1, backgroundColor: 'transparent' };

export function NativeWebView({ ref, ...props }: HostWebViewProps & { ref?: Ref<HostViewDispatch> }) {
  const { source, sharedCookies = false, onError } = props;
  const view = useRef<WebView>(null);
  useImperativeHandle(
    ref,
    () => ({ dispatch: (_command, [script]) => view.current?.injectJavaScript(String(script)) }),
    [],
  );
  // Process events carry no address of their own.
  const pageUrl = 'uri' in source ? source.uri : source.baseUrl;

  return (
    <WebView
      ref={view}
      source={source}
      containerStyle={props.style}
      style={FILL}
      testID={props.testID}
      accessibilityLabel={props.accessibilityLabel}
      injectedJavaScriptBeforeContentLoaded={props.injectedJavaScriptBeforeContentLoaded}
      incognito={props.incognito}
      sharedCookiesEnabled={sharedCookies}
      thirdPartyCookiesEnabled={sharedCookies}
      webviewDebuggingEnabled={false}
      allowsInlineMediaPlayback
      originWhitelist={ALL_ORIGINS}
      onMessage={({ nativeEvent: { data, url } }) => props.onMessage?.({ data, url })}
      onShouldStartLoadWithRequest={({ url, navigationType, isTopFrame }) =>
        props.onShouldStartLoad?.({ url, navigationType, isTopFrame }) ?? true
      }
      onOpenWindow={({ nativeEvent }) => props.onOpenWindow?.(nativeEvent.targetUrl)}
      onLoadStart={() => props.onLoadStart?.()}
      onLoadEnd={() => props.onLoadEnd?.()}
      onError={(event) => {
        // Keeps the library's own error screen away.
        event.preventDefault();
        const { url, description } = event.nativeEvent;
        onError?.({ kind: 'load', url, description });
      }}
      onHttpError={({ nativeEvent: { url, statusCode } }) => onError?.({ kind: 'http', url, statusCode })}
      onRenderProcessGone={({ nativeEvent: { didCrash } }) =>
        onError?.({ kind: 'render-process-gone', url: pageUrl, didCrash })
      }
      onContentProcessDidTerminate={() => onError?.({ kind: 'content-process-terminated', url: pageUrl })}
    />
  );
}
