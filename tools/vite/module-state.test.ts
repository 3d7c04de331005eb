import { beforeAll, describe, expect, it, vi } from 'vitest';
import { takeState } from './module-state.example';

it.each(['a test', 'the next test', 'a third one'])(
  '%s finds the state that the modules had after loading',
  () => {
    expect(takeState()).toEqual({
      isStarted: false,
      calls: [['first', { times: 0 }]],
      seen: [],
      waiting: [],
      gesture: { isActive: false },
      sheet: { isOpen: false },
      count: 2,
    });
  },
);

describe('a module that a test loads lazily', () => {
  beforeAll(() => void vi.resetModules());

  it.each(['this test', 'the next test'])('%s finds the state that it had after loading', async () => {
    const lazy = await import('./module-state.example');
    expect(lazy.takeState).not.toBe(takeState);
    expect(lazy.takeState()).toMatchObject({ isStarted: false, calls: [['first', { times: 0 }]], count: 2 });
  });
});
