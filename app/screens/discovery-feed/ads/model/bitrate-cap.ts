/*
 * Picks the bitrate cap of a feed video ad from the device class and the network type, which are
 * read afresh for each current cap.
 */
import { getNetworkType } from '#app/platform';
import { isTabletDevice } from '#app/telemetry';

export const DEFAULT_FEED_AD_BITRATE_CAP_KBPS = 1500;
const TABLET_CAP_KBPS = 3500;
const CELLULAR_FLOOR_KBPS = 1000;

/** The highest bitrate that a video ad's media file should have. */
export function feedAdBitrateCapKbps(isTablet: boolean, networkType: string | null | undefined): number {
  const base = isTablet ? TABLET_CAP_KBPS : DEFAULT_FEED_AD_BITRATE_CAP_KBPS;
  // On cellular a tablet gets 1750, while a phone's 750 is raised to 1000.
  return networkType === 'cellular' ? Math.max(Math.round(base / 2), CELLULAR_FLOOR_KBPS) : base;
}

export const currentFeedAdBitrateCapKbps = (): number =>
  feedAdBitrateCapKbps(isTabletDevice(), getNetworkType());
