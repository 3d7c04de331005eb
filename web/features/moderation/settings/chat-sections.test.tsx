/*
 * Tests the chat sections where saves, responses and pushes overlap. One test records each slider
 * value that is shown during a run of quick changes; the other delays a response so that a push
 * arrives before it.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { ChatSections } from './chat-sections';

const { idOf, service } = setUpPage();

it('ChatSections keeps showing the latest VodeDer level while earlier ones are being saved', async () => {
  const channel = service().context.world.userByLogin('marlow');
  const { container } = render(<ChatSections channelID={idOf('marlow')} />, { wrapper: PageProviders });
  const slider = await screen.findByRole<HTMLInputElement>('slider');
  const shown = new Set<string | undefined>();
  // Records values between the steps too, so a brief jump back to an older level would be caught.
  new MutationObserver(() => shown.add(slider.value)).observe(container, { subtree: true, attributes: true });

  // Level 3 is sent at once and 4 waits for it. The response to 3 must not show through.
  for (const value of [3, 4]) fireEvent.change(slider, { target: { value } });
  await waitFor(() => expect(channel?.chatSettings).toMatchObject({ vodederLevel: 4 }));
  fireEvent.click(screen.getByText('Set to default'));
  expect(slider.value).toBe('1');
  await waitFor(() => expect(channel?.chatSettings).toMatchObject({ vodederLevel: 1 }));
  // 3 is absent because both changes happen before the observer's callback runs.
  expect([...shown]).toEqual(['4', '1']);
});

it('ChatSections keeps what a push said before the response to an earlier change', async () => {
  render(<ChatSections channelID={idOf('marlow')} />, { wrapper: PageProviders });
  const { control } = service();
  await screen.findByRole('slider');
  // A push sent before the page listens would be missed.
  await waitFor(() => expect(JSON.stringify(control('push-listeners'))).toContain('stream-chat-room'));
  control('next-answer', { operation: 'PortalUpdateChatSettings', after: true, delay: 300, cut: false });
  fireEvent.click(screen.getByText('Set to default'));
  const channel = service().context.world.userByLogin('marlow');
  await waitFor(() => expect(channel?.chatSettings).toMatchObject({ vodederLevel: 1 }));
  control('verification-options', { channel: 'marlow', phoneVerificationMode: 'PARTIAL' });
  await screen.findByText(/younger than 7 days/);
  // Outlasts the response's delay of 300 ms, so the late response has been handled by now.
  await new Promise((resolve) => setTimeout(resolve, 500));
  // Throws if the response has overwritten the pushed options.
  screen.getByText(/younger than 7 days/);
});
