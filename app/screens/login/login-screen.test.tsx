import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useTurn } from '#app/components';
import { createMemoryKeyStore, keyStore, links, setNetworkType } from '#app/platform';
import { AuthProvider, AuthSession, type FetchForm, keepPendingLogin, readPendingLogin } from '#app/session';
import { renderScreen } from '../../../test/kit/navigation';
import { LoginScreen } from '.';

const GRANT = {
  device_code: 'd',
  user_code: 'ABCD-EFGH',
  verification_uri: 'https://vexora.test/activate',
  expires_in: 1800,
  interval: 0,
};

type TokenAnswer = { ok: boolean; body: object };

type Answers = (TokenAnswer | (() => Promise<TokenAnswer>))[];

function show(tokenAnswers: Answers, codeAnswers: Answers = []) {
  const session = new AuthSession();
  const fetchImpl: FetchForm = async (url) => {
    const answer = url.endsWith('/device')
      ? (codeAnswers.shift() ?? { ok: true, body: GRANT })
      : (tokenAnswers.shift() ?? { ok: false, body: { error: 'authorization_pending' } });
    const { ok, body } = typeof answer === 'function' ? await answer() : answer;
    return { ok, status: ok ? 200 : 400, json: async () => body };
  };
  const Screen = () => (
    <AuthProvider session={session} clientId="app" fetchImpl={fetchImpl}>
      <LoginScreen />
    </AuthProvider>
  );
  return { session, ...renderScreen(Screen, { name: 'Login' }) };
}

it('LoginScreen shows the code, and leaves once somebody has approved it', async () => {
  const openURL = vi.fn(async () => {});
  links.install({ openURL });
  const answers: TokenAnswer[] = [];
  const { session, currentRoute } = show(answers);
  expect((await screen.findByTestId('login-code')).textContent).toBe('ABCD-EFGH');
  fireEvent.click(screen.getByText('Open the page here'));
  expect(openURL).toHaveBeenCalledWith('https://vexora.test/activate');
  answers.push({ ok: true, body: { access_token: 'token' } });
  await waitFor(() => expect(currentRoute().name).toBe('DiscoveryFeed'));
  expect(session.getToken()).toBe('token');
});

it('LoginScreen leaves the viewer time before a hint opens on the screen below', async () => {
  const { unmount } = show([]);
  await screen.findByTestId('login-code');
  vi.useFakeTimers();
  unmount();
  const hint = renderHook(() => useTurn('hint', 'tip', true)).result;
  expect(hint.current).toBe(false);
  act(() => vi.runAllTimers());
  expect(hint.current).toBe(true);
});

it.each([
  ['of an earlier run', 1799, 'KEPT-CODE'],
  ['again, as the earlier one has expired', 1800, 'ABCD-EFGH'],
])('LoginScreen waits for the approval of a code %s', async (_, secondsAgo, code) => {
  const now = Date.now();
  vi.spyOn(Date, 'now').mockReturnValue(now - secondsAgo * 1000);
  keepPendingLogin({ ...GRANT, user_code: 'KEPT-CODE' });
  vi.mocked(Date.now).mockReturnValue(now);
  const answers: TokenAnswer[] = [];
  const { session } = show(answers);
  expect((await screen.findByTestId('login-code')).textContent).toBe(code);
  expect(await readPendingLogin()).toMatchObject({ user_code: code });
  answers.push({ ok: true, body: { access_token: 'token' } });
  await waitFor(() => expect(session.getToken()).toBe('token'));
  await waitFor(async () => expect(await readPendingLogin()).toBeNull());
});

it('LoginScreen shows a code although the key store never answers', async () => {
  vi.useFakeTimers();
  keyStore.install({ ...createMemoryKeyStore(), read: () => new Promise(() => {}) });
  show([]);
  await act(() => vi.advanceTimersByTimeAsync(2000));
  screen.getByTestId('login-code');
});

it('LoginScreen offers a new code for one that has expired', async () => {
  show([{ ok: false, body: { error: 'expired_token' } }]);
  await screen.findByText('The code has expired.');
  fireEvent.click(screen.getByText('Get a new code'));
  await screen.findByTestId('login-code');
});

it('LoginScreen asks for a code again once the device is back online, and says so only when it has one', async () => {
  setNetworkType('none');
  let respond: ((answer: TokenAnswer) => void) | undefined;
  const later = new Promise<TokenAnswer>((resolve) => {
    respond = resolve;
  });
  const isAsked = vi.fn(() => later);
  show([], [() => Promise.reject(new TypeError('Network request failed')), isAsked]);
  await screen.findByText('Check your connection, then try again.');
  act(() => setNetworkType('wifi'));
  await waitFor(() => expect(isAsked).toHaveBeenCalled());
  screen.getByText('Check your connection, then try again.');
  respond?.({ ok: true, body: GRANT });
  await screen.findByTestId('login-code');
});

it('LoginScreen repeats a poll that gets no response', async () => {
  const { session } = show([
    () => Promise.reject(new TypeError('Network request failed')),
    { ok: true, body: { access_token: 'token' } },
  ]);
  await waitFor(() => expect(session.getToken()).toBe('token'));
});

it('LoginScreen drops an approval that arrives after "Not now"', async () => {
  let respond: ((answer: TokenAnswer) => void) | undefined;
  const { session } = show([
    () =>
      new Promise((resolve) => {
        respond = resolve;
      }),
  ]);
  await waitFor(() => expect(respond).toBeDefined());
  fireEvent.click(screen.getByText('Not now'));
  await waitFor(() => expect(screen.queryByText('Not now')).toBeNull());
  await act(async () => respond?.({ ok: true, body: { access_token: 'late' } }));
  expect([session.getToken(), await readPendingLogin()]).toEqual([null, null]);
});

it('LoginScreen leaves only itself, also if a late phone delivers two taps at once', async () => {
  const { container, currentRoute } = show([]);
  act(() => container.reset({ index: 1, routes: [{ name: 'Theatre' }, { name: 'Login' }] }));
  await screen.findByTestId('login-code');
  const button = screen.getByText('Not now');
  act(() => {
    fireEvent.click(button);
    fireEvent.click(button);
  });
  expect(currentRoute().name).toBe('Theatre');
});

it('LoginScreen leaves only itself, also if another screen has opened above it', async () => {
  const answers: TokenAnswer[] = [];
  const { container, session } = show(answers);
  act(() => container.reset({ index: 1, routes: [{ name: 'DiscoveryFeed' }, { name: 'Login' }] }));
  await screen.findByTestId('login-code');
  act(() => container.navigate('Theatre', { channelLogin: 'orla' }));
  answers.push({ ok: true, body: { access_token: 'token' } });
  await waitFor(() => expect(session.getToken()).toBe('token'));
  await waitFor(() =>
    expect(container.getRootState()?.routes.map(({ name }) => name)).toEqual(['DiscoveryFeed', 'Theatre']),
  );
});
