import { clock, isRecord, parseJson } from '#app/platform';
import { SDA_FORMATS, type SdaAdBreak, type SdaBid, type SdaFormat } from '#app/player';
import { type Track, withoutMissing } from '#app/telemetry';
import { tessaryRequestInit } from '../requests';
import { hasCreativeSize } from './layout';
import { buildSdaRequestProps, type DeviceOrientation, sdaFormatName } from './tracking';

const REQUEST_TIMEOUT_MS = 8000;

export type SdaRequestResult =
  { success: true; bid: SdaBid; format: SdaFormat } | { success: false; error: string };

interface SdaRequest {
  url: string;
  adSessionId: string;
  deviceOrientation: DeviceOrientation;
  track: Track;
  adBreak: SdaAdBreak;
}

const failure = (error: string): SdaRequestResult => ({ success: false, error });

const record = (value: unknown) => (isRecord(value) ? value : {});
const text = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined);
const number = (value: unknown) => (typeof value === 'number' ? value : undefined);
const flag = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

function readTransparencyInfo(info: unknown): SdaBid['transparencyInfo'] {
  if (!isRecord(info)) return undefined;
  const signals = record(info.selectionSignals);
  return {
    advertiserIdNS: text(info.advertiserIdNS),
    campaignIdNS: text(info.campaignIdNS),
    version: number(info.version),
    selectionSignals: {
      pastActivity: text(signals.pastActivity),
      context: flag(signals.context),
      location: flag(signals.location),
    },
  };
}

function readResponse(body: unknown, adSessionId: string): SdaRequestResult {
  if (!isRecord(body)) return failure('malformed response');
  const format = SDA_FORMATS.find((known) => known === body.format);
  if (!format) return failure('unknown format');
  const bid: SdaBid = withoutMissing({
    adId: text(body.adId),
    adSessionId,
    creativeCfId: text(body.creativeCfId),
    programId: text(body.programId),
    advertiserName: text(body.advertiserName),
    width: number(body.width) ?? 0,
    height: number(body.height) ?? 0,
    creativeHtml: text(body.creativeHtml),
    clickThroughUrl: text(body.clickThroughUrl),
    imp: text(body.imp),
    transparencyInfo: readTransparencyInfo(body.transparencyInfo),
  });
  if (!bid.creativeHtml) return failure('no creative');
  return hasCreativeSize(bid.width, bid.height)
    ? { success: true, bid, format }
    : failure('no creative size');
}

async function fetchAd(url: string, adSessionId: string): Promise<SdaRequestResult> {
  const request = new AbortController();
  const timer = clock().setTimeout(() => request.abort(), REQUEST_TIMEOUT_MS);
  try {
    const response = await fetch(url, { ...tessaryRequestInit(), signal: request.signal });
    if (response.status === 204) return failure('no fill');
    if (!response.ok) return failure(`status ${response.status}`);
    return readResponse(parseJson(await response.text()), adSessionId);
  } catch {
    return failure(request.signal.aborted ? 'timeout' : 'network error');
  } finally {
    clock().clearTimeout(timer);
  }
}

/** Requests one display ad. Never rejects. */
export async function requestSdaAd(request: SdaRequest): Promise<SdaRequestResult> {
  const { url, adSessionId, deviceOrientation, track, adBreak } = request;
  const props = buildSdaRequestProps(adSessionId, adBreak, deviceOrientation);
  track('ad_request', props);
  const result = await fetchAd(url, adSessionId);
  if (result.success) track('ad_request_response', { ...props, format_name: sdaFormatName(result.format) });
  else track('ad_request_error', { ...props, error: result.error });
  return result;
}
