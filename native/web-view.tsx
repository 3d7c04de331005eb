import { type ComponentProps, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Platform, View } from 'react-native';
import { WebView } from 'react-native-webview';
import { bindHostModule, type HostViewDispatch } from '#app/host';
import { type HostWebViewProps, originOf, useIsSignedInPageOpen } from '#app/host/web-view';

// The library hands every address outside its own allow list to the system, so the app filters instead.
const ALL_ORIGINS = ['*'];
const FILL = { flex: 1, backgroundColor: 'transparent' };

/** Whether Android's web view has profiles: cookie jars beside the one that all of an application's views share. */
const profiles = bindHostModule({
  name: 'VexoraWebViewProfiles',
  methods: { areSupported: 'boolean' },
  substitute: { areSupported: (): boolean => false },
});

type StorageProps = Pick<
  ComponentProps<typeof WebView>,
  | 'source'
  | 'incognito'
  | 'profile'
  | 'cacheEnabled'
  | 'domStorageEnabled'
  | 'sharedCookiesEnabled'
  | 'thirdPartyCookiesEnabled'
>;

/** What a page can read and leave behind. `isIsolable` is false where outside pages share the jar of our own. */
function storageOf({ trust, source }: HostWebViewProps, isIsolable: boolean): StorageProps {
  if (trust !== 'outside') {
    const isShared = trust === 'own';
    return { source, sharedCookiesEnabled: isShared, thirdPartyCookiesEnabled: isShared };
  }
  const isInline = 'html' in source;
  // On Android `incognito` empties the jar, whoever else uses it. Without a base address, HTML can't read any.
  if (!isIsolable) {
    return {
      source: isInline ? { html: source.html } : source,
      cacheEnabled: false,
      thirdPartyCookiesEnabled: false,
    };
  }
  return {
    source,
    incognito: true,
    // One for each site, so that an ad that mounts doesn't sign a vendor's page out.
    profile: `outside ${originOf(isInline ? source.baseUrl : source.uri)}`,
    // All ads have the same address, and would find what the one before has stored.
    domStorageEnabled: !isInline,
    thirdPartyCookiesEnabled: false,
  };
}

export function NativeWebView({ ref, ...props }: HostWebViewProps & { ref?: Ref<HostViewDispatch> }) {
  const { trust, source, onError } = props;
  const view = useRef<WebView>(null);
  useImperativeHandle(
    ref,
    () => ({ dispatch: (_command, [script]) => view.current?.injectJavaScript(String(script)) }),
    [],
  );
  const [isIsolable] = useState(() => Platform.OS !== 'android' || profiles.areSupported());
  const isSignedInPageOpen = useIsSignedInPageOpen();
  // The page loads again when the signed-in one has closed.
  if (trust === 'outside' && !isIsolable && isSignedInPageOpen) {
    return <View style={props.style} testID={props.testID} />;
  }
  // Process events carry no address of their own.
  const pageUrl = 'uri' in source ? source.uri : source.baseUrl;

  return (
    <WebView
      ref={view}
      {...storageOf(props, isIsolable)}
      containerStyle={props.style}
      style={FILL}
      testID={props.testID}
      accessibilityLabel={props.accessibilityLabel}
      injectedJavaScriptBeforeContentLoaded={props.injectedJavaScriptBeforeContentLoaded}
      webviewDebuggingEnabled={false}
      allowsInlineMediaPlayback
      // On iOS, "true" also stops muted videos. An outside page could start with sound.
      mediaPlaybackRequiresUserAction={trust === 'outside'}
      // By default, iOS turns long numbers into links that call them.
      dataDetectorTypes="none"
      // Else each web view on iOS puts its first status bar back when the keyboard or an alert opens or closes.
      autoManageStatusBarEnabled={false}
      originWhitelist={ALL_ORIGINS}
      onMessage={({ nativeEvent: { data, url } }) => props.onMessage?.({ data, url })}
      // Android says neither what caused a navigation nor whose it is. It asks about those of the page itself, and about links
      // into apps also when a frame opens them. So a tap in an extension's frame can't be told from its script.
      onShouldStartLoadWithRequest={({ url, navigationType = 'other', isTopFrame = true }) =>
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
