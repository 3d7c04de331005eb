import { useState } from 'react';
import type { AnalyticsClient } from '#app/platform';
import type { AdStateController, PlayingAd } from '#app/player';
import { withoutMissing } from '#app/telemetry';
import {
  type DsaAdInput,
  resolveDsaAdGeoCode,
  toNativeDsaAdId,
  useDsaClientInput,
  useDsaNativePlatform,
} from './inputs';
import { toNativeDsaSlotName } from './slots';
import { DsaWizard } from './wizard';

const NO_SIGNALS = {
  isShownBasedOffUserDsaContext: false,
  isShownBasedOffUserDsaLocation: false,
  dsaPastActivity: '',
};

export function buildTheatreDsaAdInput(ad: PlayingAd | undefined, platform: string): DsaAdInput {
  const isIos = platform === 'ios';
  const seconds = isIos ? ad?.icrMediaDurationSeconds : undefined;
  return {
    advertiserIDNS: ad?.dsaAdvertiserId ?? '',
    campaignIDNS: ad?.dsaCampaignId ?? '',
    ...withoutMissing({
      adIDValue: toNativeDsaAdId(ad?.lineItemId, platform),
      adSessionIDValue: ad?.adSessionId || undefined,
      creativeIDValue: isIos ? ad?.icrCreativeId : ad?.vastAdId,
      mediaDurationInSeconds: seconds === undefined ? undefined : Math.trunc(seconds),
      slotName: toNativeDsaSlotName(ad?.adFormat),
    }),
    selectionSignals: {
      ...(ad && !isIos && NO_SIGNALS),
      ...withoutMissing({
        isShownBasedOffUserDsaContext: ad?.dsaContext,
        isShownBasedOffUserDsaLocation: ad?.dsaLocation,
        dsaPastActivity: ad?.dsaPastActivity,
      }),
      dsaVersion: ad?.dsaVersion ?? 0,
    },
  };
}

interface TheatreAdDSASheetProps {
  visible: boolean;
  onClose(): void;
  adState: Pick<AdStateController, 'getState'>;
  track: AnalyticsClient['track'];
  channelName: string;
  geoCode?: string;
}

/** The transparency sheet of the in-stream ad that played when the sheet opened. It outlasts that ad. */
export function TheatreAdDSASheet({ adState, channelName, geoCode, ...sheet }: TheatreAdDSASheetProps) {
  const platform = useDsaNativePlatform();
  const [snapshot, setSnapshot] = useState<{ visible: boolean; ad?: PlayingAd }>({ visible: false });
  if (sheet.visible !== snapshot.visible) {
    const state = adState.getState();
    const playingAd = state.playing ? state.ad : undefined;
    setSnapshot({ visible: sheet.visible, ad: sheet.visible ? playingAd : snapshot.ad });
  }
  return (
    <DsaWizard
      {...sheet}
      adInput={buildTheatreDsaAdInput(snapshot.ad, platform)}
      clientInput={useDsaClientInput({ surface: 'theatre', channel: channelName })}
      geoCode={resolveDsaAdGeoCode({ surface: 'theatre', platform, geoCode })}
      testID="theatre-ad-dsa-sheet"
    />
  );
}
