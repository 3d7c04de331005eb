import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { hasAnyErroredPath, hasErroredPath, UNBATCHED } from '#app/graphql';
import { keepForNextViewer, useKeyedState, useLastKnown, useMaybeFlagBoolean } from '#app/platform';
import { useHasBrandedContent, useStreamEndedLatch } from '#app/pubsub';
import { useIsViewersAnswer } from '#app/screens/shared/content-gates';
import { NATIVE_CHANNEL_LIVE_QUERY, type TheatreChannel, useTheatreSelector } from '#app/theatre-session';
import { usePreloadedChannel, useReportStreamEnd } from '#app/theatre-session/entry';
import {
  isOpenToEverybody,
  overlayCleanGateFields,
  resolveTheatreGateSource,
  THEATRE_GATE_PATHS,
} from '../gates';

/** Enables rewinding of live streams. */
const REWIND_FLAG = 'pemmaro-theatre-rewind';

/** What is known of a channel before its query has responded. */
export type ChannelBasics = Pick<TheatreChannel, 'id' | 'login' | 'displayName' | 'profileImageURL'>;

/** What stays known after a change of viewer, so that the stream plays on: all but their follow and subscription. */
const withoutViewer = (channel: TheatreChannel): TheatreChannel => ({ ...channel, self: null });

/** Whether the channel's data has loaded once; a refetch doesn't reset this. */
export function useChannelDataAnswered(channelKey: string, isLoading: boolean): boolean {
  const [isAnswered, setAnswered] = useKeyedState(channelKey, !isLoading);
  if (!isAnswered && !isLoading) setAnswered(true);
  return isAnswered || !isLoading;
}

/** The channel query's result. Missing gate fields are filled from the last response that had them. */
function useChannelAnswer(login: string) {
  const query = useQuery(NATIVE_CHANNEL_LIVE_QUERY, {
    variables: { login },
    skip: login === '',
    // Show cached channel data at once, but refetch whether it is live.
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    notifyOnNetworkStatusChange: true,
    errorPolicy: 'all',
    context: UNBATCHED,
  });
  const { data, loading, refetch } = query;
  const isAnswered = useChannelDataAnswered(login, loading);
  const [failure, setFailure] = useKeyedState<typeof query.error>(login, undefined);
  if (!loading && failure !== query.error) setFailure(query.error);
  // A repeated request clears the error at once, but until its response nothing more is known.
  const error = query.error ?? (loading ? failure : undefined);
  const latest = isAnswered && !error ? data?.channel : null;
  const complete = useLastKnown(login, latest, withoutViewer);
  // A streamer who changes their login while live is unknown under the former one, but their stream plays on.
  const isStreamMissing = useTheatreSelector((state) => state.playerError?.reason === 'offline');
  const answered = data?.channel ?? (error || loading || !isStreamMissing ? complete : null);
  const isForViewer = useIsViewersAnswer(latest?.stream);
  /** Whether the stream is known only from what the service told the former viewer. */
  const isFormerViewers = !isForViewer && !data?.channel?.stream;

  const repaired = useMemo(() => {
    // A stream field that failed doesn't mean that the broadcast ended.
    const isStreamUnknown = !answered?.stream && hasErroredPath(error, ['channel', 'stream']);
    const { channel, unfilled } = overlayCleanGateFields(
      answered,
      isForViewer ? complete : null,
      isStreamUnknown || hasAnyErroredPath(error, THEATRE_GATE_PATHS),
      (path) => hasErroredPath(error, path),
    );
    return { channel: channel ?? null, areGatesUnknown: unfilled || isStreamUnknown };
  }, [answered, complete, isForViewer, error]);
  const isUnknownLogin = data?.channel === null && !error;
  return {
    ...repaired,
    isForViewer,
    isFormerViewers,
    isAnswered,
    isAsking: loading,
    isUnknownLogin,
    error,
    refetch,
  };
}

/** The one channel that the theatre shows: what is known of it, and whether it is live. */
export function useTheatreChannel(login: string) {
  const preloaded = usePreloadedChannel(login);
  const answer = useChannelAnswer(login);
  const { channel, areGatesUnknown, isForViewer, isAnswered, isAsking, isUnknownLogin, refetch } = answer;
  const isIncomplete = answer.error !== undefined;
  const channelId = channel?.id ?? preloaded?.id;
  const streamId = channel?.stream?.id ?? preloaded?.tracking.streamId;
  const streamEnded = useStreamEndedLatch(channelId ?? '', login);
  // The gates outlast the broadcast: the player can still have the rest of it, or its archive.
  const streaming = channel?.stream && !areGatesUnknown ? channel : null;
  const broadcast = useLastKnown(login, streaming, keepForNextViewer) ?? channel;
  const hasEnded = streamEnded.ended === true || (channel !== null && !channel.stream && !areGatesUnknown);
  // Lists may still open a channel by the login that it had before.
  useReportStreamEnd(hasEnded || isUnknownLogin);
  const queriedGates = useMemo(() => {
    const source = resolveTheatreGateSource({
      queryResolved: isAnswered && channel !== null,
      gateFieldsErrored: areGatesUnknown,
      // Until then, a login that arrives is the stored one, for which the host has made the preload.
      preloadedGate: isForViewer || !isAnswered ? preloaded?.gate : null,
      channel: broadcast,
    });
    return { ...source, isLive: source.isLive && !hasEnded };
  }, [isAnswered, channel, areGatesUnknown, isForViewer, preloaded, broadcast, hasEnded]);
  // Not in the tags that show it: they unmount during an ad or in the small player, and would miss a change.
  const hasBrandedContent = useHasBrandedContent(channelId, streamId, queriedGates.hasBrandedContent);
  const gateSource = useMemo(
    () => ({ ...queriedGates, hasBrandedContent }),
    [queriedGates, hasBrandedContent],
  );
  const areGatesOutdated =
    answer.isFormerViewers && Boolean(broadcast?.stream) && (isIncomplete || !isOpenToEverybody(gateSource));
  /** The response arrived without the needed data: waiting won't help, retrying may. */
  const isLoadFailure =
    isAnswered && !isAsking && (!gateSource.resolved || (areGatesOutdated && gateSource.isLive));
  const isRewindEnabled = useMaybeFlagBoolean(REWIND_FLAG, true);

  return useMemo(
    () => ({
      login,
      channelId,
      /** The channel's data; null until it has loaded. */
      channel,
      /** What can be shown of the channel while it loads. */
      basics: (channel ?? preloaded) as ChannelBasics | null,
      streamId,
      displayName: channel?.displayName || preloaded?.displayName || channel?.login || login,
      gateSource,
      /** Whether the gates are those of the former viewer, and may differ for this one. */
      areGatesOutdated,
      isLive: gateSource.isLive,
      /** Whether the channel is known, but not its stream, since that failed to load. */
      isStreamUnknown: channel !== null && isAnswered && !gateSource.resolved,
      /** The video format of the broadcast. */
      format: channel?.stream ?? preloaded?.format,
      isLoading: !isAnswered,
      isLoadFailure,
      /** Whether some of the channel's data failed to load. */
      isIncomplete,
      /** Whether the service has no such channel. */
      isUnknownLogin,
      /** The broadcast's archive; null when the stream can't be rewound. */
      dvrVodId: (isRewindEnabled && channel?.stream?.archiveVideo?.id) || null,
      isRewindEnabled,
      preloadedTracking: preloaded?.tracking ?? null,
      streamEnded,
      refetch,
    }),
    [
      login,
      channelId,
      channel,
      preloaded,
      streamId,
      gateSource,
      areGatesOutdated,
      isAnswered,
      isLoadFailure,
      isIncomplete,
      isUnknownLogin,
      isRewindEnabled,
      streamEnded,
      refetch,
    ],
  );
}

export type TheatreChannelState = ReturnType<typeof useTheatreChannel>;
