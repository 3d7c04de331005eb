/*
 * Uses the login, signup and password verification form as a viewer would, and checks what the
 * screen says, what analytics and crash reports were recorded and which requests went out. The
 * page's test set-up supplies the service that answers. Where a test needs a refusal or a lost
 * response, it replaces `fetch` for the address in question and hands other requests to the
 * function it saved before. The last two tests call the helpers of `core` directly.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { MemoryRouter } from 'react-router';
import { expect, it, vi } from 'vitest';
import { PageProviders, setUpPage } from '../../platform/testing';
import { AuthForm, type AuthFormProps } from './auth-form';
import { isUsernameUnavailable, requestGrant } from './core';

const { service, records } = setUpPage();

const renderForm = (props: AuthFormProps) =>
  render(<AuthForm {...props} />, {
    wrapper: ({ children }) => (
      <MemoryRouter>
        <PageProviders>{children}</PageProviders>
      </MemoryRouter>
    ),
  });
/**
 * Waits for the field, so it also works right after a change of screen. The value arrives in one
 * change event, not key by key.
 */
const type = async (label: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value } });

it('AuthForm reports the loaded event once over both screens, and the last screen when it is removed', async () => {
  const loadedLatencyEvent = { key: 'loaded', group: 'Auth', label: 'Loaded', benchmark: 1 };
  const { unmount } = renderForm({ flow: 'Login', loadedLatencyEvent });
  fireEvent.click(await screen.findByText('New here? Sign up'));
  // Finding the email field proves that the signup screen is up before the form is removed, which
  // the expected `screen` depends on.
  await type('Email', 'a');
  unmount();
  await waitFor(() =>
    expect(records('analytics', 'auth_interaction').at(-1)).toMatchObject({
      target: 'close',
      screen: 'signup',
    }),
  );
  // Both screens were shown, so a report from each of them would make two records.
  expect(records('analytics', 'benchmark_custom_event')).toHaveLength(1);
});

it('AuthForm says that the request failed, without reporting the password', async () => {
  const onAuthenticated = vi.fn();
  renderForm({ flow: 'PasswordVerification', onAuthenticated });
  await type('Password', 'me-password');
  // Saved before the stub is installed. If the stub looked up the global function instead, it
  // would call itself without end.
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', (url: string, init: RequestInit) =>
    String(url).endsWith('/password') ? Promise.resolve(new Response('', { status: 503 })) : fetch(url, init),
  );
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  await screen.findByText('Something went wrong. Please try again.');
  // Waiting for the crash record comes first: on empty lists the search for the password would
  // pass without proving anything.
  await waitFor(() => expect(records('crash')).toHaveLength(1));
  expect(JSON.stringify([records('crash'), records('analytics')])).not.toContain('me-password');
  expect(onAuthenticated).not.toHaveBeenCalled();
});

it.each([400, 401, 403])(
  'AuthForm returns from the code to a password refused with status %i',
  async (status) => {
    // Both requests go to the same address and differ only in their order: the login is answered
    // with `otp_required`, which opens the code field, and the code with `invalid_grant`, which
    // must lead back to the password.
    const answers = ['otp_required', 'invalid_grant'];
    const { fetch } = globalThis;
    vi.stubGlobal('fetch', (url: string, init: RequestInit) =>
      String(url).endsWith('/password')
        ? Promise.resolve(Response.json({ error: answers.shift() }, { status }))
        : fetch(url, init),
    );
    renderForm({ flow: 'Login' });
    await type('Username', 'me');
    await type('Password', 'me-password');
    fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
    await type('Code', '123456');
    fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
    await screen.findByText('That password is not correct.');
  },
);

it('AuthForm sends a new code if the right one was used up by a lost response', async () => {
  // Four answers for three presses. The login gets `otp_required`, the code is lost, and the same
  // code sent again gets `invalid_otp`. The form then asks for a new code by itself and gets the
  // last `otp_required`.
  const answers = ['otp_required', 'lost', 'invalid_otp', 'otp_required'];
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    if (!String(url).endsWith('/password')) return fetch(url, init);
    const error = answers.shift();
    // A rejection with a `TypeError` is how `fetch` reports a network failure, as opposed to an
    // answer with an error status.
    if (error === 'lost') throw new TypeError('Failed to fetch');
    return Response.json({ error }, { status: 400 });
  });
  const press = () => fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  renderForm({ flow: 'Login' });
  await type('Username', 'me');
  await type('Password', 'me-password');
  press();
  await type('Code', '123456');
  press();
  await screen.findByText('Something went wrong. Please try again.');
  press();
  await screen.findByText('A new code is on its way.');
  // The used code must be gone from the field, ready for the new one.
  expect(screen.getByLabelText<HTMLInputElement>('Code').value).toBe('');
});

// The columns are the end of the title, the operation that is made to fail, and whether the viewer
// visits the login screen between the two tries.
it.each([
  ['', 'UsernameAvailabilityOff', false],
  [', nor did the checks of the name', 'UsernameAvailability', false],
  [', and the viewer looked at the login meanwhile', 'UsernameAvailabilityOff', true],
])('AuthForm signs up once, though the first try had no response%s', async (_, operation, looksAtLogin) => {
  service().control('next-answer', { operation, error: 'service error', times: 9 });
  const onAuthenticated = vi.fn();
  renderForm({ flow: 'Signup', onAuthenticated });
  // The space is the keyboard's, which has proposed the name.
  await type('Username', 'Quince_9 ');
  await type('Password', 'plums & damsons');
  await type('Email', 'quince@example.org');
  const { fetch } = globalThis;
  let isLost = false;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // The service handles the request before its response is thrown away, so the account exists
    // although the form sees a network failure. Only the first signup is treated like this; later
    // ones get their response.
    const response = await fetch(url, init);
    if (isLost || !String(url).endsWith('/signup')) return response;
    isLost = true;
    throw new TypeError('Failed to fetch');
  });
  // The date of birth is asked for after the button is pressed, so each try goes through both
  // steps.
  async function signUp(): Promise<void> {
    fireEvent.click(await screen.findByRole('button', { name: 'Sign up' }));
    await type('Date of birth', '1999-05-04');
    fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  }
  await signUp();
  await screen.findByText('Something went wrong. Please try again.');
  if (looksAtLogin) {
    fireEvent.click(screen.getByText('Have an account? Log in'));
    fireEvent.click(await screen.findByText('New here? Sign up'));
  }
  await signUp();
  // Matching the whole list of calls also fixes its length: a second call would fail the test. The
  // name must come back without the space that was typed after it.
  await waitFor(() =>
    expect(onAuthenticated.mock.calls).toMatchObject([[{ user: { displayName: 'Quince_9' } }]]),
  );
});

it('AuthForm tries no login to an account that took the name in the last moment', async () => {
  const requests: string[] = [];
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    if (!String(url).includes('/oauth2/')) return fetch(url, init);
    // Keeps only the last part of the path, so an address ending in `/oauth2/signup` is noted as
    // 'signup'.
    requests.push(String(url).replace(/.*\//, ''));
    return Promise.resolve(Response.json({ error: 'login_taken' }, { status: 400 }));
  });
  renderForm({ flow: 'Signup' });
  await type('Username', 'Quince_9');
  await type('Password', 'plums & damsons');
  await type('Email', 'quince@example.org');
  fireEvent.click(await screen.findByRole('button', { name: 'Sign up' }));
  await type('Date of birth', '1999-05-04');
  fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  await screen.findByText('This username is unavailable.');
  // A login attempt after the refusal would add a second entry. Unlike after a lost response, the
  // account with this name belongs to someone else.
  expect(requests).toEqual(['signup']);
});

it('AuthForm keeps what was typed while the viewer looks at the other screen', async () => {
  renderForm({ flow: 'Signup' });
  await type('Username', 'Quince_9');
  await type('Email', 'quince@example.org');
  fireEvent.click(screen.getByText('Have an account? Log in'));
  await screen.findByText('New here? Sign up');
  // The username is carried over to the login screen, while the email is checked after the return
  // to signup.
  expect(screen.getByLabelText<HTMLInputElement>('Username').value).toBe('Quince_9');
  fireEvent.click(screen.getByText('New here? Sign up'));
  expect((await screen.findByLabelText<HTMLInputElement>('Email')).value).toBe('quince@example.org');
});

it('isUsernameUnavailable takes a failed request for a free name', async () => {
  // The first name is in capitals and still counts as taken. The empty name counts as not
  // unavailable.
  expect(await Promise.all(['ORLA', 'brand_new', ''].map(isUsernameUnavailable))).toEqual([
    true,
    false,
    false,
  ]);
  // The service is told to fail this check, and the answer must be false instead of an exception.
  service().control('next-answer', { operation: 'UsernameAvailability', error: 'service error' });
  expect(await isUsernameUnavailable('marlow')).toBe(false);
});

it('requestGrant gives up a request that has no response', async () => {
  // The fake clock must be in place before the request starts, or its time limit would run on the
  // real one.
  vi.useFakeTimers();
  vi.stubGlobal(
    'fetch',
    (_url: string, { signal }: { signal: AbortSignal }) =>
      new Promise((_, reject) => signal.addEventListener('abort', () => reject(new Error('aborted')))),
  );
  // The expectation is attached before the clock moves. Otherwise the promise would reject with no
  // handler and be reported as an unhandled rejection.
  const failed = expect(requestGrant('password', undefined, {})).rejects.toThrow('aborted');
  // The stub settles only when its signal is aborted, so the test passes only if the request is
  // given up within 61 seconds.
  await vi.advanceTimersByTimeAsync(61_000);
  await failed;
});
