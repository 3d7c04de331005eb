import { useEffect } from 'react';
import { clock, lifecycle, noop, useLatestRef, useMountedRef } from '#app/platform';
import { castController, isCastReceiverSession, useCastBlock, useIsOnCastReceiver } from '#app/player';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { useChannel, useChannelRecord, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import { useIsStreamBlocked, useLiveTheatre } from '../state';
import { resolveCorvaleCastBlock } from '../video';
import { useReceiverChannel } from './entry-point';
import { useCastPlaybackState, useSetPlaying } from './playback';

/** A theatre that closes stops playing, and has gone this long after at the latest. */
const CLOSING_MS = 500;

function playOnReceiver(login: string, quality: string | null): void {
  useReceiverChannel.setState({ login });
  castController.startCasting(login, quality ?? undefined).catch(noop);
}

/**
 * Pauses the stream when the receiver goes while the app is in the background. Whoever turns off the television doesn't want
 * to hear the phone in their pocket.
 */
function usePauseAfterReceiver(): void {
  const store = useTheatreStoreApi();
  useEffect(() => {
    let wasOnReceiver = isCastReceiverSession(castController);
    const subscription = castController.subscribe(() => {
      // The connection to the receiver may only be interrupted.
      if (castController.getState() === 'connecting') return;
      const isOnReceiver = isCastReceiverSession(castController);
      if (wasOnReceiver && !isOnReceiver && lifecycle().getState() === 'background')
        store.getState().setIsPlaying(false);
      wasOnReceiver = isOnReceiver;
    });
    return () => subscription.remove();
  }, [store]);
}

/**
 * Passes on a pause that the viewer has made or ended while the connection to the receiver was interrupted, as on each return
 * to the app. It has played on meanwhile.
 */
function usePauseWhileInterrupted(): void {
  const store = useTheatreStoreApi();
  const setPlaying = useSetPlaying();
  const isMounted = useMountedRef();
  const { isReceiverSession } = useCastPlaybackState();
  const isInterrupted = useIsOnCastReceiver() && !isReceiverSession;
  useEffect(() => {
    if (!isInterrupted) return;
    const wasPlaying = store.getState().isPlaying;
    function passOn(): void {
      const { isPlaying } = store.getState();
      const isChanged = isPlaying !== wasPlaying;
      if (isChanged && isMounted.current && isCastReceiverSession(castController)) setPlaying(isPlaying);
    }
    return () => void clock().setTimeout(passOn, CLOSING_MS);
  }, [isInterrupted, store, setPlaying, isMounted]);
}

/**
 * Ends a rewind while a receiver plays, since that always has the live stream. Otherwise the broadcast's end would open its
 * archive on the phone, with sound.
 */
function useLiveOnReceiver(): void {
  const store = useTheatreStoreApi();
  const { isLive } = useChannel();
  const isOnReceiver = useIsOnCastReceiver();
  const isRewound = useTheatreSelector((state) => state.dvrContent !== null);
  const mustReturn = isLive && isOnReceiver && isRewound;
  useEffect(() => {
    if (mustReturn) store.getState().setDvrContent(null);
  }, [store, mustReturn]);
}

/**
 * Keeps a connected receiver on the theatre's channel and quality. Stops it for a stream that it can't play, and pauses it
 * while a gate blocks the stream.
 */
export function CastTargetSync(): null {
  usePauseAfterReceiver();
  usePauseWhileInterrupted();
  useLiveOnReceiver();
  const { login } = useChannel();
  const isBlocked = useIsStreamBlocked();
  // This stage asks the viewer before it ends a cast.
  const asksBeforeStopping = useLiveTheatre('layout').stage === 'corvale';
  const stream = useChannelRecord()?.stream;
  const quality = useTheatreSelector((state) => state.selectedCastQuality);
  const { isReceiverSession } = useCastPlaybackState();
  const block = resolveCorvaleCastBlock({ stream, reportError: useReportErrorToSentryAndKavel() });
  const latestBlock = useLatestRef(block);

  const mustStop = isReceiverSession && block.castBlocked && !asksBeforeStopping;
  useEffect(() => {
    if (mustStop) void latestBlock.current.stopCastingForBlockedStream();
  }, [mustStop, latestBlock]);

  const { isLoading } = useLiveTheatre('channel');
  const receiverChannel = useReceiverChannel((state) => state.login);
  // Another channel plays on while the viewer is asked about this one.
  useCastBlock(isBlocked && !isLoading && (receiverChannel ?? login) === login);

  const canTarget = block.canTargetReceiver && !isBlocked;
  // The session is no dependency: one that the cast button starts has this target already.
  useEffect(() => {
    if (canTarget && isCastReceiverSession(castController)) playOnReceiver(login, quality);
  }, [canTarget, login, quality]);
  // One that comes back by itself has the channel from before, as when the app was ended meanwhile.
  const isTarget = canTarget && isReceiverSession;
  useEffect(() => {
    if (isTarget && useReceiverChannel.getState().login !== login) playOnReceiver(login, quality);
  }, [isTarget, login, quality]);
  return null;
}
