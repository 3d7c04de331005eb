import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useRef } from 'react';
import { useKeyedState, useLatestRef, usePlatform, useRepeat, useViewerVisit } from '#app/platform';
import { useResolvedViewerId } from '#app/portal/identity';
import { type CandidateSort, type CurationStream, readStream } from './read-stream';
import type { CurationRecap } from './records';

export interface StreamRoute {
  channelID?: string;
  lastStartedAt?: string | null;
}

interface StreamState {
  stream: CurationStream | null;
  /** The order of `stream.candidates`. */
  loadedSort: CandidateSort | null;
  error: Error | null;
}

const NOTHING: StreamState = { stream: null, loadedSort: null, error: null };

function withRecap(stream: CurationStream, recap: CurationRecap | null): CurationStream {
  const slugs = new Set(recap?.clips.map(({ slug }) => slug));
  const candidates = stream.candidates.map((clip) =>
    clip.isInRecap === slugs.has(clip.slug) ? clip : { ...clip, isInRecap: !clip.isInRecap },
  );
  return { ...stream, recap, candidates };
}

/** Loads the stream under curation, and keeps the last response while it is read again. */
export function useStream(
  { channelID: routeChannelID, lastStartedAt: startedAt }: StreamRoute,
  sort: CandidateSort,
) {
  const client = useApolloClient();
  const viewerId = useResolvedViewerId();
  const channelID = routeChannelID || viewerId || undefined;
  const { isLoggedIn } = usePlatform().session;
  const isAwaitingViewer = isLoggedIn && !channelID;
  // The next viewer may not be allowed to see the stream that this one curates.
  const [state, setState] = useKeyedState(useViewerVisit(), NOTHING);
  const currentRead = useRef<object | null>(null);

  const read = useCallback(async (): Promise<CurationStream | null> => {
    const thisRead = {};
    currentRead.current = thisRead;
    setState((before) => (before.error ? { ...before, error: null } : before));
    const result = await readStream(client, { channelID, startedAt, sort }).then(
      (stream) => ({ stream, loadedSort: sort }),
      (error: unknown) => ({ error: error instanceof Error ? error : new Error(String(error)) }),
    );
    if (currentRead.current === thisRead) {
      currentRead.current = null;
      setState((before) => ({ ...before, ...result }));
    }
    return 'stream' in result ? result.stream : null;
  }, [client, channelID, startedAt, sort, setState]);

  useEffect(() => {
    if (!isAwaitingViewer) void read();
    return () => {
      currentRead.current = null;
    };
  }, [read, isAwaitingViewer]);

  const latestRead = useLatestRef(read);
  /** Reads the stream again. Resolves with null after a failure, which shows in `error`. */
  const refetch = useCallback(() => latestRead.current(), [latestRead]);

  const latestError = useLatestRef(state.error);
  useEffect(() => {
    // Reading the stream fails for a signed-out viewer, so logging in tries again.
    if (isLoggedIn && latestError.current) void refetch();
  }, [isLoggedIn, latestError, refetch]);
  // Even if the lists still show: a change whose response was lost may have been made.
  useRepeat(isLoggedIn && state.error !== null, refetch);

  function changeRecap(change: (recap: CurationRecap | null) => CurationRecap | null): void {
    setState(({ stream, ...rest }) => ({
      ...rest,
      stream: stream && withRecap(stream, change(stream.recap)),
    }));
    // A read in flight may predate the change, and would undo it.
    if (currentRead.current) void refetch();
  }

  return { ...state, channelID, refetch, changeRecap };
}
