import { graphql } from '#app/graphql';
import { endpoints } from '#app/platform';
import {
  isUsableToken,
  type PlaybackAccessToken,
  requestAccessToken,
  type TokenFault,
  type TokenRequestOptions,
  tokenParams,
} from './access-token';
import { formQuery } from './form-query';

/** The app and device properties in a playlist request. */
export interface PortierRequestContext {
  appVersion?: string;
  language?: string;
  /** Called for each URL. Returns undefined while the kind of network isn't known. */
  getIsCellular?(): boolean | undefined;
  raidId?: string;
  autoplayed?: boolean;
  device?: { type?: string; make?: string; model?: string; os?: string };
}

export interface LiveAdsMetadata {
  browseItemTrackingId?: string;
  appVersion?: string;
  clientApp?: string;
  limitAdTracking?: boolean;
  advertisingId?: string;
  url?: string;
}

export interface LiveUrlOptions extends TokenRequestOptions {
  preFetchedToken?: PlaybackAccessToken | null;
  /** Requests landscape and portrait in one playlist, where a stream has both. */
  multiformat?: boolean;
  cacheBuster?: number;
  playSessionId?: string;
  adsMetadata?: LiveAdsMetadata;
  cdm?: string;
  request?: PortierRequestContext;
}

/** The channel can't be played: "network", "offline", or the service's code for why it forbids it. */
export class LiveUnavailableError extends Error {
  override readonly name = 'LiveUnavailableError';
  readonly reason: string;

  constructor({ message, reason }: TokenFault) {
    super(message);
    this.reason = reason;
  }
}

const STREAM_ACCESS_TOKEN_QUERY = graphql(`
  query StreamAccessTokenQuery($channelName: String!, $params: PlaybackAccessTokenParams!) {
    streamPlaybackAccessToken(channelName: $channelName, params: $params) {
      value
      signature
      authorization {
        forbiddenReasonCode
      }
    }
  }
`);

/** FNV-1a over the text's UTF-16 code units. */
export function stableCacheBuster(text: string): number {
  let hash = 2166136261;
  for (let index = 0; index < text.length; index++) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 16777619);
  }
  return hash >>> 0;
}

/** Encodes the request's ads metadata; none when it is empty. */
function encodeAdsMetadata(metadata: LiveAdsMetadata): string | undefined {
  const { browseItemTrackingId, appVersion, clientApp, limitAdTracking, advertisingId, url } = metadata;
  const text = JSON.stringify({
    BrowseItemTrackingId: browseItemTrackingId,
    AppVersion: appVersion,
    MobileAppVersion: appVersion,
    ClientApp: clientApp,
    LimitAdTracking: limitAdTracking?.toString(),
    MobileAdId: advertisingId || undefined,
    URL: url,
  });
  if (text === '{}') return undefined;
  try {
    return btoa(text);
  } catch {
    // The encoder rejects some characters: play the stream without the metadata.
    return undefined;
  }
}

function buildPortierUrl(
  channelLogin: string,
  token: PlaybackAccessToken,
  cacheBuster: number,
  options: LiveUrlOptions,
): string {
  const { multiformat, playSessionId, adsMetadata, cdm = 'wv', request } = options;
  const device = request?.device;
  const query = formQuery([
    ['allow_source', 'true'],
    ['allow_audio_only', 'true'],
    ['fast_bread', 'true'],
    ['player_backend', 'mediaplayer'],
    ['token', token.value ?? ''],
    ['sig', token.signature ?? ''],
    ['cache_buster', String(cacheBuster)],
    ['transcode_mode', 'cbr_v1'],
    ['include_unavailable', 'true'],
    ['app_version', request?.appVersion || undefined],
    ['lang', request?.language || undefined],
    ['mobile_cellular', request?.getIsCellular?.()?.toString()],
    ['raid_id', request?.raidId || undefined],
    ['autoplayed', request?.autoplayed ? 'true' : undefined],
    ['dt', device?.type || undefined],
    ['dmk', device?.make || undefined],
    ['dmdl', device?.model || undefined],
    ['os', device?.os || undefined],
    ['acmb', adsMetadata && encodeAdsMetadata(adsMetadata)],
    ['multigroup_video', multiformat ? 'true' : undefined],
    ['play_session_id', playSessionId || undefined],
    ['cdm', cdm],
  ]);
  const path = `${multiformat ? '/api/v2' : '/api'}/channel/hls/${encodeURIComponent(channelLogin.toLowerCase())}`;
  return `${endpoints().playlists}${path}.m3u8?${query}`;
}

/**
 * Builds a channel's playlist URL from an existing token; null when the token is unusable. The same channel,
 * token, format and play session id give the same `cache_buster`, by which a player finds its preload.
 */
export function resolveLiveUrlSync(channelLogin: string, options: LiveUrlOptions = {}): string | null {
  const { preFetchedToken: token, multiformat, playSessionId = '' } = options;
  if (!isUsableToken(token)) return null;
  const cacheBuster =
    options.cacheBuster ??
    stableCacheBuster([channelLogin, token.signature, multiformat ? 'mf' : '', playSessionId].join(':'));
  return buildPortierUrl(channelLogin, token, cacheBuster, options);
}

/**
 * Like `resolveLiveUrlSync`, but fetches a token if needed. Rejects with `LiveUnavailableError` or the HTTP
 * client's error.
 */
export async function resolveLiveUrl(channelLogin: string, options: LiveUrlOptions = {}): Promise<string> {
  const known = resolveLiveUrlSync(channelLogin, options);
  if (known) return known;
  const token = await requestAccessToken({
    operationName: 'StreamAccessTokenQuery',
    document: STREAM_ACCESS_TOKEN_QUERY,
    variables: { channelName: channelLogin, params: tokenParams(options) },
    read: (result) => result.streamPlaybackAccessToken,
    options,
    fail: (fault) => new LiveUnavailableError(fault),
    faults: {
      http: 'PAT request failed',
      missing: { message: 'No playback access token', reason: 'offline' },
      forbidden: 'Live channel not playable',
    },
  });
  const cacheBuster = options.cacheBuster ?? Math.floor(Math.random() * 9_999_999);
  return buildPortierUrl(channelLogin, token, cacheBuster, options);
}
