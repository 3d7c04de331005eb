import type { ApolloLink } from '@apollo/client/link';
import { type Subscriber, Subscription } from 'rxjs';
import {
  clock,
  LONGEST_PAUSE_MS,
  noteSilence,
  RESPONSE_LIMIT_MS,
  scheduleResponseLimit,
} from '#app/platform';
import { askUntilAnswered } from './late-queries';

/** Who waits for an answer, and its place in the response. */
export type Waiting = readonly [observer: Subscriber<ApolloLink.Result>, index: number];

export interface OpenRequest {
  /** Hands an answer to each of them, or an error if it takes too long. */
  join(waiting: readonly Waiting[]): void;
}

interface RequestOptions {
  /** Sends the request, and returns an answer for each operation. */
  ask(signal: AbortSignal): Promise<ApolloLink.Result[]>;
  /** Whether it only reads, so that it may be sent more than once. */
  isRead: boolean;
  /** Calls back when the answers have come. */
  deliver(handOut: () => void): void;
  /** Called when all who waited have given up, though the answer can still come. */
  onUnanswered(request: OpenRequest): void;
  onEnd(): void;
}

/**
 * Sends a request, and aborts it once nobody waits for it. A read that takes too long goes on for a while, because it will be
 * repeated: if the service is only slow, the repeat gets this answer, and the service has nothing more to do.
 */
export function openRequest({ ask, isRead, deliver, onUnanswered, onEnd }: RequestOptions): OpenRequest {
  const observers = new Map<Waiting[0], number>();
  const over = new Subscription(onEnd);
  const controller = new AbortController();
  over.add(() => controller.abort());
  let isKept = false;
  /** What has come while nobody was waiting. */
  let kept: ApolloLink.Result[] | null = null;

  const request: OpenRequest = {
    join(waiting) {
      if (kept) return handOut(kept, waiting);
      isKept = false;
      const limit = new Subscription();
      let left = waiting.length;
      for (const [observer, index] of waiting) {
        observers.set(observer, index);
        observer.add(() => {
          observers.delete(observer);
          if (--left === 0) limit.unsubscribe();
          if (observers.size === 0 && !isKept) over.unsubscribe();
        });
      }
      // Some phones never give up a dead connection.
      const giveUp = () => {
        noteSilence();
        if (isRead) keep();
        for (const [observer] of waiting) observer.error(new Error('No response'));
      };
      limit.add(scheduleResponseLimit(RESPONSE_LIMIT_MS, giveUp));
    },
  };

  function keep(): void {
    isKept = true;
    const timer = clock().setTimeout(() => observers.size === 0 && over.unsubscribe(), LONGEST_PAUSE_MS);
    over.add(() => clock().clearTimeout(timer));
    onUnanswered(request);
  }

  function handOut(results: ApolloLink.Result[], waiting: readonly Waiting[]): void {
    deliver(() => {
      for (const [observer, index] of waiting) observer.next(results[index] as ApolloLink.Result);
    });
    for (const [observer] of waiting) observer.complete();
  }

  const send = () => ask(controller.signal);
  const answer = isRead ? askUntilAnswered(send, { over, isWanted: () => observers.size > 0 }) : send();
  answer.then(
    (results) => {
      // The same query may have been sent again. That answer would tell of a dead connection.
      controller.abort();
      if (observers.size === 0 && isKept) {
        kept = results;
        return;
      }
      handOut(results, [...observers]);
      over.unsubscribe();
    },
    (error) => {
      for (const observer of [...observers.keys()]) observer.error(error);
      over.unsubscribe();
    },
  );
  return request;
}
