import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { CoreText } from '..';
import {
  createInSheetOverlays,
  InSheetOverlayLayer,
  InSheetOverlayProvider,
  InSheetOverlaySlot,
  useHasInSheetOverlay,
} from './in-sheet-overlay';

it('InSheetOverlayLayer shows the overlays that a sheet’s controls publish, and dismisses one at a time', () => {
  const overlays = createInSheetOverlays();
  const onDismiss = { menu: vi.fn(), question: vi.fn() };
  const Sheet = ({ open }: { open: ('menu' | 'question')[] }) => (
    <>
      <InSheetOverlayProvider publish={overlays.publish}>
        {open.map((id) => (
          <InSheetOverlaySlot key={id} id={id} onDismiss={onDismiss[id]}>
            <CoreText>{id}</CoreText>
          </InSheetOverlaySlot>
        ))}
      </InSheetOverlayProvider>
      <CoreText>{useHasInSheetOverlay(overlays) ? 'covered' : 'free'}</CoreText>
      <InSheetOverlayLayer overlays={overlays} />
    </>
  );
  const { rerender } = render(<Sheet open={['menu', 'question']} />);
  fireEvent.click(screen.getByTestId('question-beside'));
  expect(onDismiss.question).toHaveBeenCalledOnce();
  expect(onDismiss.menu).not.toHaveBeenCalled();
  rerender(<Sheet open={['menu']} />);
  expect(screen.queryByText('question')).toBeNull();
  expect(screen.getByText('covered')).toBeTruthy();
  rerender(<Sheet open={[]} />);
  expect(screen.getByText('free')).toBeTruthy();
});
