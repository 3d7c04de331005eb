import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SheetHost, useCloseSheets } from './sheet-host';
import { type SheetHandoffOptions, useSheetHandoff } from './use-sheet-handoff';

const setUp = (initialProps: SheetHandoffOptions = {}) =>
  renderHook((options: SheetHandoffOptions) => useSheetHandoff(options), { initialProps });

it('useSheetHandoff opens the target once the sheet has closed, and is busy throughout', () => {
  const onPlainClose = vi.fn();
  const { result } = setUp({ onPlainClose });
  act(() => result.current.open());
  act(() => result.current.requestHandoff('report'));
  expect(result.current).toMatchObject({ visible: false, busy: true, activeTarget: null });
  // A drag that also closes the sheet doesn't cancel the hand-off.
  act(() => result.current.onClose());
  act(() => result.current.onClosed());
  expect(result.current).toMatchObject({ busy: true, activeTarget: 'report' });
  act(() => result.current.clearTarget());
  expect(result.current).toMatchObject({ busy: false, activeTarget: null });
  expect(onPlainClose).not.toHaveBeenCalled();
});

it('useSheetHandoff calls the latest onPlainClose when there is no target', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  const { result, rerender } = setUp({ initialVisible: true, onPlainClose: first });
  const { onClosed } = result.current;
  act(() => result.current.onClose());
  rerender({ onPlainClose: second });
  act(() => onClosed());
  expect([first, second].map((listener) => listener.mock.calls.length)).toEqual([0, 1]);
});

it('useSheetHandoff leaves the visibility to a caller that gives it, even as false', () => {
  const onRequestClose = vi.fn();
  const { result, rerender } = setUp({ controlledVisible: false, onRequestClose });
  act(() => result.current.open());
  expect(result.current.visible).toBe(false);
  rerender({ controlledVisible: true, onRequestClose });
  act(() => result.current.requestHandoff('share'));
  expect(result.current.visible).toBe(true);
  expect(onRequestClose).toHaveBeenCalledOnce();
});

it('useCloseSheets also closes what has opened from a sheet, or is about to', () => {
  const { result } = renderHook(() => ({ sheet: useSheetHandoff(), closeAll: useCloseSheets() }), {
    wrapper: SheetHost,
  });
  act(() => result.current.sheet.requestHandoff('report'));
  act(() => result.current.sheet.onClosed());
  expect(result.current.sheet.activeTarget).toBe('report');
  act(() => result.current.closeAll());
  expect(result.current.sheet.busy).toBe(false);

  act(() => result.current.sheet.requestHandoff('report'));
  act(() => result.current.closeAll());
  act(() => result.current.sheet.onClosed());
  expect(result.current.sheet.busy).toBe(false);
});
