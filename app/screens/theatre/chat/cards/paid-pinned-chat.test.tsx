import { fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { PaidPinnedChat } from '.';

it('PaidPinnedChat shows the newest message, until the viewer selects another', () => {
  const pinned = ['Mira', 'Pax'].map((senderDisplayName) => ({
    id: senderDisplayName,
    senderDisplayName,
    body: `Hello from ${senderDisplayName}`,
    zibsAmount: 100,
    paidLevel: 1,
  }));
  renderWithProviders(<PaidPinnedChat pinned={pinned} onBuy={noop} />);
  const card = screen.getByTestId('paid-pinned-chat-card');
  expect(card.textContent).toContain('Hello from Mira');
  fireEvent.click(screen.getByText('PA'));
  expect(card.textContent).toContain('Hello from Pax');
});
