/*
 * Turns a channel skin's disclosure into the input of the transparency sheet and the properties of
 * its click event. The flavor picks the path: "direct" yields sponsorship input from the
 * disclosure's own signals, and other values yield ad input from the nested transparency info. The
 * click properties are built from the ad input whatever the flavor, so the caller decides whether
 * a click is reported.
 */
import { withoutMissing } from '#app/telemetry';
import { type DsaAdInput, type DsaSponsorshipInput, narrowDsaPastActivity } from '../transparency';
import type { ChannelSkin } from './query';

/** The flavor "adsp" was sold programmatically and is described like an ad; "direct" as a sponsorship. */
export type ChannelSkinsDisclosure = NonNullable<ChannelSkin['disclosure']>;

/**
 * Fills each gap with '', 0 or false, so a null `info` still gives a complete input. The session
 * id is always empty here.
 */
export const buildChannelSkinsDsaAdInput = (
  info: ChannelSkinsDisclosure['transparencyInfo'],
): DsaAdInput => ({
  adIDValue: info?.adIDValue ?? '',
  adSessionIDValue: '',
  adProgramIDValue: info?.adProgramIDValue ?? 0,
  advertiserIDNS: info?.advertiserIDNS ?? '',
  campaignIDNS: info?.campaignIDNS ?? '',
  creativeIDValue: info?.creativeIDValue ?? '',
  slotName: info?.slotName ?? '',
  selectionSignals: {
    dsaPastActivity: info?.selectionSignals?.dsaPastActivity ?? '',
    dsaVersion: info?.version ?? 0,
    isShownBasedOffUserDsaContext: info?.selectionSignals?.isShownBasedOffUserDsaContext ?? false,
    isShownBasedOffUserDsaLocation: info?.selectionSignals?.isShownBasedOffUserDsaLocation ?? false,
  },
});

export function buildChannelSkinsSponsorshipInput(disclosure: ChannelSkinsDisclosure): DsaSponsorshipInput {
  // These signals come from the disclosure itself, not from its `transparencyInfo`. GraphQL sends
  // null for an absent value, and `?? undefined` converts it, because the input's optional fields
  // don't accept null.
  const signals = disclosure.selectionSignals;
  return {
    advertiserName: disclosure.advertiserName,
    campaignInstanceID: disclosure.campaignInstanceId,
    selectionSignals: withoutMissing({
      dsaPastActivity: signals?.dsaPastActivity ?? undefined,
      isShownBasedOffUserDsaContext: signals?.isShownBasedOffUserDsaContext ?? undefined,
      isShownBasedOffUserDsaLocation: signals?.isShownBasedOffUserDsaLocation ?? undefined,
    }),
  };
}

/**
 * The result has exactly one of the two keys, and the sheet spreads it into the wizard's props.
 */
export const buildChannelSkinsDsaWizardInput = (disclosure: ChannelSkinsDisclosure) =>
  disclosure.flavor === 'direct'
    ? { sponsorshipInput: buildChannelSkinsSponsorshipInput(disclosure) }
    : { adInput: buildChannelSkinsDsaAdInput(disclosure.transparencyInfo) };

/** The properties of "ad_dsa_click". */
export function buildChannelSkinsDsaClickProps(disclosure: ChannelSkinsDisclosure, channel: string) {
  // The defaults are filled in by now, so only `dsa_past_activity` can still be undefined: ''
  // matches none of the known activities.
  const { selectionSignals: signals, ...ad } = buildChannelSkinsDsaAdInput(disclosure.transparencyInfo);
  return withoutMissing({
    dsa_interaction: 'click_dsa',
    ad_id: ad.adIDValue,
    ad_session_id: ad.adSessionIDValue,
    creative_id: ad.creativeIDValue,
    dsa_version: signals.dsaVersion,
    advertiser_idns: ad.advertiserIDNS,
    campaign_idns: ad.campaignIDNS,
    channel,
    dsa_context: signals.isShownBasedOffUserDsaContext,
    dsa_location: signals.isShownBasedOffUserDsaLocation,
    dsa_past_activity: narrowDsaPastActivity(signals.dsaPastActivity),
    format_name: ad.slotName,
  });
}
