import type { AnalyticsClient } from '#app/platform';
import type { ActiveSda, SdaBid } from '#app/player';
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

function toSdaDsaBid(bid: SdaBid) {
  const { adId, adSessionId, advertiserName, creativeCfId, programId, transparencyInfo } = bid;
  return { adId, adSessionId, advertiserName, creativeCfId, programId, transparencyInfo };
}

/** A stream display ad, as far as its transparency sheet needs it. */
export interface SdaDsaAd {
  bid: Partial<ReturnType<typeof toSdaDsaBid>>;
  format: string;
  adDurationSeconds?: number;
}

export const toSdaDsaAd = ({ bid, format, break: adBreak }: ActiveSda): SdaDsaAd => ({
  bid: toSdaDsaBid(bid),
  format,
  adDurationSeconds: adBreak?.adDurationSeconds,
});

export function buildSdaDsaAdInput(
  { bid, format, adDurationSeconds }: SdaDsaAd,
  platform: string,
): DsaAdInput {
  const info = bid.transparencyInfo;
  const programId = bid.programId ? Number(bid.programId) : Number.NaN;
  const seconds = adDurationSeconds ?? (platform === 'ios' ? DEFAULT_IOS_DURATION_SECONDS : undefined);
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

export const buildSdaDsaClickProps = (
  ad: SdaDsaAd,
  platform: string,
  clientInput: DsaClientInput,
  viewerCountry: string | undefined,
) => buildDsaClickProps({ adInput: buildSdaDsaAdInput(ad, platform), clientInput, viewerCountry });

interface SdaDsaSheetProps {
  visible: boolean;
  onClose(): void;
  ad: SdaDsaAd;
  track: AnalyticsClient['track'];
  channelName: string | undefined;
}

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
