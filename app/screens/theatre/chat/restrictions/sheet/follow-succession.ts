import { useEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';
import type { ChatRestriction } from '../gate';

interface SuccessionInput {
  followedAtMs: number | null;
  /** Whether a new follower can't chat yet. */
  mustWait: boolean;
  onFollow(): void;
  openSheet(restriction: ChatRestriction): void;
}

/** The sheet's follow handler. Where followers must wait, the sheet comes back with the countdown. */
export function useFollowSheetSuccession(input: SuccessionInput): () => void {
  const { followedAtMs, mustWait, onFollow } = input;
  const openSheet = useLatestRef(input.openSheet);
  const isPending = useRef(false);
  const lastFollowedAtMs = useRef(followedAtMs);
  useEffect(() => {
    const hasFollowed = lastFollowedAtMs.current === null && followedAtMs !== null;
    lastFollowedAtMs.current = followedAtMs;
    if (!hasFollowed || !isPending.current) return;
    isPending.current = false;
    openSheet.current({ kind: 'roomMode', reason: 'followerOnly' });
  }, [followedAtMs, openSheet]);
  return () => {
    isPending.current = mustWait;
    onFollow();
  };
}
