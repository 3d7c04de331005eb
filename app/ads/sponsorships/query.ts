/*
 * Fetches the skin a sponsor has booked for a channel, and tells callers whether such a campaign
 * is active. The skin hook runs the query and accepts only an answer for the channel asked about.
 * The campaign hook builds on it and adds a time limit, so a caller that waits for `resolved`
 * isn't held up by a slow response.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { clock, useKeyedState, usePlatform } from '#app/platform';

/**
 * The longest that an unanswered request can keep `resolved` false.
 */
const SKIN_CAMPAIGN_HOLD_MS = 2000;

/**
 * The signals fragment is used twice: on the disclosure itself, read for direct sponsorships, and
 * on `transparencyInfo`, read for ads.
 */
export const CHANNEL_SKINS_QUERY = graphql(`
  query ChannelSkins($channelID: ID!, $sponsorshipsParams: SponsorshipsParams) {
    channel(id: $channelID) {
      id
      sponsorships(params: $sponsorshipsParams) {
        channelSkin {
          headline
          logoURL
          clickURL
          backgroundType
          backgroundColor
          assetTypes
          displayRef
          clickRef
          tracking {
            activationProgression
            activationId
            campaign
            campaignInstanceId
            brandName
          }
          disclosure {
            flavor
            advertiserName
            campaignInstanceId
            selectionSignals {
              ...ChannelSkinSelectionSignals
            }
            transparencyInfo {
              adIDValue
              adProgramIDValue
              advertiserIDNS
              campaignIDNS
              creativeIDValue
              slotName
              version
              selectionSignals {
                ...ChannelSkinSelectionSignals
              }
            }
          }
        }
      }
    }
  }

  fragment ChannelSkinSelectionSignals on ChannelSkinSignals {
    dsaPastActivity
    isShownBasedOffUserDsaContext
    isShownBasedOffUserDsaLocation
  }
`);

type Channel = NonNullable<DocumentType<typeof CHANNEL_SKINS_QUERY>['channel']>;
/**
 * The skin without its null cases. The disclosure types derive from it, so a change to the query's
 * fields reaches them as well.
 */
export type ChannelSkin = NonNullable<NonNullable<Channel['sponsorships']>['channelSkin']>;

/**
 * Only `platform` varies; the device fields are fixed.
 */
export const buildSponsorshipsParams = (platform = 'android') => ({
  deviceMake: 'Android',
  deviceOS: 'Android',
  deviceType: 'IAB_DEVICE_TYPE_MOBILE_TABLET_GENERAL',
  platform,
});

/** The channel's sponsorship skin, or null. Callers for the same channel share one request. */
export function useChannelSkin(channelId: string | undefined, enabled = true) {
  const { platform } = usePlatform().session;
  // The empty `channelID` merely satisfies the variable's type: without a channel id the query is
  // skipped and never sent.
  const query = useQuery(CHANNEL_SKINS_QUERY, {
    variables: { channelID: channelId ?? '', sponsorshipsParams: buildSponsorshipsParams(platform) },
    skip: !enabled || !channelId,
    // A campaign may have ended since the last visit, and a cached skin would count an impression.
    fetchPolicy: 'network-only',
    notifyOnNetworkStatusChange: false,
  });
  const { data } = query;
  // After a change of channel the result may still be that of the previous one. If the data is for
  // channel "9" while `channelId` is "12", the skin is null.
  const skin = data?.channel?.id === channelId ? data?.channel?.sponsorships?.channelSkin : null;
  return { skin: skin ?? null, query };
}

/** Whether the channel runs a skin campaign. `resolved` turns true with the response, or after two seconds. */
export function useChannelSkinCampaignActive(channelId: string | undefined, enabled: boolean) {
  const { skin, query } = useChannelSkin(channelId, enabled);
  const { loading } = query;
  // Keyed by `loading`, so an expiry during one load doesn't carry over to the next.
  const [hasExpired, setExpired] = useKeyedState(loading, false);
  useEffect(() => {
    // A skipped or finished query needs no timer, as `resolved` is already true then.
    if (!loading) return;
    const timer = clock().setTimeout(() => setExpired(true), SKIN_CAMPAIGN_HOLD_MS);
    return () => clock().clearTimeout(timer);
  }, [loading, setExpired]);
  // An answer after 500 ms resolves at once. With none, `resolved` turns true at 2000 ms with
  // `active` false, and a later answer can still make `active` true. A failed request also
  // resolves as inactive.
  return { active: skin !== null, resolved: !loading || hasExpired };
}
