import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useState } from 'react';
import { clock, noop, scheduleDeadline, useViewerVisit } from '#app/platform';
import { CLIP_RENDER_STATUS_QUERY } from './documents';
import { evaluatePoll, type RenderedClip } from './evaluate-poll';

const POLL_INTERVAL_MS = 2000;
const TIME_LIMIT_MS = 300_000;

export type RenderFailure = 'asset_failed' | 'timeout';
export type ClipRenderPolling = ReturnType<typeof useClipRenderPolling>;

function useSlugMap<Value>() {
  const [map, setMap] = useState<ReadonlyMap<string, Value>>(new Map());
  const set = useCallback(
    (slug: string, value: Value) => setMap((before) => new Map(before).set(slug, value)),
    [],
  );
  const clear = useCallback(
    (slug: string) => setMap((before) => new Map([...before].filter(([key]) => key !== slug))),
    [],
  );
  return [map, set, clear] as const;
}

/** Polls edited clips until their new rendition is ready, fails or times out. Stops on unmount, and with its viewer. */
export function useClipRenderPolling() {
  const client = useApolloClient();
  const [polled, setPolled, clearPolled] = useSlugMap<true>();
  const [completions, setCompletion, clearCompletion] = useSlugMap<RenderedClip>();
  const [errors, setError, clearError] = useSlugMap<RenderFailure>();
  const [stops] = useState(() => new Map<string, () => void>());

  const visit = useViewerVisit();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the next viewer must not hear of the former one's clips.
  useEffect(
    () => () => {
      for (const stop of stops.values()) stop();
    },
    [stops, visit],
  );

  function startPolling(slug: string, baselineURL: string | null): void {
    stops.get(slug)?.();
    const interval = clock().setInterval(() => void poll().catch(noop), POLL_INTERVAL_MS);
    const cancelTimeout = scheduleDeadline(clock().now() + TIME_LIMIT_MS, () => fail('timeout'), poll);
    stops.set(slug, stop);
    setPolled(slug, true);

    function stop(): void {
      clock().clearInterval(interval);
      cancelTimeout();
      stops.delete(slug);
      clearPolled(slug);
    }
    function fail(kind: RenderFailure): void {
      stop();
      setError(slug, kind);
    }
    /** A failed request counts as pending: the time limit ends it. */
    async function poll(): Promise<void> {
      const { data } = await client.query({
        query: CLIP_RENDER_STATUS_QUERY,
        variables: { slug },
        fetchPolicy: 'no-cache',
      });
      if (stops.get(slug) !== stop) return;
      const result = evaluatePoll(data?.clip, baselineURL);
      if (result.kind === 'failed') fail('asset_failed');
      if (result.kind !== 'done') return;
      stop();
      setCompletion(slug, result.data);
    }
  }

  // A completed clip keeps its cover until the screen has read the new URL.
  const isRendering = (slug: string) => polled.has(slug) || completions.has(slug);
  return { startPolling, isRendering, completions, errors, clearCompletion, clearError };
}
