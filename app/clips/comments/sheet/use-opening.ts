import { useEffect, useRef, useState } from 'react';
import { useFactRead, useOnReturnFromBackground } from '#app/platform';
import { useAuthOptional } from '#app/session';
import type { Draft } from '../composer';
import { isRestrictedCommentEligibility, parseCommentEligibility } from '../model';
import { createOpenGuard, useClipCommentsFetchers } from '../reads';
import { useClipCommentsStoreApi } from '../store';
import type { ClipCommentsTracking } from '../tracking';

/** Tracks each opening of the sheet, and refreshes comments and eligibility behind what is already loaded. */
export function useOpening(visible: boolean, tracking: ClipCommentsTracking, draft: Draft) {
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
  }, [visible, isLoggedIn, fetchers]);

  const mayLookAgain = useRef(false);
  // Until it is known the viewer may write: the service checks each comment anyway.
  const eligibility = useFactRead(fetchers.requestEligibility, ({ data }) => {
    const known = parseCommentEligibility(data);
    store.getState().receiveEligibility(known);
    // The viewer may have just followed for this. The service can then refuse for a moment more.
    if (mayLookAgain.current && isRestrictedCommentEligibility(known)) eligibility.startSettled();
    mayLookAgain.current = false;
  });
  function readRules(): void {
    mayLookAgain.current = true;
    eligibility.start();
  }
  const [changes, setChanges] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another viewer or a change makes the last answer old.
  useEffect(() => {
    if (!visible) return;
    readRules();
    return () => void eligibility.stop();
  }, [visible, isLoggedIn, changes, eligibility]);
  // The viewer may have verified their address in another app, or have subscribed on the website.
  useOnReturnFromBackground(() => {
    if (visible && isRestrictedCommentEligibility(store.getState().eligibility)) readRules();
  });

  useEffect(() => {
    if (!visible) return;
    tracking.sectionOpen();
    return () => {
      tracking.sectionClose();
      // A half-written reply keeps its target, or it would be posted as a top-level comment.
      if (draft.getState().trim() === '') store.getState().cancelReply();
    };
  }, [visible, tracking, store, draft]);

  return { ...fetchers, reloadEligibility: () => setChanges((count) => count + 1) };
}
