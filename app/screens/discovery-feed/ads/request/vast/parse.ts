/*
 * Turns the text of a VAST document into one flat `ParsedVast`. `parseVast` walks a single chain,
 * from the root to the first ad, its `InLine`, one creative and that creative's `Linear`, and the
 * helpers read their fields from those elements. Each lookup accepts undefined, so a broken link
 * in the chain leaves fields without a value instead of throwing. No state is kept between calls.
 */
import { withoutMissing } from '#app/telemetry';
import { DEFAULT_FEED_AD_BITRATE_CAP_KBPS, type ParsedVast } from '../../model';
import { pickMediaFileUrl } from './media-file';
import { parseDsaVast } from './transparency';
import { isWebUrl, parseDurationSeconds, unlessEmpty } from './values';
import { parseAdVerifications } from './verifications';
import { find, findAll, readXml, type XmlElement } from './xml';

const DEFAULT_DURATION_SECONDS = 30;
/**
 * Matched exactly, case included. Trackers for other events are left out of the result.
 */
const TRACKING_EVENTS = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete'];

const webUrlsOf = (elements: XmlElement[]) => unlessEmpty(elements.map(({ text }) => text).filter(isWebUrl));

function parseClickThroughUrl(linear: XmlElement | undefined): string | undefined {
  // Only the first `ClickThrough` counts. If it isn't a web URL, a later one isn't tried.
  const url = find(linear, 'VideoClicks/ClickThrough')?.text;
  return isWebUrl(url) ? url : undefined;
}

const parseImpressionUrls = (inLine: XmlElement | undefined) => webUrlsOf(findAll(inLine, 'Impression'));

function parseTrackingEvents(linear: XmlElement | undefined): ParsedVast['trackingEvents'] {
  const trackers = findAll(linear, 'TrackingEvents/Tracking');
  const entries = TRACKING_EVENTS.flatMap((event) => {
    // An event may have several trackers: all their web URLs are kept, in document order. An event
    // without one gets no key, so a present key has at least one URL.
    const urls = webUrlsOf(trackers.filter(({ attributes }) => attributes.event === event));
    return urls ? [[event, urls] as const] : [];
  });
  return entries.length > 0 ? Object.fromEntries(entries) : undefined;
}

/** Reads the first ad of a VAST document; wrappers aren't followed. Never throws: junk is one ad without media. */
export function parseVast(xml: string, bitrateCapKbps = DEFAULT_FEED_AD_BITRATE_CAP_KBPS): ParsedVast {
  // `readXml` wraps the document in a nameless element, so this finds `VAST` only at the top
  // level.
  const root = find(readXml(xml), 'VAST');
  const ads = findAll(root, 'Ad');
  const [ad] = ads;
  const inLine = find(ad, 'InLine');
  const creatives = findAll(inLine, 'Creatives/Creative');
  // A creative without a `Linear` may come first: with a companion and then a linear one, the
  // second is taken. If none is linear, the first still supplies the creative id.
  const creative = creatives.find((each) => find(each, 'Linear')) ?? creatives[0];
  const linear = find(creative, 'Linear');
  // A `VAST` root without ads counts 0 ads, while no such root counts 1. The default of 30 seconds
  // replaces an unreadable duration, but not a stated "00:00:00", which stays 0.
  return {
    durationSeconds: parseDurationSeconds(find(linear, 'Duration')?.text) ?? DEFAULT_DURATION_SECONDS,
    numberOfAds: root ? ads.length : 1,
    ...withoutMissing({
      clickThroughUrl: parseClickThroughUrl(linear),
      mp4Url: pickMediaFileUrl(findAll(linear, 'MediaFiles/MediaFile'), bitrateCapKbps),
      adId: ad?.attributes.id,
      creativeId: find(creative, 'UniversalAdId')?.text ?? creative?.attributes.id,
      ...parseAdVerifications(inLine),
      impressionUrls: parseImpressionUrls(inLine),
      trackingEvents: parseTrackingEvents(linear),
      dsaVast: parseDsaVast(ad, inLine, creative, linear),
    }),
  };
}
