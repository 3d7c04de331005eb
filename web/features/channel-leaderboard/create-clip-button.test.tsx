/*
 * Renders the clip button inside a router and the page's providers, against the service that
 * `setUpPage` supplies, and checks what a click does. Navigation is read from the DOM, and
 * tracking from a mock that `renderButton` returns. The last cases call `refusalShowsButton`
 * directly.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { MemoryRouter, useLocation } from 'react-router';
import { expect, it, vi } from 'vitest';
import { PageProviders, setUpPage } from '../../platform/testing';
import { CreateClipButton } from '.';
import { refusalShowsButton } from './clip-refusals';

const { service, idOf } = setUpPage();

/**
 * Prints the router's query string, so that a test can read where a click has led.
 */
const Search = () => <output>{useLocation().search}</output>;

function renderButton() {
  const onClickTracking = vi.fn();
  render(
    <MemoryRouter>
      <CreateClipButton
        channelLogin="orla"
        channelID={idOf('orla')}
        requesterID={idOf('me')}
        onClickTracking={onClickTracking}
      />
      <Search />
    </MemoryRouter>,
    { wrapper: PageProviders },
  );
  return onClickTracking;
}

it('CreateClipButton opens the editor at the whole seconds since the stream began', async () => {
  const onClickTracking = renderButton();
  // The button stays disabled until the permission has arrived, and a click before that would do
  // nothing.
  await waitFor(() => expect(screen.getByRole('button').getAttribute('aria-disabled')).toBeNull());
  const stream = service().context.world.userByLogin('orla')?.stream;
  // Fakes nothing but `Date`, so real timers go on running. The clock stands 90.7 seconds after
  // the stream's start, which must be cut to 90, not rounded to 91.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(String(stream?.createdAt)) + 90_700 });
  fireEvent.click(screen.getByRole('button'));
  expect(screen.getByRole('status').textContent).toBe(
    `?broadcastID=${stream?.id}&broadcasterLogin=orla&offsetSeconds=90`,
  );
  expect(onClickTracking).toHaveBeenCalledOnce();
});

it('a refused CreateClipButton says why and ignores clicks', async () => {
  service().control('clip-rule', { channel: 'orla', rule: 'subscribers' });
  // Without a subscription the rule set above refuses this viewer.
  service().context.world.subscriptions.delete(idOf('me'));
  const onClickTracking = renderButton();
  // Waits for the refusal's label, since the button reads "Create a clip" while the permission is
  // unknown.
  fireEvent.click(await screen.findByRole('button', { name: 'Subscribe to clip' }));
  expect(onClickTracking).not.toHaveBeenCalled();
});

it.each([
  ['PARTICIPATING_DJ', false, false],
  ['PARTICIPATING_DJ', true, true],
  ['constructor', true, false],
])('refusalShowsButton(%s, %s) is %s', (code, isBroadcaster, expected) => {
  expect(refusalShowsButton(code, isBroadcaster)).toBe(expected);
});
