/*
 * Checks with fake time that the send button ignores a press just after connecting and takes one
 * half a second later.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { SendButton } from './send-button';

it('SendButton takes no tap right after chat has connected: it can be meant for the last channel', async () => {
  vi.useFakeTimers();
  const onPress = vi.fn();
  const buttonOf = (isConnected: boolean) => (
    <SendButton isReady isHeldBack={false} isConnected={isConnected} waitEndsAtMs={null} onPress={onPress} />
  );
  const { rerender } = renderWithProviders(buttonOf(false));
  // Fires the mouse events of a whole press, not a lone click.
  function tap(): void {
    const button = screen.getByTestId('composer-send');
    for (const type of ['mouseDown', 'mouseUp', 'click'] as const) fireEvent[type](button, { button: 0 });
  }
  // Connecting changes the button's `meaning` from "false" to "true", and the tap follows before
  // any fake time has passed.
  rerender(buttonOf(true));
  tap();
  expect(onPress).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(500));
  tap();
  expect(onPress).toHaveBeenCalledOnce();
});
