/*
 * Tests the verification flows against a fake GraphQL client that logs each operation, so that a
 * test can count requests as well as read the outcome. The phone flow runs as a bare hook with a
 * real `AuthSession`, because the token in use at each point is part of what it must get right.
 * The e-mail sheet is rendered whole and worked through its field and buttons, and the retry after
 * a verification in chat runs on fake timers.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { AuthSession } from '#app/session';
import { __resetStorageForTests } from '#app/storage';
import {
  createTestGraphQLClient,
  renderHookWithProviders,
  renderWithProviders,
  TestProviders,
} from '#test/kit';
import { defaultCountry, isPlausiblePhoneNumber, toE164 } from './countries';
import { EmailVerificationSheet } from './email-sheet';
import { sanitizeOtp } from './model';
import { useChatVerificationSheets } from './use-chat-verification-sheets';
import { usePhoneVerification } from './use-phone-verification';

// The rows cover a region in lower case, a number whose "+" overrules the selected country, an
// unknown region that falls back to US, and a number too short to be possible, for which null is
// expected. In the first, the trunk prefix 0 of "06-1234 5678" gives way to +31.
it.each([
  ['nl', '06-1234 5678', '+31612345678'],
  ['US', '+31 6 12345678', '+31612345678'],
  ['nowhere', '(202) 555-0142', '+12025550142'],
  ['US', '555', null],
])('toE164 in %s: %s', (region, text, expected) => {
  const country = defaultCountry(region);
  expect(isPlausiblePhoneNumber(country, text) ? toE164(country, text) : null).toBe(expected);
});

// The first row also fixes the order of the steps: "123-456 78" loses its separators before it is
// cut to six digits. Cut first, it would give only "12345". The last row shows that a short code
// stays short.
it.each([
  ['123-456 78', '123456'],
  ['٦٨٥٥٧٨', '685578'],
  ['۰۱۲ ۷۸۹', '012789'],
  ['１２３４５６', '123456'],
  ['code: १२', '12'],
])('sanitizeOtp takes the digits of %s, in whatever script they are typed', (text, digits) => {
  expect(sanitizeOtp(text)).toBe(digits);
});

describe('usePhoneVerification', () => {
  /** A flow at its password step, whose fresh token is that of the user `ownerId`. */
  async function askPassword(ownerId: string) {
    const session = new AuthSession();
    session.setToken('own');
    const error = { code: 'REAUTH_REQUIRED', externalCode: null, message: null };
    // The flow compares the owner of a fresh token with its `userId`, "7", so an `ownerId` of "8"
    // makes it a stranger's token.
    const { client, asked } = createTestGraphQLClient({
      CurrentUser: { currentUser: { id: ownerId } },
      // A function, so that each request looks at the session anew: the own token is told to
      // authenticate again, the fresh one gets through.
      UpdatePhoneNumber: () => ({
        updatePhoneNumber: { error: session.getToken() === 'fresh' ? null : error },
      }),
      UpdatePhoneNumberConfirmation: { updatePhoneNumberConfirmation: { error: null } },
    });
    const onVerified = vi.fn();
    const hook = renderHook(() => usePhoneVerification({ userId: '7', onVerified, trackInteraction: noop }), {
      wrapper: (props) => <TestProviders {...props} session={session} graphql={client} />,
    });
    const flow = () => hook.result.current;
    // Both calls start before a render could disable a button. The flow itself must drop the
    // second, hence the count of one below.
    await act(() => Promise.all([flow().sendCode(), flow().sendCode()]));
    const sendCount = () => asked.filter(({ operationName }) => operationName === 'UpdatePhoneNumber').length;
    expect([flow().isAskingPassword, sendCount()]).toEqual([true, 1]);
    return { flow, session, sendCount, onVerified, unmount: hook.unmount };
  }

  it('runs on the fresh token, and returns to the own one when the code is confirmed', async () => {
    const { flow, session, onVerified } = await askPassword('7');
    // Accepting the token also repeats the send that was refused, which is how the flow gets to
    // the code step without another press.
    await act(() => flow().acceptToken('fresh'));
    expect([flow().step, session.getToken()]).toEqual(['code', 'fresh']);
    await act(() => flow().submitCode('123456'));
    expect([onVerified.mock.calls.length, session.getToken()]).toEqual([1, 'own']);
  });

  // The second value is the error expected on screen, null for none.
  it.each([
    [true, null],
    [false, 'Something went wrong. Please try again.'],
  ])(
    'after a lost response, asks whether the number is verified: %s',
    async (isPhoneNumberVerified, text) => {
      const onVerified = vi.fn();
      const { result } = renderHookWithProviders(
        () => usePhoneVerification({ userId: '7', onVerified, trackInteraction: noop }),
        {
          graphql: {
            UpdatePhoneNumberConfirmation: { errors: [{ message: 'down' }] },
            IsPhoneNumberVerified: { currentUser: { id: '7', isPhoneNumberVerified } },
          },
        },
      );
      await act(() => result.current.submitCode('123456'));
      // `Number` turns the answer into the expected count of calls: one `onVerified` for a
      // verified number, none otherwise.
      expect([onVerified.mock.calls.length, result.current.error]).toEqual([
        Number(isPhoneNumberVerified),
        text,
      ]);
    },
  );

  it("gives up on another account's token", async () => {
    const { flow, session, sendCount } = await askPassword('8');
    await act(() => flow().acceptToken('fresh'));
    // The count stays at one: the send isn't repeated on a token that belongs to someone else.
    expect([flow().isAskingPassword, session.getToken(), sendCount()]).toEqual([false, 'own', 1]);
    expect(flow().error).toContain('password');
  });

  it.each(['abort', 'unmount'])('drops a token whose check ends after an %s', async (ending) => {
    const { flow, session, unmount } = await askPassword('7');
    // Deliberately not awaited, so the check of the token is still under way when the flow ends on
    // the next line. Awaiting it afterwards lets a late answer arrive.
    const accepted = flow().acceptToken('fresh');
    act(ending === 'abort' ? flow().abortPassword : unmount);
    await act(() => accepted);
    expect(session.getToken()).toBe('own');
  });

  // The end of a flow brings the own token back. After a logout it mustn't, or the viewer would be
  // signed in again.
  it('keeps a logout made during the flow', async () => {
    const { flow, session, unmount } = await askPassword('7');
    await act(() => flow().acceptToken('fresh'));
    act(() => session.logout());
    unmount();
    expect(session.getToken()).toBeNull();
  });
});

it('handleVerified retries a failed read once, then advises a reload', async () => {
  vi.useFakeTimers();
  const refetchAccountReasons = vi.fn(() => Promise.reject(new Error('offline')));
  const { result } = renderHook(
    () => useChatVerificationSheets({ refetchAccountReasons, track: undefined }),
    {
      wrapper: TestProviders,
    },
  );
  // Two calls in a row make two reads but share one retry, which adds up to the three reads
  // counted at the end. The retry comes after 1500 ms: at 1499 there is no advice yet, and one
  // millisecond later there is. The further 3000 ms show that no other read follows.
  result.current.handleVerified();
  result.current.handleVerified();
  await act(() => vi.advanceTimersByTimeAsync(1499));
  expect(screen.queryByText(/Reload the channel/)).toBeNull();
  await act(() => vi.advanceTimersByTimeAsync(1));
  screen.getByText(/Reload the channel/);
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(refetchAccountReasons).toHaveBeenCalledTimes(3);
});

it('EmailVerificationSheet says that a code was sent only once one was', async () => {
  // Given out in order: the send on mount is refused, the resend is accepted.
  const answers = [
    { error: { code: 'RATE_LIMITED' }, request: null },
    { error: null, request: null },
  ];
  const flow = { onClose: noop, onClosed: noop, onVerified: noop, trackInteraction: noop };
  renderWithProviders(<EmailVerificationSheet {...flow} visible userId="7" email="me@example.org" />, {
    graphql: { RegenerateVerificationCode: () => ({ regenerateVerificationCode: answers.shift() }) },
  });
  await screen.findByText('Too many codes were requested. Please try again later.');
  // With no code on its way, the instruction must be gone, not just joined by the error.
  expect(screen.queryByText(/we sent/)).toBeNull();
  fireEvent.click(screen.getByTestId('verification-resend'));
  await screen.findByText(/we sent/);
});

it('EmailVerificationSheet asks for the code of an earlier run, which another one would make worthless', async () => {
  const flow = { onClose: noop, onClosed: noop, onVerified: noop, trackInteraction: noop };
  const { client, asked } = createTestGraphQLClient({
    RegenerateVerificationCode: {
      regenerateVerificationCode: { error: null, request: { status: 'PENDING' } },
    },
    ValidateVerificationCode: {
      validateVerificationCode: { error: { code: 'CODE_EXPIRED' }, request: null },
    },
  });
  const open = (userId: string) =>
    renderWithProviders(<EmailVerificationSheet {...flow} visible userId={userId} email="me@example.org" />, {
      graphql: client,
    });
  const { unmount } = open('7');
  await waitFor(() => expect(asked).toHaveLength(1));
  // Lets the sheet finish handling the response before it is unmounted. The request is logged when
  // it is asked for, which is earlier than that.
  await act(async () => {});
  // The phone ends the app while the viewer reads their mail.
  unmount();
  // The note of the sent code has to outlast this, or the sheet opened next would send another.
  __resetStorageForTests();
  const second = open('7');
  await screen.findByText(/we sent/);
  // The note belongs to one user: for user 8 there is none, so a code is sent.
  const other = open('8');
  await waitFor(() => expect(asked.at(-1)?.variables).toEqual({ input: { userID: '8' } }));
  // One send for user 7 and one for user 8. The second sheet of user 7 added none.
  expect(asked).toHaveLength(2);
  other.unmount();

  // The service no longer takes the code, so the sheet sends another one when it opens again.
  fireEvent.change(screen.getByTestId('verification-code'), { target: { value: '123456' } });
  fireEvent.click(screen.getByTestId('verification-submit'));
  await screen.findByText(/expired/);
  second.unmount();
  open('7');
  // The two sends so far, the validation that failed, and the new send, which the next line ties
  // to user 7.
  await waitFor(() => expect(asked).toHaveLength(4));
  expect(asked.at(-1)?.variables).toEqual({ input: { userID: '7' } });
});
