/*
 * Turns the cues of a stream into the ad states, events and opportunities that the other ad code
 * passes around. The `read` functions take a parsed record, and the `parse` functions take JSON
 * text and hand an empty record on when it can't be parsed, so bad text ends as 'none' or null.
 * Cue members are looked up by a prefixed name, and empty texts count as missing. Nothing is kept
 * between calls; whoever receives the result holds the state.
 */
import { withoutMissing } from '#app/telemetry';
import { type AppAdMetadata, parseAppAdMetadata, parseSkanMetadata, type SkanMetadata } from './metadata';
import { asNumber, asText, type JsonRecord, parseRecord } from './records';
import { type OmsdkVerificationResource, parseAdVerifications } from './verification';

/** An ad that plays in the stream. The host's ads may say more than the stream's own cues. */
export interface PlayingAd {
  /**
   * Empty when a stitched cue names none, so it isn't proof of a known session.
   */
  adSessionId: string;
  /** The ad's position in its break, from 1. */
  adPosition: number;
  /**
   * `string & {}` admits other roll types while editors still suggest the three known ones; a
   * plain `string` would absorb them.
   */
  rollType: 'PREROLL' | 'MIDROLL' | 'POSTROLL' | (string & {});
  adFormat?: string;
  /** How many seconds of the ad were left when this object was created. */
  remainingSeconds?: number;
  podFilledDuration?: number;
  numberOfAds?: number;
  minSkipDuration?: number;
  lineItemId?: string;
  advertiserId?: string;
  adPlacementId?: string;
  vastAdId?: string;
  loudness?: number;
  radToken?: string;
  clickThroughUrl?: string;
  clickTrackingUrls?: string[];
  clickBeaconId?: string;
  trackingStartUrls?: string[];
  trackingCompleteUrls?: string[];
  pauseTrackingUrls?: string[];
  resumeTrackingUrls?: string[];
  creativeViewTrackingUrls?: string[];
  companionCreativeViewTrackingUrls?: string[];
  verificationResources?: OmsdkVerificationResource[];
  verificationNotExecutedUrls?: string[];
  /** In a host's ads, in place of the two fields above: the ad's verification scripts, as the stream carries them. */
  verificationResourcesRaw?: string;
  skanMetadata?: SkanMetadata;
  appAdMetadata?: AppAdMetadata;
  icrCreativeId?: string;
  icrMediaDurationSeconds?: number;
  dsaAdvertiserId?: string;
  dsaCampaignId?: string;
  dsaContext?: boolean;
  dsaLocation?: boolean;
  dsaPastActivity?: string;
  dsaVersion?: number;
  /**
   * Lets further host fields through as `unknown`. It also means that a misspelled field name
   * compiles, so check the spelling when reading one.
   */
  [field: string]: unknown;
}

/** Identifies one ad of one pod. */
export const adKey = (ad: PlayingAd): string => `${ad.adSessionId}#${ad.adPosition}`;

/**
 * `playing` decides the shape: `ad` can be read only after checking that it is true.
 */
export type AdState =
  { playing: false; paused?: boolean } | { playing: true; paused?: boolean; ad: PlayingAd };

/**
 * One object shared by all users, hence frozen: a write to it from a module throws instead of
 * changing the state for everyone.
 */
export const NO_AD: AdState = Object.freeze({ playing: false });

/**
 * Quartile 0 is the start of an ad and 4 its end; "pod-end" is the return to the stream. "abandoned" precedes
 * the `NO_AD` state when the player leaves the stream in mid-ad.
 */
export type AdCueEvent = { kind: 'quartile'; quartile: number } | { kind: 'pod-end' | 'abandoned' | 'none' };

/** The stream's offer to show an ad beside it. */
export interface MafOpportunity {
  commercialId?: string;
  adSessionId?: string;
  radToken?: string;
  /**
   * In upper case, and left out rather than empty when the cue names no format.
   */
  primaryPod?: string[];
  fallbackFormats?: string;
  decision?: string;
  sequenceLength?: number;
  duration?: number;
}

/**
 * Prefixes of the member names: `text('ROLL-TYPE')` below reads "X-TV-VEXORA-AD-ROLL-TYPE". The
 * durations `DURATION` and `PLANNED-DURATION` have no prefix and are read directly.
 */
const STITCHED = 'X-TV-VEXORA-AD-';
const MAF = 'X-VXR-MAF-AD-';

/**
 * Gives an event for any record: an unfamiliar CLASS or a bad quartile becomes 'none', so callers
 * need no null check but must expect that kind.
 */
export function readAdCueEvent(cue: JsonRecord): AdCueEvent {
  if (cue.CLASS === 'vexora-ad-quartile') {
    const quartile = asNumber(cue['X-TV-VEXORA-AD-QUARTILE']);
    // The check for undefined comes first because 0 is a valid quartile and a test for truth would
    // lose it. 2.5 and 5 fail the other conditions.
    return quartile !== undefined && Number.isInteger(quartile) && quartile >= 0 && quartile <= 4
      ? { kind: 'quartile', quartile }
      : { kind: 'none' };
  }
  // Both members must match: a stream source other than 'live' isn't the end of a pod.
  const isLive = cue.CLASS === 'vexora-stream-source' && cue['X-TV-VEXORA-STREAM-SOURCE'] === 'live';
  return { kind: isLive ? 'pod-end' : 'none' };
}

export const parseAdCueEvent = (text: string): AdCueEvent => readAdCueEvent(parseRecord(text) ?? {});

export function readMafOpportunity(cue: JsonRecord): MafOpportunity | null {
  // Null means that the cue is of another class. A cue of this class without usable members gives
  // an empty object instead.
  if (cue.CLASS !== 'vexora-maf-ad') return null;
  // `||` rather than `??`, so that an empty text becomes undefined and `withoutMissing` drops the
  // field.
  const text = (name: string) => asText(cue[MAF + name]) || undefined;
  // 'lower, ,third' becomes ['LOWER', 'THIRD']. Filtering comes after trimming, or the blank piece
  // would stay as an empty format.
  const pod = text('PRIMARY-POD')
    ?.split(',')
    .map((format) => format.trim().toUpperCase())
    .filter(Boolean);
  return withoutMissing({
    commercialId: text('COMMERCIAL-ID'),
    adSessionId: text('AD-SESSION-ID'),
    radToken: text('RADS-TOKEN'),
    primaryPod: pod?.length ? pod : undefined,
    fallbackFormats: text('FALLBACK-FORMATS'),
    decision: text('DECISION'),
    sequenceLength: asNumber(cue[`${MAF}SDA-SEQUENCE-LENGTH`]),
    duration: asNumber(cue['PLANNED-DURATION']),
  });
}

export const parseMafOpportunity = (text: string): MafOpportunity | null =>
  readMafOpportunity(parseRecord(text) ?? {});

/** The state that a "vexora-stitched-ad" cue announces. */
export function readStitchedAd(cue: JsonRecord): AdState {
  // Turning an empty text into undefined also lets the `??` defaults below apply to members that
  // are present but empty.
  const text = (name: string) => asText(cue[STITCHED + name]) || undefined;
  const number = (name: string) => asNumber(cue[STITCHED + name]);
  // Unlike the pod list above, pieces aren't trimmed: 'a,,b' gives ['a', 'b'], but a space after a
  // comma stays in the URL.
  const list = (name: string) => text(name)?.split(',').filter(Boolean);
  // Keeps three answers apart: a missing flag is undefined, 'true' is true, and other text, even
  // 'TRUE', is false.
  const flag = (name: string) => (text(name) === undefined ? undefined : text(name) === 'true');
  // Parsed once, since the result fills two fields: the scripts to run and the URLs to report for
  // those that weren't.
  const verifications = parseAdVerifications(text('AD-VERIFICATIONS') ?? '');
  // Held as text first, so that `&&` below skips the parser when the cue has no such member.
  const appAd = text('APP-AD-METADATA');
  const skan = text('SKAN-METADATA');
  // Doesn't check CLASS, so the caller must pass a "vexora-stitched-ad" cue; any other record
  // would also be announced as a playing ad. The three required fields have defaults: a cue
  // without id and position gets the key "#1".
  return {
    playing: true,
    ad: withoutMissing({
      adSessionId: text('AD-SESSION-ID') ?? '',
      adPosition: number('POD-POSITION') ?? 1,
      rollType: text('ROLL-TYPE') ?? 'MIDROLL',
      adFormat: text('AD-FORMAT'),
      remainingSeconds: asNumber(cue.DURATION),
      podFilledDuration: number('POD-FILLED-DURATION'),
      numberOfAds: number('POD-LENGTH'),
      minSkipDuration: number('MIN-SKIP-DURATION'),
      lineItemId: text('LINE-ITEM-ID'),
      advertiserId: text('ADVERTISER-ID'),
      adPlacementId: text('PLACEMENT-ID'),
      vastAdId: text('VAST-AD-ID'),
      loudness: number('LOUDNESS'),
      radToken: text('RADS-TOKEN'),
      clickThroughUrl: text('CLICK-THROUGH-URL'),
      clickTrackingUrls: list('CLICK-TRACKING-URLS'),
      clickBeaconId: text('CLICK-BEACON-ID'),
      trackingStartUrls: list('START-URLS'),
      trackingCompleteUrls: list('COMPLETE-URLS'),
      pauseTrackingUrls: list('PAUSE-URLS'),
      resumeTrackingUrls: list('RESUME-URLS'),
      creativeViewTrackingUrls: list('CREATIVE-VIEW-URLS'),
      companionCreativeViewTrackingUrls: list('COMPANION-CREATIVE-VIEW-URLS'),
      verificationResources: verifications.resources,
      verificationNotExecutedUrls: verifications.notExecutedUrls,
      icrCreativeId: text('ICR-CREATIVE-ID'),
      icrMediaDurationSeconds: number('ICR-MEDIA-DURATION'),
      dsaAdvertiserId: text('DSA-ADVERTISER-ID'),
      dsaCampaignId: text('DSA-CAMPAIGN-ID'),
      dsaContext: flag('DSA-CONTEXT'),
      dsaLocation: flag('DSA-LOCATION'),
      dsaPastActivity: text('DSA-PAST-ACTIVITY'),
      dsaVersion: number('DSA-VERSION'),
      appAdMetadata: appAd && parseAppAdMetadata(appAd),
      skanMetadata: skan && parseSkanMetadata(skan),
    }) as PlayingAd,
  };
}
