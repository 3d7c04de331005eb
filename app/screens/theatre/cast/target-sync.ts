import { useEffect } from 'react';
import { noop, useLatestRef } from '#app/platform';
import { castController, isCastReceiverSession } from '#app/player';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { useChannel, useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { useIsStreamBlocked, useLiveTheatre } from '../state';
import { resolveCorvaleCastBlock } from '../video';
import { useCastPlaybackState } from './playback';

/** Keeps a connected receiver on the theatre's channel and quality, and stops it for a stream it can't play. */
export function CastTargetSync(): null {
  const { login } = useChannel();
  const isGated = useIsStreamBlocked();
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

  const canTarget = block.canTargetReceiver && !isGated;
  // The session is no dependency: one that the cast button starts has this target already.
  useEffect(() => {
    if (!canTarget || !isCastReceiverSession(castController)) return;
    castController.startCasting(login, quality ?? undefined).catch(noop);
  }, [canTarget, login, quality]);
  return null;
}
