import { expect, it, vi } from 'vitest';
import { createMemoryKeyStore, keyStore } from '#app/platform';
import { AuthSession, keychainPersistence } from '#app/session';
import { startRun } from './identity';

it('startRun waits two seconds for a key store, and takes a login that it hands over later', async () => {
  vi.useFakeTimers();
  const write = vi.fn();
  const read = () => new Promise<string>((resolve) => setTimeout(() => resolve('stored'), 2500));
  keyStore.install({ ...createMemoryKeyStore(), read, write });
  const session = new AuthSession(keychainPersistence(null));
  const onStart = vi.fn();
  void startRun(session).then(onStart);
  await vi.advanceTimersByTimeAsync(1999);
  expect(onStart).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(onStart).toHaveBeenCalledWith(expect.objectContaining({ deviceID: expect.any(String) }));
  // The lasting device id is left alone.
  expect([session.isLoggedIn(), write.mock.calls]).toEqual([false, []]);
  await vi.advanceTimersByTimeAsync(500);
  expect(session.getToken()).toBe('stored');
});
