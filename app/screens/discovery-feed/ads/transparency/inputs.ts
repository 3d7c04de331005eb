/*
 * Builds the input that describes an ad to the transparency sheet. Display ads go straight to
 * `buildFeedDsaAdInput`; video ads first have their VAST texts converted and their ids chosen by
 * platform, and then pass through the same function. Both kinds therefore share the same defaults
 * for missing values.
 */
import { type DsaAdInput, narrowDsaPastActivity, toDsaSelectionSignals } from '#app/ads/transparency';
import { withoutMissing } from '#app/telemetry';
import type { DisplayAdBid, DsaVastInfo, VideoAdBid } from '../model';

/**
 * The fields of a display bid that are needed here, plus a duration for video. A video ad is
 * reshaped to fit.
 */
type DsaAd = Pick<DisplayAdBid, 'adId' | 'programId' | 'creativeCfId' | 'transparencyInfo'> & {
  mediaDurationInSeconds?: number;
};

export function buildFeedDsaAdInput(ad: DsaAd, slotName: string, adSessionId?: string): DsaAdInput {
  const info = ad.transparencyInfo;
  // "12" gives 12 and null gives 0. A missing or non-numeric id gives NaN, which is left out
  // below.
  const programId = Number(ad.programId);
  // The two namespaces fall back to empty strings, whereas an empty session id becomes undefined.
  return withoutMissing({
    advertiserIDNS: info?.advertiserIdNS ?? '',
    campaignIDNS: info?.campaignIdNS ?? '',
    adIDValue: ad.adId,
    adProgramIDValue: Number.isFinite(programId) ? programId : undefined,
    adSessionIDValue: adSessionId || undefined,
    mediaDurationInSeconds: ad.mediaDurationInSeconds,
    creativeIDValue: ad.creativeCfId,
    slotName,
    selectionSignals: toDsaSelectionSignals(info),
  });
}

/** 0 unless the text is a signed 32-bit integer. */
function parseVersion(text = ''): number {
  // The pattern comes first because `Number` alone would also read "" as 0 and "0x10" as 16.
  const version = /^[+-]?\d+$/.test(text) ? Number(text) : 0;
  // The upper bound is exclusive: 2147483647 passes and 2147483648 becomes 0.
  return version >= -(2 ** 31) && version < 2 ** 31 ? version : 0;
}

/** Converts a VAST document's transparency texts by the platform's rules: only iOS accepts an incomplete record. */
export function toNativeVideoTransparencyInfo(
  info: DsaVastInfo['transparencyInfo'],
  platform: string,
): DsaAd['transparencyInfo'] {
  if (!info) return undefined;
  const { advertiserIdNS, campaignIdNS, selectionSignals: signals } = info;
  const isIos = platform === 'ios';
  // Elsewhere than on iOS, both namespaces and a past activity are required. One missing text
  // discards the whole record, not just that field.
  if (!isIos && !(advertiserIdNS && campaignIdNS && signals?.pastActivity)) return undefined;
  // iOS wants exactly "true"; other platforms ignore case. A missing text counts as false.
  const isTrue = (text = '') => (isIos ? text : text.toLowerCase()) === 'true';
  return {
    version: isIos ? 1 : parseVersion(info.version),
    advertiserIdNS,
    campaignIdNS,
    selectionSignals: signals && {
      context: isTrue(signals.context),
      location: isTrue(signals.location),
      pastActivity: narrowDsaPastActivity(signals.pastActivity),
    },
  };
}

export function buildFeedVideoDsaAdInput(
  { dsaVast: vast = {} }: Pick<VideoAdBid, 'dsaVast'>,
  platform: string,
  slotName: string,
  adSessionId?: string,
): DsaAdInput {
  // A bid without `dsaVast` is read as an empty one, so it still gives an input, just without a
  // transparency record.
  const transparencyInfo = toNativeVideoTransparencyInfo(vast.transparencyInfo, platform);
  // iOS uses the ids of the ad and creative elements, and is the only platform here that passes on
  // the duration and the caller's slot name.
  if (platform === 'ios') {
    const {
      adElementId: adId,
      creativeElementId: creativeCfId,
      adDurationSeconds: mediaDurationInSeconds,
    } = vast;
    return buildFeedDsaAdInput(
      { adId, creativeCfId, transparencyInfo, mediaDurationInSeconds },
      slotName,
      adSessionId,
    );
  }
  // The line item and the creative extension take precedence; the element ids are fallbacks. With
  // neither, the id is an empty string rather than undefined.
  const adId = vast.lineItemId ?? vast.adElementId ?? '';
  const creativeCfId = vast.creativeExtensionId ?? vast.creativeElementId ?? '';
  return buildFeedDsaAdInput({ adId, creativeCfId, transparencyInfo }, 'MID_FEED_VIDEO', adSessionId);
}
