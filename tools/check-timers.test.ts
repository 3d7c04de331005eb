// @vitest-environment node
import { expect, it } from 'vitest';
import { stallingTimersIn } from './check-timers';

it('stallingTimersIn finds global timers unless their delay is a short constant', () => {
  const code = `const SECOND_MS = 1000;
    setTimeout(end, 60 * SECOND_MS);
    setTimeout(end, atMs - now);
    window.setInterval(tick, periodMs);
    setTimeout(end, 3 * SECOND_MS);
    setTimeout(end);
    clock().setTimeout(end, atMs - now);`;
  expect(stallingTimersIn(code)).toEqual([2, 3, 4]);
});
