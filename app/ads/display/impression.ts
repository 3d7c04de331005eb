import type { SdaBid } from '#app/player';

/** Counts each display ad once. All surfaces of a theatre share one latch, because an ad can move between them. */
export interface SdaImpressionLatch {
  /** Returns false when `key` is the last one claimed. */
  claim(key: string): boolean;
}

export function createSdaImpressionLatch(): SdaImpressionLatch {
  let last: string | undefined;
  return {
    claim(key) {
      if (key === last) return false;
      last = key;
      return true;
    },
  };
}

/** The key for counting an ad once. Undefined for a bid with neither ids nor an impression URL: it isn't counted. */
export function sdaImpressionKey(bid: SdaBid, suffix?: string | number): string | undefined {
  const { adId = '', adSessionId = '', imp } = bid;
  const base = adId || adSessionId ? `${adId}:${adSessionId}` : imp || undefined;
  return base && suffix !== undefined ? `${base}#${suffix}` : base;
}
