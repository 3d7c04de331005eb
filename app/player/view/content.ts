import type { GetAuthToken, LiveAdsMetadata, PlaybackAccessToken, PortierRequestContext } from '../address';

export const PlayerContentType = { Live: 'live', VOD: 'vod', Clip: 'clip', Url: 'url' } as const;

export interface LiveContent {
  type: 'live';
  channelLogin: string;
  /** A token that the caller already has; the player fetches its own when this is missing or too old. */
  accessToken?: PlaybackAccessToken;
  /** True while the caller fetches the token: the player stays, without a video, and fetches none. */
  isTokenPending?: true;
  getAuthToken?: GetAuthToken;
  adsMetadata?: LiveAdsMetadata;
  cdm?: string;
  portierRequest?: PortierRequestContext;
  playerType?: string;
}

/** What a player plays. */
export type PlayerContent =
  | LiveContent
  | { type: 'vod'; vodId: string; getAuthToken?: GetAuthToken; playerType?: string }
  /** A URL that is played as it is. A clip comes this way, under its signed URL. */
  | { type: 'url'; url: string }
  | { type: 'clip' };

/** The identity of a content. A new token for the same content keeps the key. */
export function contentKeyOf(content: PlayerContent): string {
  switch (content.type) {
    case 'live':
      return `live:${content.channelLogin}`;
    case 'vod':
      return `vod:${content.vodId}`;
    case 'url':
      return `url:${content.url}`;
    case 'clip':
      return 'clip';
  }
}
