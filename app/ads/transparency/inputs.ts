/*
 * Shapes the data behind the transparency sheets: what the ad is, which client asks, and what a
 * click on the disclosure reports. Callers build an ad input and a client input for a surface,
 * then pass both to the sheet or to the click builder. iOS and other platforms differ in medium,
 * version, ad id and geo code, so the platform name runs through most of these helpers.
 */
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { useTheme } from '#app/components';
import { usePlatformOrNull } from '#app/platform';
import { withoutMissing } from '#app/telemetry';

export interface DsaSelectionSignals {
  dsaPastActivity?: string;
  dsaVersion?: number;
  isShownBasedOffUserDsaContext?: boolean;
  isShownBasedOffUserDsaLocation?: boolean;
}

/** An ad, as the transparency page's query takes it. */
export interface DsaAdInput {
  advertiserIDNS: string;
  campaignIDNS: string;
  adIDValue?: string;
  adProgramIDValue?: number;
  adSessionIDValue?: string;
  creativeIDValue?: string;
  mediaDurationInSeconds?: number;
  slotName?: string;
  selectionSignals: DsaSelectionSignals;
}

/** A sponsorship that was sold directly. */
export interface DsaSponsorshipInput {
  advertiserName?: string;
  campaignInstanceID?: string;
  selectionSignals?: DsaSelectionSignals;
}

export interface DsaClientInput {
  deviceType: string;
  version?: string;
  sessionIDValue?: string;
  locale?: string;
  theme?: string;
  channel?: string;
  ttContent?: string;
  ttMedium: string;
}

/** "theatre" is an ad in the stream, "sda" a display ad beside it. */
export type DsaSurface = 'theatre' | 'sda' | 'feed' | 'headliner';

/**
 * Everything is optional, because the hook below also works without a platform session.
 */
interface DsaPlatformFacts {
  platform?: string;
  appSessionId?: string;
  appVersion?: string;
  osVersion?: string;
  locale?: string;
  theme?: string;
}

interface DsaPlace {
  surface: DsaSurface;
  channel?: string;
}

/**
 * On iOS the medium is the same for every surface, and `ttContent` tells the surfaces apart.
 */
const DSA_IOS_TT_MEDIUM = 'webview-ios';

const DSA_IOS_TT_CONTENT: Record<DsaSurface, string> = {
  theatre: 'CHANNEL_PLAYER',
  sda: 'CHANNEL_PLAYER',
  feed: 'DISCOVERY_FEED',
  headliner: 'FOLLOW_HEADLINER',
};

/**
 * Decides whether a surface belongs to a channel page, and with it the medium, the channel name
 * and the iOS geo code.
 */
const isInChannel = (surface: DsaSurface) => surface === 'theatre' || surface === 'sda';

/**
 * An empty string falls back to "android" as well, hence `||` and not `??`.
 */
export const toDsaNativePlatform = (platform: string | undefined): string => platform || 'android';

export const useDsaNativePlatform = (): string => toDsaNativePlatform(usePlatformOrNull()?.session.platform);

/**
 * For the feed on Android this gives the medium "vexora_home", the app's version and neither
 * `channel` nor `ttContent`. For "sda" on iOS it gives "webview-ios", the system's version, the
 * channel and "CHANNEL_PLAYER".
 */
export function buildDsaClientInput(facts: DsaPlatformFacts, { surface, channel }: DsaPlace): DsaClientInput {
  const deviceType = toDsaNativePlatform(facts.platform);
  const isIos = deviceType === 'ios';
  const medium = isInChannel(surface) ? 'live_channel_page' : 'vexora_home';
  return {
    deviceType,
    ttMedium: isIos ? DSA_IOS_TT_MEDIUM : medium,
    ...withoutMissing({
      version: (isIos ? facts.osVersion : facts.appVersion) || undefined,
      sessionIDValue: facts.appSessionId || undefined,
      locale: facts.locale || undefined,
      theme: facts.theme || undefined,
      channel: (isInChannel(surface) && channel) || undefined,
      ttContent: isIos ? DSA_IOS_TT_CONTENT[surface] : undefined,
    }),
  };
}

export function useDsaClientInput({ surface, channel }: DsaPlace): DsaClientInput {
  const session = usePlatformOrNull()?.session;
  const { locale } = useIntl();
  const theme = useTheme().appearance;
  // Keeps the same object until one of its sources changes. The current locale and theme follow
  // the spread, so they win over fields of that name in the session.
  return useMemo(
    () => buildDsaClientInput({ ...session, locale, theme }, { surface, channel }),
    [session, locale, theme, surface, channel],
  );
}

/**
 * A known code always wins. Without one, an ad in a channel on iOS gets '' and all other cases get
 * undefined, so callers must tell the two apart.
 */
export function resolveDsaAdGeoCode(input: { geoCode?: string; platform: string; surface: DsaSurface }) {
  return input.geoCode || (input.platform === 'ios' && isInChannel(input.surface) ? '' : undefined);
}

/**
 * Keeps the part before the first dot on iOS: "abc.1.2" becomes "abc". An id without a dot is
 * unchanged, and a missing one stays undefined.
 */
export const toNativeDsaAdId = (adId: string | undefined, platform: string): string | undefined =>
  platform === 'ios' ? adId?.split('.')[0] : adId;

const PAST_ACTIVITIES = ['ORVANE_AND_OTHER', 'ORVANE_ONLY', 'STORE_ONLY'] as const;

/**
 * The match is exact and case-sensitive. Null, '' and unknown texts give undefined, and the result
 * has the narrow literal type.
 */
export const narrowDsaPastActivity = (text: string | null | undefined) =>
  PAST_ACTIVITIES.find((activity) => activity === text);

interface TransparencyInfo {
  version?: number;
  selectionSignals?: { pastActivity?: string; context?: boolean; location?: boolean };
}

/** Why an ad was chosen for the viewer, according to its bid. */
export const toDsaSelectionSignals = (info: TransparencyInfo | undefined): DsaSelectionSignals =>
  withoutMissing({
    dsaPastActivity: info?.selectionSignals?.pastActivity,
    dsaVersion: info?.version,
    isShownBasedOffUserDsaContext: info?.selectionSignals?.context,
    isShownBasedOffUserDsaLocation: info?.selectionSignals?.location,
  });

interface DsaClick {
  adInput: DsaAdInput;
  clientInput: DsaClientInput;
  geoCode?: string;
  viewerCountry?: string;
}

/** The properties of "ad_dsa_click". */
export function buildDsaClickProps({ adInput, clientInput, geoCode, viewerCountry }: DsaClick) {
  const signals = adInput.selectionSignals;
  // The ids and the version are reported even when unknown, as '' or 0. For the country, `||` lets
  // an empty `geoCode` fall through to the viewer's country.
  return withoutMissing({
    dsa_interaction: 'click_dsa',
    ad_id: adInput.adIDValue ?? '',
    ad_session_id: adInput.adSessionIDValue ?? '',
    creative_id: adInput.creativeIDValue ?? '',
    dsa_version: signals.dsaVersion ?? 0,
    advertiser_idns: adInput.advertiserIDNS,
    campaign_idns: adInput.campaignIDNS,
    channel: clientInput.channel,
    content_type: clientInput.ttContent,
    country_code: geoCode || viewerCountry || undefined,
    dsa_context: signals.isShownBasedOffUserDsaContext,
    dsa_location: signals.isShownBasedOffUserDsaLocation,
    dsa_past_activity: signals.dsaPastActivity,
    format_name: adInput.slotName,
    medium: clientInput.ttMedium,
  });
}
