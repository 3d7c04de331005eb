import { act, screen } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { formatPillCountdown, PillCountdown } from './pill-countdown';

it.each([
  [0, '0'],
  [1, '1'],
  [60_000, '60'],
  [60_001, '1:01'],
  [3_661_000, '1:01:01'],
])('formatPillCountdown writes %i ms as %s', (ms, text) => {
  expect(formatPillCountdown(createIntl({ locale: 'en' }), ms)).toBe(text);
});

it('PillCountdown ticks as each second runs out, and holds no timer after the end', () => {
  vi.useFakeTimers({ now: 500 });
  renderWithProviders(<PillCountdown countdown={{ startTimeMs: 0, durationMs: 2000 }} />);
  const timers = vi.getTimerCount();
  const texts = [499, 1, 1000].map((ms) => {
    act(() => void vi.advanceTimersByTime(ms));
    return screen.getByTestId('events-bar-pill-countdown').textContent;
  });
  expect(texts).toEqual(['2', '1', '0']);
  expect(vi.getTimerCount()).toBeLessThan(timers);
});
