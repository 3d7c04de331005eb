import { type RefObject, useLayoutEffect, useMemo, useRef } from 'react';
import type { WebViewHandle } from '#app/host/web-view';
import { TRIGGER_CREATIVE_TRACKING_PIXELS_JS } from './scripts';

/** Fires a creative's own pixels once per impression, as soon as it has also loaded. `resetKey` names the creative. */
export function useCreativeTrackingPixels(
  webView: RefObject<Pick<WebViewHandle, 'injectJavaScript'> | null>,
  resetKey: unknown,
) {
  const isLoaded = useRef(false);
  const isPending = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new creative has to load first
  useLayoutEffect(() => {
    isLoaded.current = false;
  }, [resetKey]);

  return useMemo(() => {
    function fireIfDue(): void {
      if (!isLoaded.current || !isPending.current) return;
      isPending.current = false;
      webView.current?.injectJavaScript(TRIGGER_CREATIVE_TRACKING_PIXELS_JS);
    }
    return {
      onCreativeLoad(): void {
        isLoaded.current = true;
        fireIfDue();
      },
      fireWithImpression(): void {
        isPending.current = true;
        fireIfDue();
      },
    };
  }, [webView]);
}
