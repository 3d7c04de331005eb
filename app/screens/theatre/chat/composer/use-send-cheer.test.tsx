import { act, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SnackbarProvider } from '#app/components';
import { createTestGraphQLClient, createTestPlatform, renderWithProviders } from '#test/kit';
import { useSendCheer } from './use-send-cheer';

const UNCONFIRMED = "We couldn't confirm your cheer. Sending the same one again won't cost you twice.";

const payload = (code?: string) => ({
  sendCheer: {
    id: 'c',
    currentUser: null,
    validationError: code ? { code, message: null, messageContent: null } : null,
  },
});

/** Mounts the hook against a service that gives these responses in turn. */
function mount(...responses: Record<string, unknown>[]) {
  const { client, asked } = createTestGraphQLClient({ ChatInput_SendCheer: () => responses.shift() ?? {} });
  const { platform, events } = createTestPlatform();
  const onCheerSuccess = vi.fn();
  const hook = {} as ReturnType<typeof useSendCheer>;
  function Surface() {
    Object.assign(hook, useSendCheer({ channelID: '9', streamId: '0' }));
    return null;
  }
  const theatre = (
    <SnackbarProvider>
      <Surface />
    </SnackbarProvider>
  );
  const { rerender } = renderWithProviders(theatre, { graphql: client, platform });
  const cheer = () => hook.sendCheer({ content: 'Cheer100', zibs: 100, cheermote: 'Cheer', onCheerSuccess });
  const ids = () =>
    asked.flatMap(({ variables }) => (variables as { input?: { id: string } }).input?.id ?? []);
  return { cheer, ids, asked, events, onCheerSuccess, close: () => rerender(null) };
}

it('useSendCheer sends one cheer for two presses, and refetches the badge', async () => {
  const { cheer, asked, events, onCheerSuccess } = mount(payload());
  await act(() => Promise.all([cheer(), cheer()]));
  await expect
    .poll(() => asked.map(({ operationName }) => operationName))
    .toEqual(['ChatInput_SendCheer', 'BalanceFooterZibsBadge']);
  expect(onCheerSuccess).toHaveBeenCalledTimes(1);
  expect(events).toMatchObject([
    { event: 'chat_client_cheer', properties: { zibs_value: 100, chat_mode: 'column_chat' } },
  ]);
  expect(events[0]?.properties).not.toHaveProperty('broadcast_id');
});

it.each([
  ['an error', { errors: [{ message: 'down' }] }, UNCONFIRMED, 'unknown', 1],
  ['no payload', { sendCheer: null }, UNCONFIRMED, 'unknown', 1],
  ['a refusal', payload('AMOUNT_BELOW_MIN_ZIBS'), "That Zibs amount isn't allowed here.", 'below_min', 2],
])(
  'useSendCheer: after %s the cheer has failed; only a refusal ends its transaction',
  async (_, response, text, errorType, idCount) => {
    const { cheer, ids, events, onCheerSuccess } = mount(response, payload());
    await act(cheer);
    expect(onCheerSuccess).not.toHaveBeenCalled();
    screen.getByText(text);
    expect(events).toMatchObject([
      { event: 'chat_client_cheer_error', properties: { error_type: errorType } },
    ]);
    await act(cheer);
    expect([ids().length, new Set(ids()).size]).toEqual([2, idCount]);
  },
);

it('useSendCheer tells of a lost response on another surface once its own has closed', async () => {
  const { cheer, close } = mount({ errors: [{ message: 'down' }] });
  await act(async () => {
    void cheer();
    close();
  });
  await screen.findByText(UNCONFIRMED);
});
