import { useEffect, useState } from 'react';
import { useAuthOptional } from '#app/session';
import type { Draft } from '../composer';
import { type ClipCommentsFetchers, createOpenGuard, useClipCommentsFetchers } from '../reads';
import { useClipCommentsStoreApi } from '../store';
import type { ClipCommentsTracking } from '../tracking';

/** Tracks each opening of the sheet, and refreshes comments and eligibility behind what is already loaded. */
export function useOpening(
  visible: boolean,
  tracking: ClipCommentsTracking,
  draft: Draft,
): ClipCommentsFetchers {
  const store = useClipCommentsStoreApi();
  const [guard] = useState(createOpenGuard);
  const fetchers = useClipCommentsFetchers(guard);
  const isLoggedIn = useAuthOptional()?.isLoggedIn;

  // biome-ignore lint/correctness/useExhaustiveDependencies: votes and eligibility belong to one viewer.
  useEffect(
    () => () => {
      guard.abandon();
      store.getState().reset();
    },
    [isLoggedIn, guard, store],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: fills the store again after the reset above.
  useEffect(() => {
    if (!visible) return;
    fetchers.loadFirstPage();
    fetchers.loadEligibility();
  }, [visible, isLoggedIn, fetchers]);

  useEffect(() => {
    if (!visible) return;
    tracking.sectionOpen();
    return () => {
      tracking.sectionClose();
      // A half-written reply keeps its target, or it would be posted as a top-level comment.
      if (draft.getState().trim() === '') store.getState().cancelReply();
    };
  }, [visible, tracking, store, draft]);

  return fetchers;
}
