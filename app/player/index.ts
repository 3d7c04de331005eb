export * from './address';
export * from './ads';
export * from './analytics';
export { getVexoraBattery, type PowerState } from './host/battery';
export {
  type CastController,
  castController,
  isAirPlaySession,
  isCastReceiverSession,
  isExternalPlaybackSession,
  isReceiverPlaying,
  useCastBlock,
  useIsCasting,
  useIsOnCastReceiver,
} from './host/cast';
export { keepAwake, useKeepAwakeWhilePlaying } from './host/keep-awake';
export {
  type MediaSessionMetadata,
  type MediaSessionPlaybackState,
  mediaSession,
  type PlayerLoad,
} from './host/media-session';
export { pictureInPicture } from './host/picture-in-picture';
export { cancelPreload, preloadSource } from './host/preloader';
export { subscribeVolumeOutput, systemVolume } from './host/system-volume';
export { useSleepTimer, useSleepTimerEnd } from './sleep-timer';
export * from './stream-format';
export * from './view';
