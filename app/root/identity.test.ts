import { expect, it, vi } from 'vitest';
import { createManualLifecycle, createMemoryKeyStore, keyStore, lifecycle } from '#app/platform';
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

it('startRun takes the login from a key store that is locked until the viewer comes', async () => {
  vi.useFakeTimers();
  const app = createManualLifecycle('background');
  lifecycle.install(app);
  const read = vi.fn(() => Promise.reject<string>(new Error('locked')));
  keyStore.install({ ...createMemoryKeyStore(), read });
  const session = new AuthSession(keychainPersistence(null));
  await startRun(session);
  await vi.advanceTimersByTimeAsync(8 * 60 * 60_000);
  expect(session.isLoggedIn()).toBe(false);
  read.mockResolvedValue('stored');
  app.moveTo('active');
  await vi.advanceTimersByTimeAsync(0);
  expect(session.getToken()).toBe('stored');
  const { length } = read.mock.calls;
  await vi.advanceTimersByTimeAsync(60 * 60_000);
  expect(read).toHaveBeenCalledTimes(length);
});
