import { noop, OUTSIDE_LIMITS, requestOutside } from '#app/platform';
import { getHostUserAgent } from '#app/telemetry';

export function adBeaconRequestInit(): RequestInit {
  const userAgent = getHostUserAgent();
  return { method: 'GET', ...(userAgent && { headers: { 'User-Agent': userAgent } }) };
}

/** The settings of a request to the ad server, which keeps cookies of its own. */
export const tessaryRequestInit = (): RequestInit => ({ ...adBeaconRequestInit(), credentials: 'include' });

/**
 * Requests an ad's tracking URL once. The response and any failure are ignored. A request without an answer is aborted: Android
 * runs 64 at a time, so where a network blocks trackers, the lost ones would keep all others waiting.
 */
export function fireAdBeacon(url: string): void {
  if (typeof fetch !== 'function' || !/^https?:\/\//i.test(url)) return;
  try {
    requestOutside(url, adBeaconRequestInit(), async () => {}).catch(noop);
  } catch {}
}

/** Reports one event of an ad to its tracking URLs. An advertiser could list thousands, and every viewer's phone would call. */
export function fireAdBeacons(urls: readonly string[] = []): void {
  for (const url of urls.slice(0, OUTSIDE_LIMITS.trackersPerEvent)) fireAdBeacon(url);
}
