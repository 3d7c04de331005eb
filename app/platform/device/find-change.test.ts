import { expect, it, vi } from 'vitest';
import { endUnnamedViewer } from '../viewer';
import { findChange } from './find-change';
import { REGISTERED_MS } from './pace';

it.each([
  ['looks once more for what the service doesn’t tell yet', false, true],
  ['asks nothing as the next viewer', true, false],
])('findChange %s', async (_title, hasLeft, expected) => {
  vi.useFakeTimers();
  const look = vi.fn(async () => look.mock.calls.length === 2);
  const found = findChange(look);
  if (hasLeft) endUnnamedViewer();
  await vi.advanceTimersByTimeAsync(REGISTERED_MS);
  expect(await found).toBe(expected);
});
