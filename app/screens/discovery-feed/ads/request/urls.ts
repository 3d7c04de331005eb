import {
  type AdDeviceFacts,
  adDeviceParams,
  adPageLoadIdParam,
  adSkanParams,
  joinAdParams,
} from '#app/ads/requests';
import { endpoints } from '#app/platform';
import { resolveAdDeviceId } from '#app/player';
import { type FeedAdFormat, getFeedAdFormatFromPlacement } from '../model';
import type { FeedAdItem } from '../slots';

export interface FeedAdUrlParams {
  /** The feed's ad path with the keys of the device and the slot. */
  baseUrl: string;
  pageId: string;
  sessionId: string;
  userLanguage: string;
  adFormat?: FeedAdFormat;
  vodType?: string;
  blockedCreativeIds?: readonly string[];
  adjacentItemsJSON?: string;
}

export type BuildUrlParams = (item: FeedAdItem) => FeedAdUrlParams | null;

const DURATION = ['dur', '30'] as const;

const sessionParams = ({ deviceId }: AdDeviceFacts, sid: string) =>
  [
    ['did', resolveAdDeviceId(deviceId)],
    ['sid', sid],
    ['tcor', sid],
  ] as const;

/** Binds the device's facts. Consent and the advertising id are read again for each slot. */
export const createBuildUrlParams =
  (facts: AdDeviceFacts & { vodType?: string }) =>
  ({ adSessionID, adType }: FeedAdItem): FeedAdUrlParams => {
    const query = joinAdParams([DURATION, ...sessionParams(facts, adSessionID), ...adDeviceParams(facts)]);
    return {
      baseUrl: `${endpoints().ads}/ads/feeds?${query}${adSkanParams(facts.skanEnabled)}`,
      pageId: adPageLoadIdParam(),
      sessionId: adSessionID,
      userLanguage: facts.languageCode,
      adFormat: getFeedAdFormatFromPlacement(adType),
      vodType: facts.vodType,
    };
  };

/** The server expects `sid` a second time, and the text "null" for a missing format or VOD type. */
export const buildFeedTessaryUrl = (params: FeedAdUrlParams): string =>
  `${params.baseUrl}&${joinAdParams([
    ['pid', params.pageId],
    ['sid', params.sessionId],
    ['ulang', params.userLanguage],
    ['bcrids', params.blockedCreativeIds?.join('|') ?? ''],
    ['afmt', params.adFormat ?? 'null'],
    ['vtype', params.vodType ?? 'null'],
    ['aitems', params.adjacentItemsJSON ?? ''],
  ])}`;

export function buildHeadlinerTessaryUrl(facts: AdDeviceFacts, sid: string) {
  const pageId = adPageLoadIdParam();
  const query = joinAdParams([
    ['afmt', 'HOMEPAGE_HEADLINER'],
    ['ulang', facts.languageCode],
    DURATION,
    ['pbid', 'vexora'],
    ...sessionParams(facts, sid),
    ['pid', pageId],
    ...adDeviceParams(facts),
  ]);
  return { url: `${endpoints().ads}/ads/format?${query}${adSkanParams(facts.skanEnabled)}`, pageId };
}
