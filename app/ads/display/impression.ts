import type { SdaBid } from '#app/player';

/** Shared by all surfaces of one theatre, so that an ad that moves between them counts once. */
export interface SdaImpressionLatch {
  /** False when `key` is the last one claimed. */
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

/** Undefined for a bid with neither ids nor an impression URL, which is never counted. */
export function sdaImpressionKey(bid: SdaBid, suffix?: string | number): string | undefined {
  const { adId = '', adSessionId = '', imp } = bid;
  const base = adId || adSessionId ? `${adId}:${adSessionId}` : imp || undefined;
  return base && suffix !== undefined ? `${base}#${suffix}` : base;
}
