import { useEffect, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { WebView, type WebViewHandle } from '#app/host/web-view';
import { clock, endpoints, useLatestRef } from '#app/platform';
import { openAdLink, useClickGuard } from '../requests';
import { useCreativeWebViewHardening } from './hardening';
import { creativePage } from './page';
import type { CreativeClickOutcome } from './scripts';
import { useCreativeTrackingPixels } from './tracking-pixels';

const LOAD_TIMEOUT_MS = 8000;

export interface AdCreativeViewProps {
  html: string;
  /** The URL to open when the creative itself has nothing to click. */
  clickThroughUrl?: string;
  accessibilityLabel: string;
  /** Whether the ad's impression was counted for this view. Its tracking pixels fire once it has also loaded. */
  hasImpression: boolean;
  onLoad(): void;
  onError(description: string): void;
  onPress(): void;
  onClickOutcome?(outcome: CreativeClickOutcome): void;
  testID: string;
}

/** An advertiser's HTML, filling its parent. It gets no identity and no touches. Key it by the ad. */
export function AdCreativeView(props: AdCreativeViewProps) {
  const { html, clickThroughUrl, accessibilityLabel, hasImpression, testID } = props;
  const latest = useLatestRef(props);
  const webView = useRef<WebViewHandle>(null);
  const hasSettled = useRef(false);
  const [isLoaded, setLoaded] = useState(false);
  const acceptsPress = useClickGuard();
  const pixels = useCreativeTrackingPixels(webView, html);
  const page = useMemo(() => creativePage(html), [html]);

  // One tap may report both the creative's own link and the fallback: open only the first.
  const mayOpen = useRef(false);
  function open(url = clickThroughUrl): void {
    if (!url || !mayOpen.current) return;
    mayOpen.current = false;
    openAdLink(url);
  }

  const { webViewProps, onOpenWindow, triggerClickThrough } = useCreativeWebViewHardening({
    onError(description) {
      hasSettled.current = true;
      props.onError(description);
    },
    onClickThrough: open,
    onClickOutcome(outcome) {
      props.onClickOutcome?.(outcome);
      if (outcome === 'error' || outcome === 'noResult') open();
    },
  });

  function onLoadEnd(): void {
    if (hasSettled.current) return;
    hasSettled.current = true;
    setLoaded(true);
    pixels.onCreativeLoad();
    props.onLoad();
  }

  function onPress(): void {
    if (!acceptsPress()) return;
    mayOpen.current = true;
    props.onPress();
    triggerClickThrough((script) => webView.current?.injectJavaScript(script));
  }

  useEffect(() => {
    if (isLoaded) return;
    const timer = clock().setTimeout(() => {
      if (!hasSettled.current) latest.current.onError('creative load error: timed out');
      hasSettled.current = true;
    }, LOAD_TIMEOUT_MS);
    return () => clock().clearTimeout(timer);
  }, [isLoaded, latest]);

  useEffect(() => {
    if (hasImpression) pixels.fireWithImpression();
  }, [hasImpression, pixels]);

  return (
    <>
      {/* The keyboard goes to the link below, not into the creative's page. */}
      <View style={StyleSheet.absoluteFill} pointerEvents="none" aria-hidden {...{ inert: true }}>
        <WebView
          {...webViewProps}
          ref={webView}
          trust="outside"
          source={{ html: page, baseUrl: endpoints().adCreatives }}
          onOpenWindow={onOpenWindow}
          onLoadEnd={onLoadEnd}
          style={StyleSheet.absoluteFill}
          testID={`${testID}-web-view`}
        />
      </View>
      <Pressable
        role="link"
        accessibilityLabel={accessibilityLabel}
        disabled={!isLoaded}
        onPress={onPress}
        style={StyleSheet.absoluteFill}
        testID={testID}
      />
    </>
  );
}
