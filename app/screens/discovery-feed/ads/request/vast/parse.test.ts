/*
 * Checks the VAST parser on small documents: the choice of a media file, durations, broken or
 * empty input, entities, the first ad's fields and the verification scripts. One helper wraps a
 * linear creative in a complete ad and another writes a single media file, so many cases state
 * only the part that they test. The expected values also pin down the fallbacks, such as 30
 * seconds for a duration that can't be read.
 */
import { expect, it } from 'vitest';
import { parseVast } from './parse';

const vast = (linear: string, inLine = '') =>
  `<VAST><Ad id="a"><InLine>${inLine}<Creatives><Creative><Linear>${linear}</Linear></Creative></Creatives></InLine></Ad></VAST>`;

const file = (name: string, bitrate: number | string = '', type = 'video/mp4') =>
  `<MediaFile type="${type}" bitrate="${bitrate}">https://cdn.example/${name}</MediaFile>`;

/**
 * The files are unsorted, so taking the first would fail. The two at 1400 show that the earlier
 * one wins a tie.
 */
const LADDER = file('high', 2500) + file('low', 800) + file('mid', 1400) + file('mid-again', 1400);

// With no cap given, "mid" wins only if the parser's default is at least 1400 and below 2500. The
// fourth case shows that type comes before bitrate: an MP4 at 2000 beats a WebM at 500 under a cap
// of 1500.
it.each([
  ['the best within the cap', LADDER, undefined, 'mid'],
  ['a lower one under a lower cap', LADDER, 1000, 'low'],
  ['the lowest when none fits', LADDER, 500, 'low'],
  ['MP4 before the cap', file('webm', 500, 'video/webm') + file('mp4', 2000, 'VIDEO/MP4'), 1500, 'mp4'],
  ['the first without bitrates', file('one') + file('two', 'fast'), 1500, 'one'],
  ['only web URLs', `<MediaFile type="video/mp4">file:///a</MediaFile>${file('b', 1, 'x')}`, 1500, 'b'],
])('parseVast picks %s', (_title, files, cap, name) => {
  expect(parseVast(vast(`<MediaFiles>${files}</MediaFiles>`), cap).mp4Url).toBe(
    `https://cdn.example/${name}`,
  );
});

// One minute and 5.5 seconds make 65.5, expected as 66. Empty parts count as zero, and a real zero
// isn't replaced by the fallback. A text without all three parts, or with letters in one, gives
// 30.
it.each([
  ['00:01:05.5', 66],
  ['00:00:00', 0],
  ['::7', 7],
  ['15', 30],
  ['00:aa:10', 30],
])('parseVast reads the duration %s as %i', (text, seconds) => {
  expect(parseVast(vast(`<Duration>${text}</Duration>`)).durationSeconds).toBe(seconds);
});

// Only a VAST root without ads counts 0, the value that the in-feed reader takes as a no-fill. The
// 50,000 unclosed tags could overflow the stack of a reader that recurses at each level.
it.each([
  ['<VAST><Ad id="', 1],
  ['<html>Back soon</html>', 1],
  ['', 1],
  [`<VAST>${'<a>'.repeat(50_000)}`, 1],
  ['<VAST version="4.2"/>', 0],
])('parseVast survives a document without an ad (%#)', (xml, numberOfAds) => {
  // A strict comparison also fails on keys set to undefined, so absent fields must be left out
  // altogether.
  expect(parseVast(xml)).toStrictEqual({ durationSeconds: 30, numberOfAds });
});

it('parseVast decodes built-in entities outside CDATA, and expands no declared ones', () => {
  // The doubly escaped ampersand must be decoded just once, and the two numeric references give
  // "23". Inside CDATA nothing is decoded, but the spaces around the URL go. The javascript URL
  // must not appear in the result.
  const impressions = `<Impression>https://a.example/?a=1&amp;b=&#50;&#x33;&amp;amp;c=&own;</Impression>
    <Impression> <![CDATA[ https://b.example/?a&amp;b ]]> </Impression><Impression>javascript:1</Impression>`;
  expect(parseVast(`<!DOCTYPE VAST [<!ENTITY own "boom">]>${vast('', impressions)}`).impressionUrls).toEqual([
    'https://a.example/?a=1&b=23&amp;c=&own;',
    'https://b.example/?a&amp;b',
  ]);
});

it("parseVast reads the first ad's linear creative, keeping ids as text", () => {
  // The first creative has no Linear, so the ids must come from the second. The ClickThrough isn't
  // a web URL and is dropped, as are the "Midpoint" and "pause" events.
  const bid = parseVast(`<?xml version="1.0"?><VAST><Ad id="007"><InLine>
    <Creatives><Creative id="companion"/><Creative id="010"><UniversalAdId>1e3</UniversalAdId>
      <CreativeExtensions><CreativeExtension><Name>lineItemId</Name><Value>08</Value></CreativeExtension></CreativeExtensions>
      <Linear><Duration>00:00:15</Duration><VideoClicks><ClickThrough>intent://pay</ClickThrough></VideoClicks>
        <TrackingEvents>
          <Tracking event="start">https://t.example/1</Tracking><Tracking event="Midpoint">https://t.example/2</Tracking>
          <Tracking event="start">HTTP://t.example/3</Tracking><Tracking event="pause">https://t.example/4</Tracking>
        </TrackingEvents></Linear></Creative></Creatives>
    <Extensions><Extension/><Extension><TransparencyInfo><Version>+7</Version>
      <SelectionSignals><Context>TRUE</Context></SelectionSignals></TransparencyInfo></Extension></Extensions>
    </InLine></Ad><Ad id="second"/></VAST>`);
  // Read as numbers, "007", "1e3" and "08" would turn into 7, 1000 and 8. The second ad adds to
  // the count and nothing else.
  expect(bid).toStrictEqual({
    durationSeconds: 15,
    numberOfAds: 2,
    adId: '007',
    creativeId: '1e3',
    trackingEvents: { start: ['https://t.example/1', 'HTTP://t.example/3'] },
    dsaVast: {
      adElementId: '007',
      creativeElementId: '010',
      lineItemId: '08',
      adDurationSeconds: 15,
      transparencyInfo: { version: '+7', selectionSignals: { context: 'TRUE' } },
    },
  });
});

it("parseVast keeps the verifications that can run, and the others' web URLs with a reason", () => {
  // Each verification carries two URLs for the same event; the file URL must never be reported,
  // and [REASON] must be replaced by a number.
  const verification = (vendor: string, browserOptional: boolean, script: string) =>
    `<AdVerifications><Verification vendor="${vendor}">
      <JavaScriptResource browserOptional="${browserOptional}">${script}</JavaScriptResource>
      <VerificationParameters>p</VerificationParameters><TrackingEvents>
      <Tracking event="verificationNotExecuted">https://v.example/?r=[REASON]</Tracking>
      <Tracking event="verificationNotExecuted">file:///secret</Tracking></TrackingEvents></Verification></AdVerifications>`;
  const bid = parseVast(
    vast(
      '',
      `<Extensions><Extension>${verification('ias', true, 'http://v.example/a.js')}</Extension></Extensions>` +
        verification('ias', false, 'https://v.example/a.js') +
        verification('unknown', false, 'https://v.example/a.js') +
        verification('ias', true, 'https://v.example/a.js'),
    ),
  );
  // Four verifications go in and exactly one may be kept, since the array's length must match too.
  expect(bid.verificationResources).toMatchObject([{ vendor: 'ias', parameters: 'p' }]);
  expect(bid.verificationNotExecutedUrls).toEqual(['https://v.example/?r=2', 'https://v.example/?r=3']);
});
