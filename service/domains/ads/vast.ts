/*
 * Writes video ads as VAST. vastAnswer picks the advertiser and the wrapping, either bare XML or a
 * JSON object that holds the XML as a string. writeVast fills in one template for all of them, in
 * which the kind changes only the media files.
 */
import { AD_FILE_SECONDS } from '../../media';
import { ADVERTISERS } from '../ad-transparency';

/**
 * For the same request, the first three carry the same XML and differ in what surrounds it.
 * "video-portrait" and "broken-video" change the files inside, and "empty-vast" has no ad at all.
 */
export const VAST_KINDS = [
  'video',
  'video-json',
  'video-app',
  'video-portrait',
  'empty-vast',
  'broken-video',
] as const;

export type VastKind = (typeof VAST_KINDS)[number];

interface VastRequest {
  origin: string;
  adSessionId: string;
  /** The creative ids that the app doesn't want again. */
  blocked: readonly string[];
}

type Brand = (typeof ADVERTISERS)[number];

/** A video ad's files. Their bitrates make a phone on cellular, a phone and a tablet each take another one. */
const LANDSCAPE_FILES = [
  { name: 'landscape-160p', width: 284, height: 160, bitrate: 600 },
  { name: 'landscape-360p', width: 640, height: 360, bitrate: 1400 },
  { name: 'landscape-720p', width: 1280, height: 720, bitrate: 2500 },
];

const PORTRAIT_FILES = [
  { name: 'portrait-360p', width: 360, height: 640, bitrate: 800 },
  { name: 'portrait-720p', width: 720, height: 1280, bitrate: 1400 },
];

const TRACKED_EVENTS = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete'];

/**
 * The XML gives this id to the app and vastAnswer compares it with the blocked ids, so both have
 * to use the same form, such as "lumo-video".
 */
const creativeIdOf = ({ id }: Brand) => `${id}-video`;

function writeVast(brand: Brand, { origin, adSessionId }: VastRequest, kind: VastKind): string {
  const adId = `video-${brand.id}`;
  // CDATA lets the address keep its plain "&" inside XML. The extra part is appended as it is,
  // because URLSearchParams would encode the brackets of "[REASON]", and a player would no longer
  // find the macro that it has to replace.
  const beacon = (what: string, more = '') =>
    `<![CDATA[${origin}/ads/seen?${new URLSearchParams({ what, ad: adId, session: adSessionId })}${more}]]>`;
  const trackers = TRACKED_EVENTS.map((event) => `<Tracking event="${event}">${beacon(event)}</Tracking>`);
  // Every kind but "video-portrait" gets the landscape files. "broken-video" has the same sizes
  // and bitrates but points to names such as "missing-landscape-360p.mp4" instead of
  // "ad-landscape-360p.mp4".
  const files = (kind === 'video-portrait' ? PORTRAIT_FILES : LANDSCAPE_FILES).map(
    ({ name, width, height, bitrate }) =>
      `<MediaFile delivery="progressive" type="video/mp4" width="${width}" height="${height}" bitrate="${bitrate}">` +
      `${origin}/media/ads/${kind === 'broken-video' ? 'missing' : 'ad'}-${name}.mp4</MediaFile>`,
  );
  // An XML declaration must be the very first thing in a document, so nothing may come before it,
  // not even a line break. Names stand in CDATA because one contains "&", while the click address
  // has none and therefore writes "&amp;". The duration is put straight after "00:00:", so
  // AD_FILE_SECONDS has to be two digits below 60. The second verification script needs a browser;
  // a player that can't offer one reports that through "verificationNotExecuted".
  return `<?xml version="1.0" encoding="UTF-8"?>
<VAST version="4.2"><Ad id="${adId}"><InLine>
  <AdSystem>Tessary</AdSystem>
  <AdTitle><![CDATA[${brand.name}]]></AdTitle>
  <Impression>${beacon('impression')}</Impression>
  <AdVerifications>
    <Verification vendor="ias">
      <JavaScriptResource browserOptional="true">https://measure.example/verify.js</JavaScriptResource>
      <VerificationParameters>campaign=${brand.id}</VerificationParameters>
    </Verification>
    <Verification vendor="ias">
      <JavaScriptResource browserOptional="false">https://measure.example/page-only.js</JavaScriptResource>
      <TrackingEvents>
        <Tracking event="verificationNotExecuted">${beacon('not-executed', '&reason=[REASON]')}</Tracking>
      </TrackingEvents>
    </Verification>
  </AdVerifications>
  <Creatives><Creative id="${brand.id}-linear">
    <UniversalAdId idRegistry="tessary">${creativeIdOf(brand)}</UniversalAdId>
    <CreativeExtensions>
      <CreativeExtension><Name>lineItemId</Name><Value>line-${brand.id}</Value></CreativeExtension>
      <CreativeExtension><Name>creativeId</Name><Value>${creativeIdOf(brand)}</Value></CreativeExtension>
    </CreativeExtensions>
    <Linear>
      <Duration>00:00:${AD_FILE_SECONDS}</Duration>
      <TrackingEvents>${trackers.join('')}</TrackingEvents>
      <VideoClicks><ClickThrough>${origin}/advertiser?id=${brand.id}&amp;from=video</ClickThrough></VideoClicks>
      <MediaFiles>${files.join('')}</MediaFiles>
    </Linear>
  </Creative></Creatives>
  <Extensions><Extension type="transparency"><TransparencyInfo>
    <Version>1</Version>
    <AdvertiserIdNS>${brand.id}</AdvertiserIdNS>
    <CampaignIdNS>campaign:${brand.id}</CampaignIdNS>
    <SelectionSignals>
      <PastActivity>ORVANE_ONLY</PastActivity><Context>true</Context><Location>false</Location>
    </SelectionSignals>
  </TransparencyInfo></Extension></Extensions>
</InLine></Ad></VAST>`;
}

/** The ad server's response for a video ad: VAST as XML, or inside JSON. */
export function vastAnswer(kind: VastKind, request: VastRequest): { contentType: string; body: string } {
  if (kind === 'empty-vast') return { contentType: 'text/xml', body: '<VAST version="4.2"/>' };
  // A blocked "lumo-video" moves the choice on to "fernway". If all are blocked, the first
  // advertiser is used after all.
  const brand = ADVERTISERS.find((each) => !request.blocked.includes(creativeIdOf(each))) ?? ADVERTISERS[0];
  const vast = writeVast(brand, request, kind);
  if (kind !== 'video-json' && kind !== 'video-app') return { contentType: 'application/xml', body: vast };
  const appMetadata = { title: brand.name, description: brand.slogan, brandLogoURL: '', rating: 4.5 };
  // "adId" is the line item's id here, such as "line-lumo", as in the XML's "lineItemId"
  // extension, and not the "video-lumo" of its Ad element. For "video-json" the last spread gets
  // false and adds nothing.
  return {
    contentType: 'application/json',
    body: JSON.stringify({ vast, adId: `line-${brand.id}`, ...(kind === 'video-app' && { appMetadata }) }),
  };
}
