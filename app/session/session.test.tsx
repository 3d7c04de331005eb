/*
 * Tests how a login is kept, restored, refused and ended, how a device code is polled, and how the
 * app deals with login page messages, handoff addresses and the return from a checkout. Tests swap
 * platform services through `install`, mostly for in-memory or manual ones, and must do so before
 * the code under test first uses them. Key store changes are queued and not awaited by the
 * session, so tests call `settle` before they look at the stored entries.
 */
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import {
  createManualLifecycle,
  createMemoryKeyStore,
  endpoints,
  endpointsAt,
  keyStore,
  lifecycle,
} from '#app/platform';
import {
  AuthProvider,
  AuthSession,
  armExternalCheckoutReturn,
  buildAuthHandoffUrl,
  disarmExternalCheckoutReturn,
  type FetchForm,
  hydrateDeviceId,
  hydrateTokenFromKeychain,
  keychainPersistence,
  parseLoginMessage,
  readPendingLogin,
  useAuth,
} from '.';

const TOKEN = 'tv.vexora.rn.auth';

/** Lets the key store work off what it was asked for. */
const settle = async () => {
  // Queued changes are chains of promises, so each takes several microtask turns. Waiting on
  // promises alone needs no timer.
  for (let turn = 0; turn < 20; turn++) await Promise.resolve();
};

it('AuthSession takes the stored login unless the viewer has signed in or out before it arrived', () => {
  // Runs `first` before the stored token arrives, then returns the token that won.
  const sessionAfter = (first: (session: AuthSession) => void) => {
    const session = new AuthSession(keychainPersistence(null));
    first(session);
    session.restore('stored');
    return session.getToken();
  };
  expect(sessionAfter(() => {})).toBe('stored');
  expect(sessionAfter((session) => session.setToken({ access_token: 'new' }))).toBe('new');
  expect(
    sessionAfter((session) => {
      // Afterwards the token is null, just as in a new session, so a null token alone can't decide
      // whether the stored login may still be taken.
      session.setToken('new');
      session.logout();
    }),
  ).toBeNull();
});

it('AuthSession takes the stored login without writing it again', async () => {
  const entries = new Map([[TOKEN, 'stored']]);
  // As on a full iPhone: the former entry is gone when the new one is refused.
  const write = async (service: string) => {
    entries.delete(service);
    throw new Error('full');
  };
  // The failing `write` comes after the spread, so it replaces the one in memory.
  keyStore.install({ ...createMemoryKeyStore(entries), write });
  new AuthSession(keychainPersistence(null)).restore('stored');
  await settle();
  // Had `restore` saved the token again, the write above would have deleted the entry and this
  // would be undefined.
  expect(entries.get(TOKEN)).toBe('stored');
});

it('AuthSession signs out only the viewer whose token was refused', () => {
  const session = new AuthSession();
  session.setToken('first');
  session.setToken('second');
  // A refusal can come in late, for a token that has been replaced since. It must not end the
  // newer login.
  session.dropRefusedToken('first');
  expect(session.getToken()).toBe('second');
  session.dropRefusedToken('second');
  expect(session.getToken()).toBeNull();
});

it('AuthSession notifies each listener once, and skips one that an earlier listener removed', () => {
  const session = new AuthSession();
  const heard: string[] = [];
  const first = () => {
    heard.push('first');
    // `removeSecond` is assigned further down, but before `setToken` first calls this listener.
    removeSecond();
  };
  session.subscribe(first);
  // The same function subscribed twice must still be heard once.
  session.subscribe(first);
  const removeSecond = session.subscribe(() => heard.push('second'));
  session.setToken('a');
  expect(heard).toEqual(['first']);
});

it('keychainPersistence writes to the key store in the order of the changes', async () => {
  const entries = new Map<string, string>();
  const memory = createMemoryKeyStore(entries);
  keyStore.install({
    ...memory,
    // Slower than a delete.
    write: async (...entry) => {
      await settle();
      await memory.write(...entry);
    },
  });
  const session = new AuthSession(keychainPersistence(null));
  session.setToken('a');
  session.logout();
  // The write first waits through a `settle` of its own and the delete is queued behind it, so a
  // single `settle` here would end too early.
  await settle();
  await settle();
  await settle();
  // If the delete didn't wait for its turn, the slower write would land after it and leave 'a' in
  // the store after the logout.
  expect(entries.has(TOKEN)).toBe(false);
});

it('keychainPersistence never brings back a login that could not be deleted', async () => {
  const entries = new Map([[TOKEN, 'old']]);
  keyStore.install({ ...createMemoryKeyStore(entries), delete: () => Promise.reject(new Error('locked')) });
  new AuthSession(keychainPersistence('old')).logout();
  await settle();
  // The refused delete falls back to overwriting the entry. An entry is still there, hence no
  // null, but the old token is gone from it.
  expect(await hydrateTokenFromKeychain()).toBe('');
});

it.each([
  ['once there is room', () => {}, 'new'],
  ['but not after a logout', (session: AuthSession) => session.logout(), undefined],
])(
  'keychainPersistence stores a login that a full phone has refused, %s',
  async (_when, meanwhile, stored) => {
    // Retries run on a timer, so the test moves time on instead of waiting.
    vi.useFakeTimers();
    const entries = new Map<string, string>();
    const write = vi.fn(() => Promise.reject(new Error('full')));
    keyStore.install({ ...createMemoryKeyStore(entries), write });
    const session = new AuthSession(keychainPersistence(null));
    session.setToken('new');
    await vi.advanceTimersByTimeAsync(60_000);
    // The first call is the save itself, the others are retries. A refused retry throws before it
    // reaches `stop`, so the repeat goes on.
    expect(write.mock.calls.length).toBeGreaterThan(1);
    // The key store is looked up at each write, so the next retry reaches this one. It shares
    // `entries` with the store that was full.
    keyStore.install(createMemoryKeyStore(entries));
    // A logout here raises the count of session changes. The waiting retry then finds its own
    // number outdated and stops without writing 'new'.
    meanwhile(session);
    await vi.advanceTimersByTimeAsync(600_000);
    expect(entries.get(TOKEN)).toBe(stored);
  },
);

it('hydrateDeviceId distinguishes a missing device id from a failing key store', async () => {
  expect(await hydrateDeviceId()).toBeNull();
  keyStore.install({ ...createMemoryKeyStore(), read: () => Promise.reject(new Error('locked')) });
  expect(await hydrateDeviceId()).toBeUndefined();
});

// The last text does have a grant, but without the codes that `isPendingLogin` asks for, so its
// lifetime is never looked at.
it.each(['{', 'null', '{"version":2,"code":"x"}', '{"grant":{"expires_in":1800},"beganAtMs":1}'])(
  'readPendingLogin finds none in %s, and drops it',
  async (text) => {
    const entries = new Map([['tv.vexora.rn.pendingLogin', text]]);
    keyStore.install(createMemoryKeyStore(entries));
    expect(await readPendingLogin()).toBeNull();
    // `readPendingLogin` only queues the delete and returns before it is done.
    await settle();
    expect(entries.size).toBe(0);
  },
);

type Answer = [status: number, body: unknown];

/**
 * Renders `useAuth` with a fetch that plays back `answers` in order, and with a sleep that notes
 * its length and returns at once.
 */
function login(answers: Answer[]) {
  const requests: string[] = [];
  const sleeps: number[] = [];
  const session = new AuthSession();
  const fetchImpl: FetchForm = async (url, { body }) => {
    requests.push(`${new URL(url).pathname} ${body}`);
    // The last answer stays in the list and is given again to every further request, so one answer
    // is enough for endless polling.
    const [status, answer] = answers.length > 1 ? (answers.shift() as Answer) : (answers[0] as Answer);
    return { ok: status < 300, status, json: async () => answer };
  };
  const sleep = async (ms: number) => void sleeps.push(ms);
  const { result } = renderHook(useAuth, {
    wrapper: ({ children }: { children: ReactNode }) => (
      <AuthProvider session={session} clientId="app" fetchImpl={fetchImpl} sleep={sleep}>
        {children}
      </AuthProvider>
    ),
  });
  return { auth: result, requests, sleeps, session };
}

it('useAuth signs in with a device code', async () => {
  const { auth, requests, sleeps } = login([
    [200, { device_code: 'd c', interval: 5 }],
    [400, { error: 'authorization_pending' }],
    [400, { message: 'slow_down' }],
    [429, { message: 'Too many requests' }],
    [502, { message: 'Bad Gateway' }],
    [200, { access_token: 'token' }],
  ]);
  const { device_code } = await auth.current.beginLogin();
  expect(await act(() => auth.current.awaitApproval(device_code, 5))).toBe(true);
  expect(auth.current).toMatchObject({ isLoggedIn: true, token: 'token' });
  // An interval of 5 seconds gives 5000 ms after each of the four answers without a token. Being
  // told to slow down doesn't lengthen it.
  expect(sleeps).toEqual([5000, 5000, 5000, 5000]);
  expect(requests.slice(0, 2)).toEqual([
    '/oauth2/device client_id=app&scopes=user%3Aread%3Afollows%20user%3Aread%3Asubscriptions%20chat%3Aread%20chat%3Aedit',
    '/oauth2/token client_id=app&device_code=d%20c&grant_type=urn%3Aietf%3Aparams%3Aoauth%3Agrant-type%3Adevice_code',
  ]);
  // One request for the device code and five polls.
  expect(requests).toHaveLength(6);
  act(() => auth.current.logout());
  expect(auth.current.isLoggedIn).toBe(false);
});

it.each<[Answer, { code: string; message: string }]>([
  [[400, { message: 'Device code Expired' }], { code: 'expired', message: 'device code expired' }],
  [[403, { error: 'access_denied' }], { code: 'failed', message: 'access_denied' }],
  [[200, {}], { code: 'failed', message: 'token poll failed: 200' }],
])('useAuth ends the wait on %j', async (answer, error) => {
  // A final refusal rejects, whereas an abort or running out of attempts resolves to false.
  await expect(login([answer]).auth.current.awaitApproval('d', 1)).rejects.toMatchObject(error);
});

it('useAuth stops polling once the signal is aborted', async () => {
  const { auth, requests } = login([[400, { error: 'authorization_pending' }]]);
  const controller = new AbortController();
  // Not awaited yet, so that the abort comes while the first poll is under way. That request still
  // counts, but no second one follows.
  const approval = auth.current.awaitApproval('d', 5, controller.signal);
  controller.abort();
  expect([await approval, requests.length]).toEqual([false, 1]);
});

it('useAuth stops polling after 360 attempts', async () => {
  // The message contains the word "expired" and must still count as pending.
  const { auth, requests, sleeps } = login([[400, { message: 'pending, not expired' }]]);
  expect(await auth.current.awaitApproval('d', 5)).toBe(false);
  // At 5 seconds each, 360 attempts cover 1800 seconds, or half an hour.
  expect([requests.length, sleeps.length]).toEqual([360, 360]);
});

it.each([
  [
    '{"eventName":"login-success","data":{"accessToken":"a","spareKey":"s"}}',
    { kind: 'login', accessToken: 'a', spareKey: 's' },
  ],
  ['{"eventName":"login-success"}', { kind: 'login' }],
  ['{"eventName":"signup-success","data":{"token":"a"}}', { kind: 'signup', accessToken: 'a' }],
  ['{"eventName":"close-portals"}', { kind: 'close' }],
  ['[1]', { kind: 'unknown' }],
  ['null', { kind: 'unknown' }],
  ['no json', { kind: 'unknown' }],
])('parseLoginMessage reads the login page message %s', (text, message) => {
  // `toEqual` ignores undefined properties, so a login without data matches `{ kind: 'login' }`
  // although its token fields are present.
  expect(parseLoginMessage(text)).toEqual(message);
});

/**
 * The destination travels encoded in `next`. The code goes into the fragment, which a browser
 * doesn't send to the server.
 */
const relayed = (local: string) =>
  `https://site.test/auth/handoff?next=${encodeURIComponent(local)}&no-mobile-redirect=true#relayToken=code`;

// Whatever host a destination names, its path ends up on the site. A query parameter replaces all
// of the same name, so `x=1` and `x=3` become one `x=2`; undefined is left out, while null is
// written as text.
it.each<[string, string | undefined, Record<string, unknown>, string]>([
  ['subs/abc', undefined, {}, 'https://site.test/subs/abc'],
  ['', undefined, { a: undefined }, 'https://site.test/'],
  ['https://evil.test/p?a=1#b', undefined, {}, 'https://site.test/p?a=1#b'],
  [
    '/subs/abc?x=1&y=a=b&x=3#top',
    'code',
    { x: 2, n: null, s: 'a b' },
    relayed('/subs/abc?x=2&y=a%3Db&n=null&s=a+b#top'),
  ],
  ['/p?next=https://site.test/', 'code', {}, relayed('/p?next=https%3A%2F%2Fsite.test%2F')],
  // What a browser would read as another host.
  ['https://a//evil.test/p', 'code', {}, relayed('/evil.test/p')],
  ['//a/\\evil.test/p', 'code', {}, relayed('/evil.test/p')],
  ['/\t/evil.test/p', 'code', {}, relayed('/p')],
  ['\\\\evil.test/p', 'code', {}, relayed('/evil.test/p')],
])('buildAuthHandoffUrl hands %j over to the site', (destination, relayCode, queryParameters, url) => {
  endpoints.install(endpointsAt('https://site.test'));
  expect(buildAuthHandoffUrl(destination, relayCode, { queryParameters })).toBe(url);
});

it('armExternalCheckoutReturn runs the last armed callback once, and rereads at each return within an hour', () => {
  vi.useFakeTimers();
  const app = createManualLifecycle();
  // Must come before the first arming, which subscribes to the lifecycle installed at that moment
  // and keeps the subscription.
  lifecycle.install(app);
  const comeBack = () => {
    app.moveTo('background');
    app.moveTo('active');
  };
  const [first, second, third, reread] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];
  armExternalCheckoutReturn(first);
  armExternalCheckoutReturn(second, reread);
  comeBack();
  comeBack();
  // As for a system dialog.
  app.moveTo('inactive');
  // The app was inactive but not in the background, so `hasLeft` is false and this return doesn't
  // reread.
  app.moveTo('active');
  // Exactly at `endsAt` the hour is over, as `now < endsAt` is false. The next return still
  // rereads, then clears the checkout, so the one after it does nothing.
  vi.advanceTimersByTime(60 * 60_000);
  comeBack();
  comeBack();
  // Two returns within the hour and the first one after it.
  expect(reread).toHaveBeenCalledTimes(3);
  armExternalCheckoutReturn(third);
  disarmExternalCheckoutReturn();
  comeBack();
  expect([first, second, third].map((callback) => callback.mock.calls.length)).toEqual([0, 1, 0]);
});
