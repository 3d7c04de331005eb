/*
 * Renders two debug views and checks how often the error button sends, and how an event's
 * properties are ordered and printed.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { ErrorsDebugTab } from './errors-tab';
import { KavelEventDetails } from './event-details';

it('ErrorsDebugTab sends one error in three seconds', () => {
  vi.useFakeTimers();
  const { platform, errors } = createTestPlatform();
  renderWithProviders(<ErrorsDebugTab />, { platform });
  // The waits add up, so the clicks land at 0, 2999 and 3000 ms. The second sends nothing, and the
  // third sends again at exactly three seconds.
  const counts = [0, 2999, 1].map((wait) => {
    act(() => void vi.advanceTimersByTime(wait));
    fireEvent.click(screen.getByText('Send Error'));
    return errors.length;
  });
  expect(counts).toEqual([1, 1, 2]);
});

it('KavelEventDetails sorts the properties, and shows values that have no JSON', () => {
  // An object that contains itself makes `JSON.stringify` throw.
  const cycle: Record<string, unknown> = {};
  cycle.self = cycle;
  const properties = { b: null, a: [1, 2], C: undefined, d: cycle };
  renderWithProviders(<KavelEventDetails event={{ id: 1, name: 'tap', properties }} onBack={noop} />);
  const rows = screen.getAllByTestId(/^kavel-detail-prop-/).map((row) => row.textContent);
  // `C` between `b` and `d` shows that the order ignores case; by character code it would come
  // first.
  expect(rows).toEqual(['a[1,2]', 'bnull', 'Cundefined', 'd[object Object]']);
});
