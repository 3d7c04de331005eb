import { useEffect } from 'react';
import { noop, useLatestRef } from '#app/platform';
import { castController, isCastReceiverSession } from '#app/player';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { useChannel, useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { resolveCorvaleCastBlock } from '../video';
import { useCastPlaybackState } from './playback';

interface CastTargetSyncProps {
  /** Whether a gate blocks the stream, or may still do so. */
  isGated: boolean;
  /** Whether the stage asks the viewer before it ends a cast. */
  asksBeforeStopping?: boolean;
}

/** Keeps a connected receiver on the theatre's channel and quality, and stops it for a stream it can't play. */
export function CastTargetSync({ isGated, asksBeforeStopping = false }: CastTargetSyncProps): null {
  const { login } = useChannel();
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
