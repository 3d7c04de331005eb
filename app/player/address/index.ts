export {
  type GetAuthToken,
  getVATPlatform,
  isUsableToken,
  type PlaybackAccessToken,
} from './access-token';
export { resolveVodUrl, VodUnavailableError, type VodUrlOptions } from './archive';
export {
  type ClipRendition,
  clipRenditionDimensions,
  selectClipRendition,
  signClipRenditionUrl,
} from './clip';
export {
  type LiveAdsMetadata,
  LiveUnavailableError,
  type LiveUrlOptions,
  type PortierRequestContext,
  resolveLiveUrl,
  resolveLiveUrlSync,
  stableCacheBuster,
} from './live';
export {
  acquirePreloadSession,
  clearPreloadSessions,
  consumePreloadSession,
  mintPlaySessionId,
  peekPreloadSession,
} from './play-session';
export { buildPortierRequestContext } from './request-context';
export {
  createVideoAccessTokenManager,
  readerIdentity,
  type TokenKey,
  type VideoAccessTokenManager,
  videoAccessTokenManager,
} from './token-cache';
