import { useEffect, useRef, useState } from 'react';
import { clock, type TimerHandle } from '#app/platform';
import type { CandidateClip, RecapClip, RecapPositions } from '../data';

const HOLD_MS = 800;

export type ClipOperation = 'add' | 'remove';
export type CurationAcknowledgement = ReturnType<typeof useCurationAcknowledgement>;

/** Holds the lists still while the action button confirms an add or a remove. */
export function useCurationAcknowledgement(
  candidateClips: readonly CandidateClip[],
  recapClips: readonly RecapClip[],
  recapPositionBySlug: RecapPositions,
) {
  const live = { candidateClips, recapClips, recapPositionBySlug };
  const [held, setHeld] = useState<{
    operation: ClipOperation;
    clipSlug: string;
    mutationSucceeded: boolean;
    lists: typeof live;
  } | null>(null);
  const [recapStackPulseID, setPulseID] = useState(0);
  const isMounted = useRef(true);
  const [hold] = useState(createHold);

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      hold.cancel();
    };
  }, [hold]);

  const lists = held?.lists ?? live;
  return {
    acknowledgement: held?.operation ?? null,
    presentedCandidateClips: lists.candidateClips,
    presentedRecapClips: lists.recapClips,
    presentedRecapPositionBySlug: lists.recapPositionBySlug,
    recapStackPulseID,
    removingSlug: held?.operation === 'remove' && held.mutationSucceeded ? held.clipSlug : null,
    /** Resolves true when the hold has run out, false when it was cancelled. */
    beginAcknowledgement(operation: ClipOperation, clipSlug: string): Promise<boolean> {
      setHeld({ operation, clipSlug, mutationSucceeded: false, lists: live });
      return hold.begin();
    },
    markAcknowledgementSucceeded(): boolean {
      hold.extend();
      setHeld((before) => before && { ...before, mutationSucceeded: true });
      return isMounted.current;
    },
    cancelAcknowledgement(): boolean {
      hold.cancel();
      setHeld(null);
      return isMounted.current;
    },
    completeAcknowledgement(operation: ClipOperation): boolean {
      setHeld(null);
      if (operation === 'add') setPulseID((id) => id + 1);
      return isMounted.current;
    },
  };
}

function createHold() {
  let resolve: ((hasRunOut: boolean) => void) | null = null;
  let timer: TimerHandle;

  function end(hasRunOut: boolean): void {
    clock().clearTimeout(timer);
    resolve?.(hasRunOut);
    resolve = null;
  }
  /** Starts the time of a running hold again. */
  function extend(): void {
    clock().clearTimeout(timer);
    if (resolve) timer = clock().setTimeout(() => end(true), HOLD_MS);
  }
  function begin(): Promise<boolean> {
    end(false);
    return new Promise((settle) => {
      resolve = settle;
      extend();
    });
  }
  return { begin, extend, cancel: () => end(false) };
}
