import { fireEvent, screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { isRightToLeft } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { CellRow } from './cell-row';

it.each([
  ['left to right', false, 'ios', 300],
  ['right to left in a browser', true, 'web', -300],
  ['right to left on a phone', true, 'ios', 310],
] as const)('CellRow counts from the start of the row: %s', (_name, isRtl, system, scrollLeft) => {
  vi.useFakeTimers();
  isRightToLeft.install(isRtl);
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(system as never);
  const onScrollSettle = vi.fn();
  renderWithProviders(
    <CellRow cellWidth={175} onScrollSettle={onScrollSettle} onViewportLayout={() => {}}>
      {null}
    </CellRow>,
  );
  const row = screen.getByTestId('feed-shelf-row');
  Object.defineProperties(row, { scrollWidth: { value: 1000 }, offsetWidth: { value: 390 } });
  row.scrollLeft = scrollLeft;
  fireEvent.scroll(row);
  vi.runAllTimers();
  expect(onScrollSettle).toHaveBeenLastCalledWith({ x: 300 });
});
