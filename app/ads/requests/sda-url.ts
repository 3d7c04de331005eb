import { endpoints, getUniqueID } from '#app/platform';
import { resolveAdDeviceId } from '#app/player';
import { type AdDeviceFacts, adDeviceParams } from './device-params';
import { adPageLoadIdParam, adSkanParams, joinAdParams } from './params';

/** The data that a display-ad request sends about the viewer, the stream and the opportunity. */
export interface SdaRequestContext extends AdDeviceFacts {
  channelId: string;
  channelName: string;
  playSessionId: string;
  broadcastId?: string;
  isPartner?: boolean;
  channelType: 'partner' | 'affiliate' | 'basic';
  isMature?: boolean;
  tags: readonly string[];
  deviceOrientation: 'PORTRAIT' | 'LANDSCAPE';
  categoryName?: string;
  categoryId?: string;
  lowerThirdSlotAvailable: boolean;

  /** The opportunity's opaque decision token. */
  mafsDecision?: string;
  commercialId?: string;
  radsToken?: string;
  blockedAdvertisers?: readonly string[];
  blockedCategories?: readonly string[];
  /** The length of the ad break, in seconds. */
  duration?: number;
  sequenceLength?: number;
  /** The ad's position in the break, from 1. */
  sequenceNumber?: number;
}

const listParam = (items: readonly string[] | undefined) => (items?.length ? items.join('|') : undefined);

/** The request URL for one stream display ad, and the page-load id in it. */
export function buildSdaTessaryUrl(context: SdaRequestContext, sessionId: string) {
  const pageId = adPageLoadIdParam();
  const query = joinAdParams([
    ['mafs', context.mafsDecision ?? ''],
    ['ulang', context.languageCode],
    ['chanid', context.channelId],
    ['chan', context.channelName],
    ['chantype', context.channelType],
    ['dorien', context.deviceOrientation],
    ['vtype', 'live'],
    ['bp', 'midroll'],
    ['dur', String(context.duration ?? 30)],
    ['pbid', 'vexora'],
    ['cb', getUniqueID()],
    ['dcat', 'PHONE'],
    ['did', resolveAdDeviceId(context.deviceId)],
    ['sid', sessionId],
    ['tcor', sessionId],
    ['pid', pageId],
    ...adDeviceParams(context, { dplat: 'ANDROID', os: 'Android' }),
    ['commid', context.commercialId || undefined],
    ['rtok', context.radsToken || undefined],
    ['mat', context.isMature?.toString()],
    ['badvs', listParam(context.blockedAdvertisers)],
    ['bcats', listParam(context.blockedCategories)],
    ['tags', listParam(context.tags)],
    ['catid', context.categoryId || undefined],
    ['cat', context.categoryName || undefined],
    ['mseq', String(context.sequenceLength ?? 1)],
    ['sdaseq', String(context.sequenceNumber ?? 1)],
  ]);
  return { url: `${endpoints().ads}/ads?${query}${adSkanParams(context.skanEnabled)}`, pageId };
}
