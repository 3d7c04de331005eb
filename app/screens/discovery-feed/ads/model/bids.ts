import type { AppAdMetadata, OmsdkVerificationResource, SdaBid, SkanMetadata } from '#app/player';

interface AppInstallFields {
  appMetadata?: Partial<AppAdMetadata>;
  skanMetadata?: SkanMetadata;
}

export interface DisplayAdBid extends Omit<SdaBid, 'adSessionId' | 'programId'>, AppInstallFields {
  /** The creative id that the next request blocks. */
  crid?: string;
  advertisers?: string[];
  headline?: string;
  subtext?: string;
  imageUrl?: string;
  programId?: string | null;
  isAppAd?: boolean;
}

/** The transparency facts of a VAST document. */
export interface DsaVastInfo {
  adElementId?: string;
  creativeElementId?: string;
  lineItemId?: string;
  creativeExtensionId?: string;
  adDurationSeconds?: number;
  transparencyInfo?: {
    version?: string;
    advertiserIdNS?: string;
    campaignIdNS?: string;
    selectionSignals?: { pastActivity?: string; context?: string; location?: string };
  };
}

export type VastTrackingEvent = 'start' | 'firstQuartile' | 'midpoint' | 'thirdQuartile' | 'complete';

/** What `parseVast` reads from a VAST document. */
export interface ParsedVast {
  durationSeconds: number;
  numberOfAds: number;
  mp4Url?: string;
  clickThroughUrl?: string;
  adId?: string;
  creativeId?: string;
  verificationResources?: OmsdkVerificationResource[];
  verificationNotExecutedUrls?: string[];
  impressionUrls?: string[];
  trackingEvents?: Partial<Record<VastTrackingEvent, string[]>>;
  dsaVast?: DsaVastInfo;
}

export interface VideoAdBid extends ParsedVast, AppInstallFields {
  vastXml: string;
}

export type FeedAdBid = DisplayAdBid | VideoAdBid;

export const isVideoAdBid = (bid: FeedAdBid): bid is VideoAdBid => 'durationSeconds' in bid;

/** The creative's shape, as width by height, or undefined if it has no size. */
export const aspectOf = ({ width, height }: DisplayAdBid): number | undefined =>
  width > 0 && height > 0 ? width / height : undefined;

export const hasCreative = (bid: DisplayAdBid): boolean => Boolean(bid.creativeHtml || bid.imageUrl);

export const adSizeOf = ({ width, height }: DisplayAdBid): string => `${width}x${height}`;
