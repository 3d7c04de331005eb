import { isRecord } from '#app/platform';
import type { SdaBid } from '#app/player';

/** A field of the ad server's JSON, if it is a non-empty string. */
export const adText = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined);
const number = (value: unknown) => (typeof value === 'number' ? value : undefined);
const flag = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

function readTransparencyInfo(info: unknown): SdaBid['transparencyInfo'] {
  if (!isRecord(info)) return undefined;
  const signals = isRecord(info.selectionSignals) ? info.selectionSignals : {};
  return {
    advertiserIdNS: adText(info.advertiserIdNS),
    campaignIdNS: adText(info.campaignIdNS),
    version: number(info.version),
    selectionSignals: {
      pastActivity: adText(signals.pastActivity),
      context: flag(signals.context),
      location: flag(signals.location),
    },
  };
}

/** The fields that the stream's and the feed's display ads share. A field of the wrong type counts as missing. */
export const readDisplayAnswer = (body: Record<string, unknown>) => ({
  adId: adText(body.adId),
  creativeCfId: adText(body.creativeCfId),
  programId: adText(body.programId) ?? number(body.programId)?.toString(),
  width: number(body.width) ?? 0,
  height: number(body.height) ?? 0,
  creativeHtml: adText(body.creativeHtml),
  clickThroughUrl: adText(body.clickThroughUrl),
  imp: adText(body.imp),
  transparencyInfo: readTransparencyInfo(body.transparencyInfo),
});
