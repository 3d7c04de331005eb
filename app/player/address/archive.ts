/*
 * Builds the signed playlist URL of a past broadcast. A usable token from the caller goes straight
 * into the URL; otherwise one is requested first, and a response without a token or with a
 * forbidding code becomes a VodUnavailableError. The query is then assembled from the token and
 * the options, with unset ones left out.
 */
import { graphql } from '#app/graphql';
import { clock, endpoints } from '#app/platform';
import {
  isUsableToken,
  type PlaybackAccessToken,
  requestAccessToken,
  type TokenFault,
  type TokenRequestOptions,
  tokenParams,
} from './access-token';
import { formQuery } from './form-query';

export interface VodUrlOptions extends TokenRequestOptions {
  preFetchedToken?: PlaybackAccessToken | null;
  multiformat?: boolean;
  /**
   * Zero is kept; just undefined falls back to the current time.
   */
  cacheBuster?: number;
  playSessionId?: string;
  cdm?: string;
}

/** The past broadcast can't be played: "network", "unavailable", or the service's code for why it forbids it. */
export class VodUnavailableError extends Error {
  override readonly name = 'VodUnavailableError';
  readonly reason: string;

  constructor({ message, reason }: TokenFault) {
    super(message);
    this.reason = reason;
  }
}

const VOD_ACCESS_TOKEN_QUERY = graphql(`
  query VodAccessTokenQuery($vodId: ID!, $params: PlaybackAccessTokenParams!) {
    videoPlaybackAccessToken(id: $vodId, params: $params) {
      value
      signature
      authorization {
        forbiddenReasonCode
      }
    }
  }
`);

const fetchVodAccessToken = (vodId: string, options: VodUrlOptions): Promise<PlaybackAccessToken> =>
  requestAccessToken({
    operationName: 'VodAccessTokenQuery',
    document: VOD_ACCESS_TOKEN_QUERY,
    variables: { vodId, params: tokenParams(options) },
    read: (result) => result.videoPlaybackAccessToken,
    options,
    // Lets the shared request code reject with this module's error, so callers can tell it from a
    // live channel's.
    fail: (fault) => new VodUnavailableError(fault),
    faults: {
      http: 'VOD PAT request failed',
      missing: { message: 'No VOD playback access token', reason: 'unavailable' },
      forbidden: 'VOD not playable',
    },
  });

/** The playlist of a past broadcast. Rejects with `VodUnavailableError` or the HTTP client's error. */
export async function resolveVodUrl(vodId: string, options: VodUrlOptions = {}): Promise<string> {
  const { preFetchedToken, multiformat, playSessionId, cdm, cacheBuster = clock().now() } = options;
  // A missing, unsigned or nearly expired token costs a request here. The fetched one isn't
  // checked for its expiry.
  const token = isUsableToken(preFetchedToken) ? preFetchedToken : await fetchVodAccessToken(vodId, options);
  // Undefined rather than "false", because formQuery drops undefined pairs and would send the
  // text.
  const ifMultiformat = multiformat ? 'true' : undefined;
  const query = formQuery([
    ['allow_source', 'true'],
    ['allow_audio_only', 'true'],
    ['player_backend', 'mediaplayer'],
    ['nauth', token.value ?? ''],
    ['nauthsig', token.signature ?? ''],
    ['cache_buster', String(cacheBuster)],
    ['multigroup_video', ifMultiformat],
    ['include_unavailable', ifMultiformat],
    ['transcode_mode', multiformat ? 'cbr_v1' : undefined],
    ['playlist_include_framerate', ifMultiformat],
    ['reassignments_supported', ifMultiformat],
    ['play_session_id', playSessionId || undefined],
    ['cdm', cdm || undefined],
  ]);
  // Escaping keeps the id within one path segment: "12?x=/.." becomes "12%3Fx%3D%2F..".
  return `${endpoints().playlists}/vod/${multiformat ? 'v2/' : ''}${encodeURIComponent(vodId)}.m3u8?${query}`;
}
