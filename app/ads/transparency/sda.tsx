/*
 * Connects the stream's active display ad to the transparency wizard and to the click event. One
 * private builder turns the ad's bid, format and break into the ad input for both uses, so the
 * sheet and the event describe the ad alike. The platform decides several of the values.
 */
import type { AnalyticsClient } from '#app/platform';
import type { ActiveSda } from '#app/player';
import { withoutMissing } from '#app/telemetry';
import {
  buildDsaClickProps,
  type DsaAdInput,
  type DsaClientInput,
  resolveDsaAdGeoCode,
  toDsaSelectionSignals,
  toNativeDsaAdId,
  useDsaClientInput,
  useDsaNativePlatform,
} from './inputs';
import { resolveDsaSlotName } from './slots';
import { DsaWizard } from './wizard';

/** The iOS service requires a duration. */
const DEFAULT_IOS_DURATION_SECONDS = 30;

function buildSdaDsaAdInput({ bid, format, break: adBreak }: ActiveSda, platform: string): DsaAdInput {
  const info = bid.transparencyInfo;
  // `Number('')` is 0, which would pass for a real id, so an empty id becomes NaN here. "42" gives
  // 42, while "abc" gives NaN and is left out below.
  const programId = bid.programId ? Number(bid.programId) : Number.NaN;
  // A duration of 0 from the break is kept, because `??` replaces only null and undefined.
  const seconds =
    adBreak?.adDurationSeconds ?? (platform === 'ios' ? DEFAULT_IOS_DURATION_SECONDS : undefined);
  // The two advertiser fields are required, so they fall back to ''. The duration is sent as whole
  // seconds and never negative: 29.6 becomes 30 and -1 becomes 0.
  return {
    advertiserIDNS: info?.advertiserIdNS ?? '',
    campaignIDNS: info?.campaignIdNS ?? '',
    ...withoutMissing({
      adIDValue: toNativeDsaAdId(bid.adId, platform),
      adProgramIDValue: Number.isFinite(programId) ? programId : undefined,
      adSessionIDValue: bid.adSessionId || undefined,
      creativeIDValue: bid.creativeCfId,
      mediaDurationInSeconds: seconds === undefined ? undefined : Math.max(0, Math.round(seconds)),
      slotName: resolveDsaSlotName({ surface: 'sda', platform, format }),
    }),
    selectionSignals: toDsaSelectionSignals(info),
  };
}

/**
 * Passes no geo code, so the event's country is the viewer's.
 */
export const buildSdaDsaClickProps = (
  ad: ActiveSda,
  platform: string,
  clientInput: DsaClientInput,
  viewerCountry: string | undefined,
) => buildDsaClickProps({ adInput: buildSdaDsaAdInput(ad, platform), clientInput, viewerCountry });

interface SdaDsaSheetProps {
  visible: boolean;
  onClose(): void;
  ad: ActiveSda;
  track: AnalyticsClient['track'];
  channelName: string | undefined;
}

/**
 * On iOS the geo code is '', on other platforms undefined, as no code is known for this ad.
 */
export function SdaDsaSheet({ ad, channelName, ...sheet }: SdaDsaSheetProps) {
  const platform = useDsaNativePlatform();
  return (
    <DsaWizard
      {...sheet}
      adInput={buildSdaDsaAdInput(ad, platform)}
      clientInput={useDsaClientInput({ surface: 'sda', channel: channelName })}
      advertiserName={ad.bid.advertiserName}
      geoCode={resolveDsaAdGeoCode({ surface: 'sda', platform })}
      testID="sda-dsa-sheet"
    />
  );
}
