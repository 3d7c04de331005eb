import { firstValueFrom, Observable, type Subscriber, Subscription } from 'rxjs';
import {
  clock,
  LONGEST_PAUSE_MS,
  noteSilence,
  onViewerLeave,
  RESPONSE_LIMIT_MS,
  scheduleResponseLimit,
} from '#app/platform';
import { type Ask, askUntilAnswered, signalUntil } from './late-queries';

/** Who waits for an answer, and its place in the response. */
type Waiting<Result> = readonly [observer: Subscriber<Result>, index: number];

export interface OpenRequest<Result> {
  /** Hands an answer to each of them, or an error if it takes too long. */
  join(waiting: readonly Waiting<Result>[]): void;
}

interface RequestOptions<Result> {
  /** Sends the request. The answer has a result for each operation. */
  ask: Ask<Result[]>;
  /** Whether it only reads, so that it may be sent more than once. */
  isRead: boolean;
  /** Calls back when the answers have come. */
  deliver(handOut: () => void): void;
  /** Called when all who waited have given up, though the answer can still come. Without it, the request ends then. */
  onUnanswered?(request: OpenRequest<Result>): void;
  onEnd?(): void;
}

/** Android runs five requests at a time, and lost ones keep their places. */
const MANY_REQUESTS = 4;

/** The requests without an answer. */
const open = new Set<Subscription>();
const hasManyOpen = () => open.size >= MANY_REQUESTS;

/** Those of them that nobody waits for, kept for a repeat. */
const kept = new Set<Subscription>();

function endKept(): void {
  for (const over of kept) over.unsubscribe();
}
// The next viewer's repeats never join them.
onViewerLeave(endKept);

/**
 * Sends a request, and aborts it once nobody waits for it. A read that takes too long goes on for a while, because it will be
 * repeated: if the service is only slow, the repeat gets this answer, and the service has nothing more to do.
 */
export function openRequest<Result>(options: RequestOptions<Result>): OpenRequest<Result> {
  const { ask, isRead, deliver, onUnanswered, onEnd } = options;
  const observers = new Map<Subscriber<Result>, number>();
  const over = new Subscription(onEnd);
  function noteEnd(): void {
    open.delete(over);
    kept.delete(over);
  }
  if (hasManyOpen()) endKept();
  open.add(over);
  over.add(noteEnd);
  /** What has come while nobody was waiting. */
  let missed: Result[] | null = null;

  const request: OpenRequest<Result> = {
    join(waiting) {
      if (missed) {
        // All repeats of this moment share it. If it is a failure, the next ones ask anew.
        clock().setTimeout(() => over.unsubscribe(), 0);
        return handOut(missed, waiting);
      }
      kept.delete(over);
      const limit = new Subscription();
      let left = waiting.length;
      for (const [observer, index] of waiting) {
        observers.set(observer, index);
        observer.add(() => {
          observers.delete(observer);
          if (--left === 0) limit.unsubscribe();
          if (observers.size === 0 && !kept.has(over)) over.unsubscribe();
        });
      }
      // Some phones never give up a dead connection.
      const giveUp = () => {
        noteSilence();
        if (isRead && onUnanswered) {
          onUnanswered(request);
          if (observers.size === left) keep();
        }
        for (const [observer] of waiting) observer.error(new Error('No response'));
      };
      limit.add(scheduleResponseLimit(RESPONSE_LIMIT_MS, giveUp));
    },
  };

  function keep(): void {
    kept.add(over);
    const timer = clock().setTimeout(() => observers.size === 0 && over.unsubscribe(), LONGEST_PAUSE_MS);
    over.add(() => clock().clearTimeout(timer));
  }

  function handOut(results: Result[], waiting: readonly Waiting<Result>[]): void {
    deliver(() => {
      for (const [observer, index] of waiting) observer.next(results[index] as Result);
    });
    for (const [observer] of waiting) observer.complete();
  }

  const answer = isRead
    ? askUntilAnswered(ask, { over, isWanted: () => observers.size > 0, hasManyOpen })
    : ask(signalUntil(over));
  answer.then(
    (results) => {
      if (kept.has(over)) {
        noteEnd();
        missed = results;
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

/** Sends a read outside the client as the client sends its queries: again while its answer is late, and for a minute at most. */
export function sendRead<Answer>(ask: Ask<Answer>): Promise<Answer> {
  const answer = new Observable<Answer>((observer) => {
    const request = openRequest({
      ask: async (signal) => [await ask(signal)],
      isRead: true,
      deliver: (handOut) => handOut(),
    });
    request.join([[observer, 0]]);
  });
  return firstValueFrom(answer);
}
