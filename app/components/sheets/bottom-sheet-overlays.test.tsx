/*
 * Tests how a sheet works with what is laid over it: a slot that a control in the body publishes,
 * and an overlay passed as a prop. The first test dismisses the slot by a press beside it. The
 * second moves the focus into an overlay and checks where it goes afterwards.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text, TextInput } from 'react-native';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { Button } from '../core';
import { BottomSheet, InSheetOverlaySlot, SheetOverlay } from '.';

/**
 * Owns its menu's state, so a dismissal has to come back through `onDismiss` for the slot to go
 * away.
 */
function Control() {
  const [isOpen, setOpen] = useState(true);
  return (
    isOpen && (
      <InSheetOverlaySlot id="menu" onDismiss={() => setOpen(false)}>
        <Text>Menu</Text>
      </InSheetOverlaySlot>
    )
  );
}

it('BottomSheet renders what a control in its body publishes, until it is dismissed', async () => {
  renderWithProviders(
    <BottomSheet visible onClose={noop}>
      <Control />
    </BottomSheet>,
  );
  await screen.findByText('Menu');
  // The test ID starts with the slot's `id`, "menu".
  fireEvent.click(screen.getByTestId('menu-beside'));
  expect(screen.queryByText('Menu')).toBeNull();
});

it('BottomSheet gives a button the focus back after an overlay, but no text field, which would open the keyboard', () => {
  const sheetWith = (asks: boolean) => (
    <BottomSheet
      visible
      onClose={noop}
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={noop} />}
      overlay={<SheetOverlay visible={asks} onDismiss={noop} testID="question" />}
    >
      <TextInput />
      <Button>Send</Button>
    </BottomSheet>
  );
  const { rerender } = renderWithProviders(sheetWith(false));
  // Focuses the control, opens and closes the overlay, and returns what has the focus then. The
  // overlay's card must have held it in between.
  function focusAfterOverlay(control: HTMLElement) {
    act(() => control.focus());
    rerender(sheetWith(true));
    expect(document.activeElement).toBe(screen.getByTestId('question-card'));
    rerender(sheetWith(false));
    return document.activeElement;
  }
  const button = screen.getByRole('button', { name: 'Send' });
  expect(focusAfterOverlay(button)).toBe(button);
  // `document.body` is the active element when nothing has the focus.
  expect(focusAfterOverlay(screen.getByRole('textbox'))).toBe(document.body);
});
