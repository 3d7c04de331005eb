import { useEffect, useState } from 'react';
import {
  type ChallengeOutcome,
  type ChallengePresentation,
  registerChallengePresenter,
} from '#app/graphql/challenges';

export interface QueuedChallenge {
  key: number;
  presentation: ChallengePresentation;
  /** Resolves the presenter's promise and moves on. Does nothing unless this entry is the head. */
  finish(outcome: ChallengeOutcome): void;
}

/** Makes the caller the app's challenge presenter, and gives the challenge whose turn it is. */
export function useChallengeQueue(): QueuedChallenge | undefined {
  const [head, setHead] = useState<QueuedChallenge>();
  useEffect(() => {
    const queue: QueuedChallenge[] = [];
    let lastKey = 0;
    const unregister = registerChallengePresenter(
      (presentation) =>
        new Promise((resolve) => {
          const key = ++lastKey;
          const finish = (outcome: ChallengeOutcome) => {
            if (queue[0]?.key !== key) return;
            queue.shift();
            resolve(outcome);
            setHead(queue[0]);
          };
          queue.push({ key, presentation, finish });
          setHead(queue[0]);
        }),
    );
    return () => {
      unregister();
      for (const entry of [...queue]) entry.finish('dismissed');
    };
  }, []);
  return head;
}
