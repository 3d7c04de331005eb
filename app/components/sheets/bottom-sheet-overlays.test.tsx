import { fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { BottomSheet, InSheetOverlaySlot } from '.';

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
  fireEvent.click(screen.getByTestId('menu-beside'));
  expect(screen.queryByText('Menu')).toBeNull();
});
