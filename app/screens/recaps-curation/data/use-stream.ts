import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useRef } from 'react';
import {
  clock,
  REGISTERED_MS,
  useKeyedState,
  useLatestRef,
  usePlatform,
  useRepeat,
  useViewerVisit,
} from '#app/platform';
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

type ChangeRecap = (recap: CurationRecap | null) => CurationRecap | null;

const NOTHING: StreamState = { stream: null, loadedSort: null, error: null };

function withChange(stream: CurationStream | null, change: ChangeRecap): CurationStream | null {
  if (!stream) return null;
  const recap = change(stream.recap);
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
  /** All changes that were made here. The answer to a request from before `untilMs` may lack one. */
  const changes = useRef<{ change: ChangeRecap; untilMs: number }[]>([]);

  const read = useCallback(async (): Promise<CurationStream | null> => {
    const thisRead = {};
    currentRead.current = thisRead;
    const askedAtMs = clock().monotonic();
    setState((before) => (before.error ? { ...before, error: null } : before));
    const result = await readStream(client, { channelID, startedAt, sort }).then(
      (stream) => ({ stream, loadedSort: sort }),
      (error: unknown) => ({ error: error instanceof Error ? error : new Error(String(error)) }),
    );
    if (currentRead.current === thisRead) {
      currentRead.current = null;
      const lacked = changes.current.filter(({ untilMs }) => askedAtMs < untilMs);
      setState((before) => {
        const { stream, ...rest } = { ...before, ...result };
        return { ...rest, stream: lacked.reduce((answer, { change }) => withChange(answer, change), stream) };
      });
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

  function changeRecap(change: ChangeRecap): void {
    setState(({ stream, ...rest }) => ({ ...rest, stream: withChange(stream, change) }));
    changes.current.push({ change, untilMs: clock().monotonic() + REGISTERED_MS });
  }

  return { ...state, channelID, refetch, changeRecap };
}
