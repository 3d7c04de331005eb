/*
 * Connects the ad funnel to the app's services: analytics, the mutation that records ad events,
 * the host's surveys and the player's session id. The funnel decides what to report and when; this
 * hook supplies the functions that send it. Recorded events pass through `useAdReports`, which can
 * send several together, while analytics and surveys go out directly.
 */
import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { graphql } from '#app/graphql';
import { sprig } from '#app/host';
import { type AnalyticsClient, noop, type PlatformFlags } from '#app/platform';
import { type AdStateController, usePlayerTrackingStoreContextOrNull } from '#app/player';
import { withoutMissing } from '#app/telemetry';
import { useAdReports } from './ad-reports';
import type { TheatreAdChannelContext } from './channel-context';
import { type AdEvent, type AdFunnelOptions, useTheatreAdKavelFunnel } from './funnel';

export const RECORD_AD_EVENT_MUTATION = graphql(`
  mutation ClientSideAdEventHandling_RecordAdEvent($input: RecordAdEventInput!) {
    recordAdEvent(input: $input) {
      error {
        code
      }
    }
  }
`);

const SURVEY_FLAG = 'ads_sprig_trigger';

/** The host's surveys take texts only. */
const trackSprig: AdFunnelOptions['trackSprig'] = (event, properties) =>
  sprig.trackEventForSurvey(
    event,
    Object.fromEntries(
      Object.entries(withoutMissing(properties)).map(([name, value]) => [name, String(value)]),
    ),
  );

/** Reports the theatre's in-stream ads. Mount it once per theatre: a second one counts every ad again. */
export function useTheatreAds(
  analytics: Pick<AnalyticsClient, 'track'>,
  muted: boolean,
  isPlaying: boolean,
  flags: Pick<PlatformFlags, 'getBoolean'> | undefined,
  adState: AdStateController,
  channelContext?: TheatreAdChannelContext,
): void {
  const client = useApolloClient();
  const trackingStore = usePlayerTrackingStoreContextOrNull();
  // The flag is read once per mount, so a later change doesn't switch surveys on or off halfway
  // through a pod. Without `flags` there are none.
  const [triggersSurveys] = useState(() => flags?.getBoolean(SURVEY_FLAG, false));
  // A failed mutation is dropped without a retry here, and an error code in the answer isn't
  // looked at.
  const recordAdEvent = useAdReports<AdEvent>(
    isPlaying,
    (input) => void client.mutate({ mutation: RECORD_AD_EVENT_MUTATION, variables: { input } }).catch(noop),
  );
  useTheatreAdKavelFunnel({
    adState,
    muted,
    isPlaying,
    // The funnel takes `track` out of its options and calls it bare, so this wrapper keeps
    // `analytics` as its receiver.
    track: (event, properties) => analytics.track(event, properties),
    recordAdEvent,
    trackSprig: triggersSurveys ? trackSprig : undefined,
    // Read at each event, so an id that is set after mount still reaches later reports.
    getPlaySessionId: () => trackingStore?.get().playSessionID,
    getChannelContext: () => channelContext,
  });
}
