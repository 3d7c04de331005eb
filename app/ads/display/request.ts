import { isRecord, OutsideLimitError, parseJson, readOutsideAnswer, requestOutside } from '#app/platform';
import { SDA_FORMATS, type SdaAdBreak, type SdaBid, type SdaFormat } from '#app/player';
import { type Track, withoutMissing } from '#app/telemetry';
import { adText, readDisplayAnswer, tessaryRequestInit } from '../requests';
import { fitsBesideStream, hasCreativeSize } from './layout';
import { buildSdaRequestProps, type DeviceOrientation, sdaFormatName } from './tracking';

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

function readResponse(body: unknown, adSessionId: string): SdaRequestResult {
  if (!isRecord(body)) return failure('malformed response');
  const format = SDA_FORMATS.find((known) => known === body.format);
  if (!format) return failure('unknown format');
  const bid: SdaBid = withoutMissing({
    ...readDisplayAnswer(body),
    adSessionId,
    advertiserName: adText(body.advertiserName),
  });
  if (!bid.creativeHtml) return failure('no creative');
  if (!hasCreativeSize(bid.width, bid.height)) return failure('no creative size');
  return fitsBesideStream(format, bid.width, bid.height)
    ? { success: true, bid, format }
    : failure('oversized creative');
}

async function fetchAd(url: string, adSessionId: string): Promise<SdaRequestResult> {
  try {
    return await requestOutside(url, tessaryRequestInit(), async (response) => {
      if (response.status === 204) return failure('no fill');
      if (!response.ok) return failure(`status ${response.status}`);
      return readResponse(parseJson(await readOutsideAnswer(response)), adSessionId);
    });
  } catch (error) {
    return failure(error instanceof OutsideLimitError ? error.message : 'network error');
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
