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

/** The key that counts an ad's impression once. Undefined for a bid without ids and URL, which is never counted. */
export function sdaImpressionKey(bid: SdaBid, suffix?: string | number): string | undefined {
  const { adId = '', adSessionId = '', imp } = bid;
  const base = adId || adSessionId ? `${adId}:${adSessionId}` : imp || undefined;
  return base && suffix !== undefined ? `${base}#${suffix}` : base;
}
