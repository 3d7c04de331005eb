import type { Subscription } from 'rxjs';
import { clock, getLateMs, noop, noteAnswer, noteRevival, planTry, takeProbe } from '#app/platform';

/**
 * Sends queries again while their answer is late, because a connection can die without a word. The first answer counts. A
 * failure counts once no other request is open.
 *
 * A service that is slow for everybody would get slower by that. So this phone sends one late query at a time. If that is
 * answered before its first request, the connection was dead, and all others follow at once. They do so, too, when the app
 * returns or the network changes.
 */
export function askUntilAnswered<Answer>(
  ask: () => Promise<Answer>,
  { over, isWanted }: { over: Subscription; isWanted(): boolean },
): Promise<Answer> {
  return new Promise((resolve, reject) => {
    let open = 0;
    let cancelNext = noop;
    over.add(() => cancelNext());
    function send(isProbe: boolean): void {
      const sentAtMs = clock().monotonic();
      open++;
      ask().then(
        (answer) => {
          // First, since what follows can set off all that is planned.
          cancelNext();
          resolve(answer);
          noteAnswer(clock().monotonic() - sentAtMs);
          if (isProbe) noteRevival();
        },
        (error) => --open === 0 && reject(error),
      );
      plan();
    }
    function plan(): void {
      const lateMs = getLateMs();
      const sendIfDue = () => (isWanted() && takeProbe() ? send(true) : plan());
      cancelNext = planTry(lateMs, lateMs * 1.5, sendIfDue, () => send(false), { isCheap: true });
    }
    send(false);
  });
}
