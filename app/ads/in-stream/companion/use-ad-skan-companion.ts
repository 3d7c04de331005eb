import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import type { AdSkanController, PlayingAd } from '#app/player';
import { useClickGuard } from '../../requests';

interface AdSkanCompanionOptions {
  ad: PlayingAd;
  adIdentity: string;
  isAppInstall: boolean;
  adSkan: AdSkanController;
  fireBeacons?(urls: readonly string[]): void;
  emitVideoAdClick(): void;
  signalAdUserInteractionClick(): void;
}

/** Decides whether an ad shows its app-install card, and tells the store about the card's impression and click. */
export function useAdSkanCompanion(options: AdSkanCompanionOptions) {
  const { ad, adIdentity, isAppInstall, adSkan, fireBeacons } = options;
  const showCompanion = isAppInstall && adSkan.isAvailable && Boolean(ad.appAdMetadata && ad.skanMetadata);
  const shownIdentity = showCompanion ? adIdentity : null;
  const acceptsPress = useClickGuard();
  const metadata = useLatestRef(ad.skanMetadata);

  useEffect(() => {
    if (shownIdentity === null || !metadata.current) return;
    adSkan.startSKAdImpression(metadata.current);
    return () => adSkan.endSKAdImpression();
  }, [shownIdentity, adSkan, metadata]);

  function handleInstallClick(): void {
    if (!ad.skanMetadata || !acceptsPress()) return;
    fireBeacons?.([ad.clickThroughUrl ?? '', ...(ad.clickTrackingUrls ?? [])].filter(Boolean));
    options.emitVideoAdClick();
    options.signalAdUserInteractionClick();
    adSkan.showStoreKitProductView(ad.skanMetadata);
  }

  return { showCompanion, handleInstallClick };
}
