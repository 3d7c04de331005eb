import { expect, it, vi } from 'vitest';
import { joinAudience } from '#app/platform';
import { creatorReadyAt, runAtJoinTime } from '.';

it('a phone has joined a raid by the time that its creator may start it, also in the largest channel', () => {
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockReturnValue(0.99);
  joinAudience(1_000_000);
  const join = vi.fn();
  runAtJoinTime(join);
  vi.advanceTimersByTime(creatorReadyAt(undefined, Date.now()) - Date.now());
  expect(join).toHaveBeenCalledOnce();
});
