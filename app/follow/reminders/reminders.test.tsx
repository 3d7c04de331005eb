/*
 * Renders the reminder button against a fake GraphQL client and checks what a tap leads to.
 * `pressRemindMe` builds the providers, makes the first tap and hands back the requests and
 * callbacks. The cases cover the service's possible answers, two taps in quick succession, a
 * signed-out viewer and the request for the phone's permission.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SnackbarProvider } from '#app/components';
import { AuthProvider, AuthSession } from '#app/session';
import { createTestGraphQLClient, installFakeHost, renderWithProviders } from '#test/kit';
import { useSystemNotificationsStore } from '../notifications/system-state';
import { RemindMeButton } from '.';

/**
 * One apostrophe here, while the message source has two: in ICU message syntax a doubled
 * apostrophe stands for a single one.
 */
const FAILED = "We couldn't set your reminder. Please try again later.";

function pressRemindMe(payload: object | null, isLoggedIn = true) {
  const { client, asked } = createTestGraphQLClient({ SetReminder: { setScheduleReminder: payload } });
  const session = new AuthSession();
  if (isLoggedIn) session.setToken('viewer-token');
  const callbacks = { onDone: vi.fn(), onRequireLogin: vi.fn() };
  // Noon UTC on 4 March is already 5 March in the zones furthest ahead, so the expected text below
  // leaves the digit of the day open.
  const segment = { id: '1', startAt: '2027-03-04T12:00:00Z', hasReminder: false };
  renderWithProviders(
    <AuthProvider session={session} clientId="test">
      <SnackbarProvider>
        <RemindMeButton segment={segment} displayName="Orla" {...callbacks} />
      </SnackbarProvider>
    </AuthProvider>,
    { graphql: client },
  );
  fireEvent.click(screen.getByText('Remind me'));
  return { asked, ...callbacks };
}

// The columns are the payload, the snackbar's text, the label afterwards and the number of
// `onDone` calls. A cancelled stream calls `onDone` although no reminder was set, and an error
// wins over `isEnabled: true`.
it.each([
  [
    { isEnabled: true, error: null },
    /^You'll be notified at .+ on 3\/\d when Orla goes live\.$/,
    'Reminder set',
    1,
  ],
  [{ isEnabled: false, error: null }, 'Reminder removed successfully!', 'Remind me', 1],
  [{ isEnabled: true, error: { code: 'FORBIDDEN' } }, FAILED, 'Remind me', 0],
  [
    { isEnabled: null, error: { code: 'SEGMENT_NOT_FOUND' } },
    'This stream has been cancelled.',
    'Remind me',
    1,
  ],
  [null, FAILED, 'Remind me', 0],
])('RemindMeButton: the response %j decides the state', async (payload, text, label, successes) => {
  const { onDone } = pressRemindMe(payload);
  // The snackbar comes after the label has settled, so finding its text means that the rest can be
  // checked without more waiting.
  await screen.findByText(text);
  expect(screen.queryByRole('button', { name: label })).toBeTruthy();
  expect(onDone).toHaveBeenCalledTimes(successes);
});

it('RemindMeButton: shows what the service has after two quick taps that both fail', async () => {
  const { asked } = pressRemindMe(null);
  // Found without waiting, because the first tap shows its choice before any response. This second
  // tap asks for no reminder, and after both fail the label must again be the one from before the
  // first tap.
  fireEvent.click(screen.getByText('Reminder set'));
  await screen.findByText(FAILED);
  expect(screen.queryByRole('button', { name: 'Remind me' })).toBeTruthy();
  expect(asked.length).toBeGreaterThan(0);
});

it('RemindMeButton: sends a signed-out viewer to the login', () => {
  // The payload doesn't matter here, since no request may be sent.
  const { asked, onRequireLogin } = pressRemindMe(null, false);
  expect(onRequireLogin).toHaveBeenCalledOnce();
  expect(asked).toEqual([]);
});

it.each([
  [true, false, 1],
  [true, true, 0],
  // Removed.
  [false, false, 0],
])(
  'RemindMeButton: set to %s on a phone whose permission is %s, it asks %d times',
  async (isEnabled, systemEnabled, times) => {
    const requestPermission = vi.fn();
    installFakeHost({ VexoraRNNotifications: { requestPermission } });
    // The store is shared by the whole module, so each case sets the flag itself. `setState`
    // merges, which leaves `pushEnabled` as it was.
    useSystemNotificationsStore.setState({ systemEnabled });
    const { onDone } = pressRemindMe({ isEnabled, error: null });
    // The button calls `onDone` shortly before the permission step, with no await in between, so
    // that step has been reached once this wait ends. This matters for the cases that expect no
    // request.
    await vi.waitFor(() => expect(onDone).toHaveBeenCalled());
    expect(requestPermission).toHaveBeenCalledTimes(times);
  },
);
