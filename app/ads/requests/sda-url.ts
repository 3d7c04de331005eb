import { endpoints, getUniqueID } from '#app/platform';
import { knownAdvertisingId, limitAdTrackingParam, resolveAdDeviceId } from '#app/player';
import { CLIENT_APP } from '#app/session';
import { adGdprlParam, adGeoCountryParam, adPageLoadIdParam, adSkanParams, joinAdParams } from './params';

/** What the ad server is told about the viewer, the stream and one opportunity to show a display ad. */
export interface SdaRequestContext {
  deviceId: string;
  userId: string;
  countryCode: string;
  languageCode: string;
  isTablet: boolean;
  osVersion: string;
  deviceMake: string;
  deviceModel: string;
  sdkVersion: string;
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
  skanEnabled: boolean;
  lowerThirdSlotAvailable: boolean;

  /** The opportunity's opaque decision token. */
  mafsDecision?: string;
  commercialId?: string;
  radsToken?: string;
  blockedAdvertisers?: readonly string[];
  blockedCategories?: readonly string[];
  /** In seconds. */
  duration?: number;
  sequenceLength?: number;
  /** From 1. */
  sequenceNumber?: number;
}

const listParam = (items: readonly string[] | undefined) => (items?.length ? items.join('|') : undefined);

/** The request URL for one stream display ad, and the page-load id in it. */
export function buildSdaTessaryUrl(context: SdaRequestContext, sessionId: string) {
  const pageId = adPageLoadIdParam();
  const limitTracking = limitAdTrackingParam();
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
    ['uid', context.userId],
    ['plat', 'android'],
    ['dplat', 'ANDROID'],
    ['dt', context.isTablet ? '5' : '4'],
    ['bndl', 'tv.vexora.android.app'],
    ['lmt', limitTracking],
    ['dnt', limitTracking],
    ['clientapp', CLIENT_APP],
    ['os', 'Android'],
    ['osv', context.osVersion],
    ['sdkv', context.sdkVersion],
    ['dmk', context.deviceMake],
    ['dmdl', context.deviceModel],
    ['geoc', adGeoCountryParam(context.countryCode)],
    ['aid', knownAdvertisingId()],
    ['gdprl', adGdprlParam()],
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
