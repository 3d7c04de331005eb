import { useEffect, useState } from 'react';
import { getErrorMessage, useLatestRef } from '#app/platform';
import {
  isUsableToken,
  mintPlaySessionId,
  peekPreloadSession,
  resolveLiveUrl,
  resolveLiveUrlSync,
  resolveVodUrl,
} from '../address';
import { contentKeyOf, type PlayerContent } from './content';
import { createRetries } from './retries';

export type PlayerSourceState =
  | { status: 'idle' | 'loading' }
  | { status: 'ready'; url: string }
  | { status: 'error'; reason: string; message: string };

interface SourceInputs {
  content: PlayerContent;
  multiformat: boolean;
  /** Whether a `NetworkRetryBudget` limits the network retries, as for the main player. */
  usesRetryBudget: boolean;
}

/** One content, from its first load to its last retry. */
interface Source {
  contentKey: string;
  state: PlayerSourceState;
  /** Identifies the current load of the view. */
  playbackKey: string;
  playSessionId: string;
  /** How often the token has been renewed for this content. */
  resolution: number;
}

const run = Math.random().toString(36).slice(2, 10);
let loads = 0;

const nextPlaybackKey = (): string => `playback-${run}-${++loads}`;

function initialState({ content, multiformat }: SourceInputs, playSessionId: string): PlayerSourceState {
  if (content.type === 'url') return { status: 'ready', url: content.url };
  if (content.type === 'vod') return { status: 'loading' };
  if (content.type === 'clip') return { status: 'idle' };
  const { channelLogin, accessToken, portierRequest, ...options } = content;
  const url = resolveLiveUrlSync(channelLogin, {
    ...options,
    preFetchedToken: accessToken,
    request: portierRequest,
    multiformat,
    playSessionId,
  });
  return url ? { status: 'ready', url } : { status: 'idle' };
}

function begin(contentKey: string, inputs: SourceInputs): Source {
  const { content } = inputs;
  // A preloaded playlist is found by the play session id it was requested with.
  const preloaded = content.type === 'live' ? peekPreloadSession(content.channelLogin) : undefined;
  const playSessionId = preloaded ?? mintPlaySessionId();
  return {
    contentKey,
    state: initialState(inputs, playSessionId),
    playbackKey: nextPlaybackKey(),
    playSessionId,
    resolution: 0,
  };
}

/** Resolves the URL through a token request; null for content that needs none. */
function requestUrl(
  { content, multiformat }: SourceInputs,
  { playSessionId, resolution }: Source,
): Promise<string> | null {
  const common = { multiformat, playSessionId };
  if (content.type === 'vod') {
    const { vodId, getAuthToken, playerType } = content;
    return resolveVodUrl(vodId, { ...common, getAuthToken, playerType });
  }
  if (content.type !== 'live' || content.isTokenPending) return null;
  const { channelLogin, accessToken, portierRequest: request, ...options } = content;
  // After the first resolution the token at hand is one that the service has refused.
  if (resolution === 0 && isUsableToken(accessToken)) return null;
  return resolveLiveUrl(channelLogin, { ...options, ...common, request });
}

function failureOf(error: unknown): PlayerSourceState {
  const { reason } = (error ?? {}) as { reason?: unknown };
  return {
    status: 'error',
    reason: typeof reason === 'string' ? reason : 'unknown',
    message: getErrorMessage(error),
  };
}

/** Finds the address of the content, and decides whether a load that failed is tried again. */
export function usePlayerSource(inputs: SourceInputs) {
  const latest = useLatestRef(inputs);
  const { content, multiformat } = inputs;
  const isPending = content.type === 'live' && content.isTokenPending;
  // A player that requests more than the landscape rendition gets another address for the same content.
  const contentKey = `${contentKeyOf(content)}:${multiformat}${isPending ? ':pending' : ''}`;
  const [held, setHeld] = useState(() => begin(contentKey, inputs));
  let source = held;
  if (held.contentKey !== contentKey) {
    // Set during render: the view must not get the old URL with the new content.
    source = begin(contentKey, inputs);
    setHeld(source);
  }
  const current = useLatestRef(source);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only another content or a fresh token asks again
  useEffect(() => {
    const request = requestUrl(latest.current, source);
    if (!request) return;
    let isWanted = true;
    const settle = (state: PlayerSourceState) => {
      const playbackKey = nextPlaybackKey();
      if (isWanted) setHeld((before) => ({ ...before, state, playbackKey }));
    };
    request.then(
      (url) => settle({ status: 'ready', url }),
      (error: unknown) => settle(failureOf(error)),
    );
    return () => {
      isWanted = false;
    };
  }, [source.contentKey, source.resolution]);

  const [retries] = useState(() =>
    createRetries({
      current: () => ({ ...current.current, usesRetryBudget: latest.current.usesRetryBudget }),
      reload(failed) {
        const playbackKey = nextPlaybackKey();
        setHeld((before) => (before.playbackKey === failed ? { ...before, playbackKey } : before));
      },
      renewToken() {
        const { type } = latest.current.content;
        if (type !== 'live' && type !== 'vod') return false;
        setHeld((before) => ({ ...before, resolution: before.resolution + 1 }));
        return true;
      },
    }),
  );
  useEffect(() => retries.cancel, [retries]);

  return { ...source, retries };
}
