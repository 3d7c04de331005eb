/*
 * Flattens a DSA context into analytics properties and sends them as an event. The presence of
 * `sponsorshipInput` decides which event is sent, and an `adInput` beside it adds two of the ad's
 * signals. The builders only read the context, so they can be called without sending anything.
 */
import type { AnalyticsProperties } from '#app/platform';
import { pageTracking } from '#web/platform';
import type { DsaContext } from './dsa-context';

/**
 * Missing inputs come out as undefined properties. `useDsaContext` doesn't fill in the session,
 * channel, content or version of `clientInput`; they are there only if the caller merges them in,
 * as the transparency page does.
 */
export function buildDsaTrackingProperties(context: DsaContext) {
  const { adInput, clientInput, countryInfo } = context;
  const signals = adInput?.selectionSignals;
  return {
    ad_id: adInput?.adIDValue,
    ad_session_id: adInput?.adSessionIDValue,
    advertiser_idns: adInput?.advertiserIDNS,
    app_session_id: clientInput.sessionIDValue,
    browser_family: context.feedbackOriginContext?.browser,
    campaign_idns: adInput?.campaignIDNS,
    channel: clientInput.channel,
    content_type: clientInput.ttContent,
    country_code: countryInfo.geoCode,
    creative_id: adInput?.creativeIDValue,
    dsa_context: signals?.isShownBasedOffUserDsaContext,
    dsa_eligible: countryInfo.isFromEU,
    dsa_location: signals?.isShownBasedOffUserDsaLocation,
    dsa_past_activity: signals?.dsaPastActivity,
    dsa_version: signals?.dsaVersion,
    format_name: adInput?.slotName,
    medium: clientInput.ttMedium,
    os_version: clientInput.version,
    platform: clientInput.deviceType,
  };
}

/**
 * The channel is the sponsorship's, else the client's, else ''. `??` skips only null and
 * undefined, so an empty channel on the sponsorship is sent as it is, even if the client names
 * one.
 */
export const sponsorshipTrackingProperties = ({
  sponsorshipInput,
  clientInput,
  countryInfo,
}: DsaContext) => ({
  activation_progression_id: sponsorshipInput?.activationProgressionID,
  asset_type: sponsorshipInput?.assetType,
  campaign_id: sponsorshipInput?.campaignID,
  campaign_instance_id: sponsorshipInput?.campaignInstanceID ?? '',
  channel: sponsorshipInput?.channel ?? clientInput.channel ?? '',
  country_code: countryInfo.geoCode,
  dsa_eligible: countryInfo.isFromEU,
});

/** The tracking properties of a sponsorship that was sold like an ad. */
export const sponsorshipAdTrackingProperties = (context: DsaContext) => ({
  ...sponsorshipTrackingProperties(context),
  dsa_context: context.adInput?.selectionSignals?.isShownBasedOffUserDsaContext,
  dsa_location: context.adInput?.selectionSignals?.isShownBasedOffUserDsaLocation,
});

export function trackSponsorshipEvent({
  event,
  properties,
}: {
  event: string;
  properties: AnalyticsProperties;
}) {
  pageTracking.track(event, properties);
}

export function trackDsaInteraction(context: DsaContext, interaction: 'view' | 'learn_more'): void {
  const shared = { dsa_interaction: interaction };
  // This test comes first, so a context with both inputs is reported once, as a sponsorship and
  // not as an ad.
  if (!context.sponsorshipInput) {
    pageTracking.track('ad_dsa_interaction', { ...buildDsaTrackingProperties(context), ...shared });
    return;
  }
  // With both inputs the properties also carry `dsa_context` and `dsa_location` from the ad's
  // signals. With a sponsorship alone those two keys are absent.
  const build = context.adInput ? sponsorshipAdTrackingProperties : sponsorshipTrackingProperties;
  trackSponsorshipEvent({
    event: 'sponsorship_dsa_interaction',
    properties: { ...build(context), ...shared },
  });
}
