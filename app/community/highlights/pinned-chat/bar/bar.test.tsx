/*
 * Covers a moderator who closes the pinned message before the server answers. The refusal arrives
 * when the bar is already unmounted, and it must still reach the snackbar.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { SnackbarHost } from '#app/components';
import { noop } from '#app/platform';
import { TestProviders } from '#test/kit';
import { type PinnedChatHost, PinnedChatHostProvider, payloadFromEvent } from '../model';
import { PinnedMessageBar } from './pinned-message-bar';

it('PinnedMessageBar tells of a refused unpin after its sheet has closed', async () => {
  // Replaced when `onUnpin` is called, which lets the test choose the moment of the answer.
  let respond: (error: 'rate_limited') => void = noop;
  const host = {
    onOpenViewerCard: noop,
    moderation: {
      onUnpin: () => new Promise((resolve) => (respond = resolve)),
      clearError: noop,
      channelLogin: 'orla',
    },
  } as unknown as PinnedChatHost;
  const pin = payloadFromEvent(
    {
      pinID: 'p',
      msgID: 'm',
      msgSenderID: '2',
      senderDisplayName: 'Mira',
      pinnerID: '900',
      pinnerDisplayName: 'Orla',
      body: 'Tea',
      sentAtMs: 1000,
    },
    '900',
  );
  // The snackbar host stays outside the condition, as it has to outlive the bar.
  const view = (isOpen: boolean) => (
    <TestProviders>
      {isOpen && (
        <PinnedChatHostProvider value={host}>
          <PinnedMessageBar pin={pin} expanded />
        </PinnedChatHostProvider>
      )}
      <SnackbarHost />
    </TestProviders>
  );
  const { rerender } = render(view(true));
  fireEvent.click(screen.getByLabelText('Pinned message options'));
  fireEvent.click(screen.getByTestId('pinned-chat-unpin'));
  // Must come before the answer; otherwise the bar would still be there to show the error.
  rerender(view(false));
  // The async `act` lets the code that awaits the request run on before the check.
  await act(async () => respond('rate_limited'));
  expect(screen.getByText(/pinned or unpinned too quickly/)).toBeTruthy();
});
