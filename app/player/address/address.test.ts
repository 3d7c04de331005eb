/*
 * Checks playlist and clip URLs, the tokens that sign them, and the caches that hold tokens and
 * play sessions. Time starts at a fixed moment and the service has a made-up host, so that
 * expiries and whole URLs can be compared exactly. Tests that need a response hand in a fake fetch
 * or GraphQL client, then look at the resulting URL, the error's reason or the request that was
 * sent. Where retries or a token's age matter, the test moves the fake time itself.
 */
import type { ApolloClient } from '@apollo/client';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { endpoints, endpointsAt, noteServiceTime } from '#app/platform';
import { createTestGraphQLClient } from '#test/kit';
import {
  acquirePreloadSession,
  clipRenditionDimensions,
  consumePreloadSession,
  createVideoAccessTokenManager,
  isUsableToken,
  type LiveUrlOptions,
  peekPreloadSession,
  readerIdentity,
  resolveLiveUrl,
  resolveLiveUrlSync,
  resolveVodUrl,
  selectClipRendition,
  signClipRenditionUrl,
  stableCacheBuster,
} from '.';

const NOW = 1_700_000_000_000;
/**
 * Expires ten minutes after NOW by default, well beyond the 30 s margin. The number is in seconds,
 * 1,700,000,600, and so below the 1e12 from which an expiry is read as milliseconds.
 */
const token = (expires: unknown = NOW / 1000 + 600) => ({
  value: JSON.stringify({ expires }),
  signature: 'sig',
});
/**
 * A null URL becomes an empty text, which the URL constructor rejects, so a missing address fails
 * the test instead of giving an empty query.
 */
const queryOf = (url: string | null) => Object.fromEntries(new URL(url ?? '').searchParams);

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  endpoints.install(endpointsAt('https://play.example'));
});

/** A fake HTTP client that returns one response and records its requests. */
function answering(body: unknown, status = 200) {
  // Builds a new Response for every call, because a body can be read just once and a request may
  // be repeated.
  const fetchImpl = vi.fn(async (_url: string, _init: RequestInit) => Response.json(body, { status }));
  const sent = () => {
    // Reads the first call. If nothing was sent, parsing the missing body throws and the test
    // fails there.
    const [url, init] = fetchImpl.mock.calls[0] ?? [];
    return { url, headers: init?.headers, body: JSON.parse(String(init?.body)) };
  };
  return { fetchImpl: fetchImpl as unknown as typeof fetch, sent };
}

// The first two rows enclose the limit: an expiry of exactly now plus 30,000 ms fails the strict
// comparison, and one millisecond more passes. The second is also above 1e12, so it isn't
// multiplied by 1000. A value that isn't JSON, or whose expiry is a text, counts as having no
// expiry and stays usable.
it.each([
  ['ends in exactly 30 s', token((NOW + 30_000) / 1000), false],
  ['ends a millisecond later, told in milliseconds', token(NOW + 30_001), true],
  ['says nothing of its end', { value: 'no JSON', signature: 'sig' }, true],
  ['says it as text', token('1'), true],
  ['has no signature', { ...token(), signature: '' }, false],
  ['is missing', null, false],
])('isUsableToken: a token that %s', (_name, given, expected) => {
  expect(isUsableToken(given)).toBe(expected);
});

it('isUsableToken: a new token is usable on a phone that is an hour ahead', () => {
  // The service's clock reads an hour less than the phone's. The token below ends 50 minutes
  // before NOW by the phone's clock, but ten minutes after it once the expiry is converted to
  // phone time.
  noteServiceTime(new Headers({ Date: new Date(NOW - 3_600_000).toUTCString() }), NOW);
  expect(isUsableToken(token(NOW / 1000 - 3600 + 600))).toBe(true);
});

// The second text has the form that resolveLiveUrlSync hashes: login, signature, format and play
// session id, joined by colons. Its hash is above 2,147,483,647, so it would come out negative
// without the final unsigned shift.
it.each([
  ['', 2166136261],
  ['login:sig:mf:', 2633888896],
])('stableCacheBuster hashes "%s" as every player does', (text, expected) => {
  expect(stableCacheBuster(text)).toBe(expected);
});

describe('the address of a live channel', () => {
  // Compares the whole text, since a parsed query would hide the order and the escaping. The login
  // is lowercased and its slashes escaped, which keeps it a single path segment. A space is %20 in
  // the path but a plus sign in the query. A cache buster of 0 is kept, while the empty device
  // model is left out.
  it('resolveLiveUrlSync adds every known parameter, in the order that the service signs', () => {
    const url = resolveLiveUrlSync('Mi ra/../x', {
      preFetchedToken: { value: `{"a":"b's (1)~*"}`, signature: 'sig' },
      multiformat: true,
      cacheBuster: 0,
      playSessionId: 'session',
      adsMetadata: { appVersion: '', limitAdTracking: false, advertisingId: '' },
      request: {
        appVersion: '26.4',
        language: 'en',
        // False must be sent as text; just an undefined answer leaves the parameter out.
        getIsCellular: () => false,
        raidId: 'r1',
        autoplayed: true,
        device: { type: '4', make: 'Maker', model: '', os: 'Android' },
      },
    });
    // One app version fills two fields, and stays even when empty, whereas an empty advertising id
    // is dropped. The flag is written as the text "false", not as a JSON boolean.
    const ads = Buffer.from('{"AppVersion":"","MobileAppVersion":"","LimitAdTracking":"false"}');
    expect(url).toBe(
      'https://play.example/api/v2/channel/hls/mi%20ra%2F..%2Fx.m3u8?allow_source=true&allow_audio_only=true' +
        '&fast_bread=true&player_backend=mediaplayer&token=%7B%22a%22%3A%22b%27s+%281%29%7E*%22%7D&sig=sig' +
        '&cache_buster=0&transcode_mode=cbr_v1&include_unavailable=true&app_version=26.4&lang=en' +
        '&mobile_cellular=false&raid_id=r1&autoplayed=true&dt=4&dmk=Maker&os=Android' +
        `&acmb=${encodeURIComponent(ads.toString('base64'))}&multigroup_video=true&play_session_id=session&cdm=wv`,
    );
  });

  it('resolveLiveUrlSync matches the preloaded playlist, though the two requests differ', () => {
    const common = { preFetchedToken: token(), multiformat: true, playSessionId: 's1' };
    const preload = resolveLiveUrlSync('mira', { ...common, request: { autoplayed: true } });
    // Ads metadata and the request context change the URL but not the cache buster, which is
    // hashed from login, signature, format and play session id. The other session below therefore
    // gets another number.
    const player = resolveLiveUrlSync('mira', { ...common, adsMetadata: { clientApp: 'app' } });
    expect(queryOf(player).cache_buster).toBe(queryOf(preload).cache_buster);
    const other = resolveLiveUrlSync('mira', { ...common, playSessionId: 's2' });
    expect(queryOf(other).cache_buster).not.toBe(queryOf(preload).cache_buster);
  });

  it('resolveLiveUrlSync leaves out ads metadata that says nothing or cannot be written', () => {
    const withAds = (adsMetadata: LiveUrlOptions['adsMetadata']) =>
      queryOf(resolveLiveUrlSync('mira', { preFetchedToken: token(), adsMetadata }));
    // The empty id is dropped, which leaves "{}", and that counts as no metadata.
    expect(withAds({ advertisingId: '' })).not.toHaveProperty('acmb');
    // btoa accepts characters up to U+00FF and throws on the snowman, so the URL is built without
    // the parameter.
    expect(withAds({ url: 'https://example.com/☃' })).not.toHaveProperty('acmb');
  });

  it('resolveLiveUrl fetches a token when the existing one is too old', async () => {
    const { fetchImpl, sent } = answering({ data: { streamPlaybackAccessToken: token(1) } });
    const options = { preFetchedToken: token(1), getAuthToken: () => 'oauth', clientId: 'client', fetchImpl };
    // This token ended one second after the epoch, so the synchronous function returns null and
    // the asynchronous one has to send a request.
    expect(resolveLiveUrlSync('Mira', options)).toBeNull();
    const url = await resolveLiveUrl('Mira', options);
    // The fetched token is just as old, yet it is used: a response is checked for value, signature
    // and a forbidding code, not for its expiry.
    expect(queryOf(url).token).toBe(token(1).value);
    expect(sent()).toMatchObject({
      url: 'https://play.example/gql',
      headers: { 'Client-ID': 'client', Authorization: 'OAuth oauth' },
      body: {
        operationName: 'StreamAccessTokenQuery',
        variables: {
          channelName: 'Mira',
          params: { platform: 'android', playerBackend: 'mediaplayer', playerType: 'mobile_player' },
        },
      },
    });
    expect(sent().body.query).toContain('streamPlaybackAccessToken');
  });
});

// The two responses with a null token differ in their errors: with errors the reason is "network",
// without them "offline". A forbidding code becomes the reason itself, even though the token has a
// value and a signature.
it.each([
  [503, {}, 'network', 'PAT request failed: HTTP 503'],
  [
    200,
    { data: { streamPlaybackAccessToken: null }, errors: [{ message: 'timeout' }] },
    'network',
    'PAT request failed: service error',
  ],
  [200, { data: { streamPlaybackAccessToken: null } }, 'offline', 'No playback access token'],
  [
    200,
    {
      data: { streamPlaybackAccessToken: { ...token(), authorization: { forbiddenReasonCode: 'SUB_ONLY' } } },
    },
    'SUB_ONLY',
    'Live channel not playable',
  ],
])('resolveLiveUrl says why a channel cannot be played: %s %j', async (status, body, reason, message) => {
  const { fetchImpl } = answering(body, status);
  await expect(resolveLiveUrl('mira', { fetchImpl })).rejects.toMatchObject({
    name: 'LiveUnavailableError',
    reason,
    message,
  });
});

it('resolveVodUrl returns the URL of a past broadcast, and says when there is none', async () => {
  const { fetchImpl } = answering({ data: { videoPlaybackAccessToken: token() } });
  const url = await resolveVodUrl('12?x=/..', { fetchImpl });
  // The id's question mark, equals sign and slash are escaped, so they can't start a query or
  // another path segment. Its two dots run into the one of ".m3u8".
  expect(url).toContain('/vod/12%3Fx%3D%2F...m3u8?allow_source=true');
  // Without a given cache buster the current time is used. Unlike a live URL, this one has no
  // default for cdm.
  expect(queryOf(url)).toMatchObject({ nauth: token().value, nauthsig: 'sig', cache_buster: String(NOW) });
  expect(queryOf(url)).not.toHaveProperty('cdm');
  const nothing = answering({ data: {} });
  await expect(resolveVodUrl('12', { fetchImpl: nothing.fetchImpl })).rejects.toMatchObject({
    reason: 'unavailable',
  });
});

it('resolveVodUrl asks again for a token when the request is lost', async () => {
  const { fetchImpl } = answering({ data: { videoPlaybackAccessToken: token() } });
  // The first call gets a promise that never settles; later calls fall through to the working
  // fake.
  const losing = vi.fn(fetchImpl).mockReturnValueOnce(new Promise(() => {}));
  const onUrl = vi.fn();
  // Awaiting here would hang, since the repeat depends on fake time that the next line moves.
  void resolveVodUrl('12', { fetchImpl: losing }).then(onUrl);
  await vi.advanceTimersByTimeAsync(12_000);
  expect(onUrl).toHaveBeenCalledWith(expect.stringContaining('/vod/12.m3u8'));
});

it('resolveVodUrl gives up after a minute without a token, and leaves no request open', async () => {
  const lost = vi.fn<typeof fetch>(() => new Promise(() => {}));
  const onFailure = vi.fn();
  // The handler is attached before time moves, so that the rejection is already handled when it
  // comes.
  resolveVodUrl('12', { fetchImpl: lost }).catch(onFailure);
  await vi.advanceTimersByTimeAsync(61_000);
  expect(onFailure).toHaveBeenCalledOnce();
  // Looks at the signal of each recorded request: none may still be unaborted after the failure.
  expect(lost.mock.calls.map(([, request]) => request?.signal?.aborted)).not.toContain(false);
});

describe('clips', () => {
  const rendition = (quality: string, frameRate?: number) => ({
    quality,
    frameRate,
    sourceURL: `/${quality}`,
  });
  // On a constrained connection 480 is the first height, from the top, that fits the limit of 480;
  // where none fits, the lowest is taken. Otherwise frame rate decides: 720 and 540 tie at 60, and
  // the earlier one wins although 1080 has more lines.
  it.each([
    ['the highest of few lines', ['1080', '720', '480', '360'], true, '480'],
    ['the lowest where all have many', ['1080', '720'], true, '720'],
    ['the smoothest', ['720@60', '1080@30', '540@60'], false, '720'],
  ])('selectClipRendition chooses %s', (_name, list, constrained, expected) => {
    const videoQualities = list.map((entry) => {
      const [quality = '', frameRate] = entry.split('@');
      return rendition(quality, frameRate ? Number(frameRate) : undefined);
    });
    expect(selectClipRendition({ videoQualities }, constrained)?.quality).toBe(expected);
  });

  it('signClipRenditionUrl signs a URL with or without a query, and none without a token', () => {
    const sign = (sourceURL: string) =>
      signClipRenditionUrl({ sourceURL }, { value: 'a+/=', signature: 's' });
    expect(sign('/a.mp4')).toBe('/a.mp4?token=a%2B%2F%3D&sig=s');
    expect(sign('/a.mp4?b=1')).toBe('/a.mp4?b=1&token=a%2B%2F%3D&sig=s');
    expect(signClipRenditionUrl({ sourceURL: '/a.mp4' }, { value: 'a' })).toBeUndefined();
    // The sides are stored as landscape but the clip is shown in portrait, so the longer side
    // becomes the height.
    expect(clipRenditionDimensions({ width: 1920, height: 1080 }, true)).toEqual({
      vidHeight: 1920,
      vidWidth: 1080,
    });
  });
});

it('acquirePreloadSession keeps one play session for a preloaded channel, for a minute', () => {
  const id = acquirePreloadSession('Mira', 0);
  // The id is a version 4 UUID without hyphens: 32 hex digits, with the 4 and the variant digit in
  // their fixed places.
  expect(id).toMatch(/^[0-9a-f]{12}4[0-9a-f]{3}[89ab][0-9a-f]{15}$/);
  // The login's case doesn't matter, and a session is still valid at exactly 60,000 ms. Acquiring
  // it again doesn't extend it, as the next line shows.
  expect(acquirePreloadSession('mira', 60_000)).toBe(id);
  expect(peekPreloadSession('mira', 60_001)).toBeUndefined();
  // Consuming with another session's id must leave the stored one in place.
  consumePreloadSession('mira', 'another');
  expect(peekPreloadSession('mira', 60_000)).toBe(id);
  expect(acquirePreloadSession('mira', 60_001)).not.toBe(id);
});

describe('createVideoAccessTokenManager', () => {
  const key = { type: 'live', channel: 'mira', playerType: 'mobile_player' } as const;
  // The query waits for the given promise, so a test decides when the response arrives.
  function clientWith(answer: Promise<unknown>) {
    const query = vi.fn(async () => ({ data: { streamPlaybackAccessToken: await answer } }));
    return { client: { query } as unknown as ApolloClient, query };
  }

  it('shares a card’s token with the theatre, and deduplicates concurrent requests', async () => {
    const manager = createVideoAccessTokenManager();
    const { client, query } = clientWith(Promise.resolve(token()));
    // Both calls start before either is awaited; the second must join the first one's request.
    const both = [manager.fetchToken(client, key), manager.fetchToken(client, key)];
    expect(await Promise.all(both)).toEqual([token(), token()]);
    expect(query).toHaveBeenCalledTimes(1);
    // A seeded token replaces the fetched one under the same key, and is gone once its ten minutes
    // have passed.
    manager.seedToken(key, { ...token(), signature: 'card' });
    expect(manager.getCachedToken(key)?.signature).toBe('card');
    vi.advanceTimersByTime(600_000);
    expect(manager.getCachedToken(key)).toBeUndefined();
  });

  it('never caches one viewer’s token for another', async () => {
    const manager = createVideoAccessTokenManager();
    let answer = (_token: unknown) => {};
    // The promise's callback runs at once, so answer is already the real resolver when the request
    // starts.
    const { client } = clientWith(new Promise((resolve) => (answer = resolve)));
    const pending = manager.fetchToken(client, key);
    // The viewer changes while the request is under way. The late response may still reach its
    // caller, but must not enter the cache.
    manager.dropTokensNotFor(readerIdentity(true, '42'));
    answer(token());
    await pending;
    expect(manager.getCachedToken(key)).toBeUndefined();
  });

  it('keeps a viewer’s tokens when the service names them, and no longer', () => {
    const manager = createVideoAccessTokenManager();
    const isKeptFor = (isLoggedIn: boolean, userId?: string) => {
      manager.dropTokensNotFor(readerIdentity(isLoggedIn, userId));
      return manager.getCachedToken(key) !== undefined;
    };
    // Makes the reader a signed-in viewer without an id, to whom the token seeded next belongs.
    isKeptFor(true);
    manager.seedToken(key, token());
    // The entries run in order and share the manager: naming the viewer 42 keeps the token, and
    // changing to 43 drops it.
    expect([isKeptFor(true, '42'), isKeptFor(true, '43')]).toEqual([true, false]);
    isKeptFor(true);
    manager.seedToken(key, token());
    // Signing in again must not bring back what the logout dropped.
    expect([isKeptFor(false), isKeptFor(true)]).toEqual([false, false]);
  });

  it('asks again once a token is out of date, and ignores the older response', async () => {
    const manager = createVideoAccessTokenManager();
    const answers: ((signature: string) => void)[] = [];
    const { client } = createTestGraphQLClient({
      PrefetchPlaybackAccessToken: () =>
        new Promise((resolve) => {
          const fields = { expiresAt: null, authorization: null };
          answers.push((signature) =>
            resolve({ streamPlaybackAccessToken: { ...token(), ...fields, signature } }),
          );
        }),
    });
    const older = manager.fetchToken(client, key);
    // Waits until the request has reached the fake service, so that the answers are stored in the
    // order of the calls.
    await vi.waitFor(() => expect(answers).toHaveLength(1));
    // Without this the second fetch would join the pending one, as concurrent requests for one key
    // do.
    manager.invalidate(key);
    const newer = manager.fetchToken(client, key);
    await vi.waitFor(() => expect(answers).toHaveLength(2));
    answers[1]?.('newer');
    await newer;
    // The older response comes last on purpose: it must not overwrite the newer token.
    answers[0]?.('older');
    await older;
    expect(manager.getCachedToken(key)?.signature).toBe('newer');
  });

  it('calls a forbidden channel forbidden, not offline', async () => {
    const manager = createVideoAccessTokenManager();
    const authorization = { isForbidden: true, forbiddenReasonCode: 'SUB_ONLY' };
    const { client } = clientWith(Promise.resolve({ ...token(), authorization }));
    await expect(manager.fetchToken(client, key)).rejects.toMatchObject({ reason: 'SUB_ONLY' });
    // Asks again under the same key: the earlier rejection isn't remembered, and a null token
    // without a forbidding code resolves to null.
    expect(await manager.fetchToken(clientWith(Promise.resolve(null)).client, key)).toBeNull();
  });
});
