import { useEffect, useState } from 'react';
import {
  type ChallengeOutcome,
  type ChallengePresentation,
  type ChallengePresenter,
  registerChallengePresenter,
} from '#app/graphql/challenges';
import { onViewerLeave } from '#app/platform';

export interface QueuedChallenge {
  key: number;
  presentation: ChallengePresentation;
  /** Resolves the presenter's promise and moves on. Does nothing unless this entry is the head. */
  finish(outcome: ChallengeOutcome): void;
}

function createChallengeQueue(onHead: (head: QueuedChallenge | undefined) => void) {
  const queue: QueuedChallenge[] = [];
  let lastKey = 0;
  const present: ChallengePresenter = (presentation) =>
    new Promise((resolve) => {
      const key = ++lastKey;
      const finish = (outcome: ChallengeOutcome) => {
        if (queue[0]?.key !== key) return;
        queue.shift();
        resolve(outcome);
        onHead(queue[0]);
      };
      queue.push({ key, presentation, finish });
      onHead(queue[0]);
    });
  const dismissAll = () => {
    for (const entry of [...queue]) entry.finish('dismissed');
  };
  return { present, dismissAll };
}

/** Makes the caller the app's challenge presenter while it is on top. Returns the challenge whose turn it is. */
export function useChallengeQueue(isTopSurface: boolean): QueuedChallenge | undefined {
  const [head, setHead] = useState<QueuedChallenge>();
  const [{ present, dismissAll }] = useState(() => createChallengeQueue(setHead));
  useEffect(() => (isTopSurface ? registerChallengePresenter(present) : undefined), [isTopSurface, present]);
  useEffect(() => dismissAll, [dismissAll]);
  // A challenge that the next viewer passes would send the operation in their name.
  useEffect(() => onViewerLeave(dismissAll).remove, [dismissAll]);
  return head;
}
