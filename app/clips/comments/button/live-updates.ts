import { useApolloClient } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { graphql } from '#app/graphql';
import { clock, useLatestRef } from '#app/platform';

const FIRST_POLL_MS = 5_000;
const POLL_INTERVAL_MS = 10_000;

const CLIP_COMMENT_COUNT_QUERY = graphql(`
  query ClipCommentCountQuery($slug: ID!) {
    clip(slug: $slug) { id topLevelCommentCount }
  }
`);

interface CountIncrease {
  previousCount: number;
  newCount: number;
}

const resolveClipCommentCountIncrease = (previousCount: number, newCount: number): CountIncrease | null =>
  newCount > previousCount ? { previousCount, newCount } : null;

interface LiveUpdatesOptions {
  clipSlug?: string | null;
  commentCount: number;
  playing: boolean;
  commentsEnabled: boolean;
  onCountIncrease?(increase: CountIncrease): void;
}

/** Polls a playing clip's comment count. Returns the larger of the given and the polled count. */
export function useClipCommentLiveUpdates(options: LiveUpdatesOptions) {
  const { clipSlug, playing, commentsEnabled, onCountIncrease } = options;
  const client = useApolloClient();
  const [stored, setStored] = useState<(CountIncrease & { clipSlug: string; rollID: number }) | null>(null);
  const record = stored?.clipSlug === clipSlug ? stored : null;
  const commentCount = Math.max(options.commentCount, record?.newCount ?? 0);
  const latest = useLatestRef({ commentCount, onCountIncrease });

  useEffect(() => {
    if (!clipSlug || !playing || !commentsEnabled) return;
    let isStopped = false;
    const poll = async () => {
      const response = await client
        .query({ query: CLIP_COMMENT_COUNT_QUERY, variables: { slug: clipSlug }, fetchPolicy: 'no-cache' })
        .catch(() => null);
      if (isStopped) return;
      timer = clock().setTimeout(poll, POLL_INTERVAL_MS);
      const polled = response?.data?.clip?.topLevelCommentCount ?? 0;
      const increase = resolveClipCommentCountIncrease(latest.current.commentCount, polled);
      if (!increase) return;
      latest.current.onCountIncrease?.(increase);
      setStored((last) => ({ ...increase, clipSlug, rollID: (last?.rollID ?? 0) + 1 }));
    };
    let timer = clock().setTimeout(poll, FIRST_POLL_MS);
    return () => {
      isStopped = true;
      clock().clearTimeout(timer);
    };
  }, [client, clipSlug, playing, commentsEnabled, latest]);

  return { commentCount, previousCommentCount: record?.previousCount, rollID: record?.rollID };
}
