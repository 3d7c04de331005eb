// @vitest-environment node
import { expect, it } from 'vitest';
import { longTimersIn } from './check-timers';

it('longTimersIn finds the timers of a minute or more, however their length is written', () => {
  const code = `const MINUTE_MS = 60_000;
    const LIMIT = 5 * MINUTE_MS;
    setTimeout(end, LIMIT);
    clock().setTimeout(() => end(), 90_000);
    clock().setTimeout(end, 3000);
    clock().setTimeout(end, atMs - now);
    clock().setInterval(tick, MINUTE_MS);`;
  expect(longTimersIn(code)).toEqual([3, 4]);
});
