import { act, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { accessibility, createManualAccessibility } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { CountUpNumber } from './count-up-number';

beforeEach(() => void vi.useFakeTimers());

const counter = (value: number) => (
  <CountUpNumber value={value} durationMs={200} formatValue={(n) => n.toFixed(0)} testID="number" />
);
const shown = () => Number(screen.getByTestId('number').textContent);
const advance = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

it('CountUpNumber counts on from the number on screen when the value changes on the way', () => {
  const { rerender } = renderWithProviders(counter(100));
  expect(shown()).toBe(100);
  rerender(counter(1100));
  advance(100);
  const midway = shown();
  expect(midway).toBeGreaterThan(100);
  expect(midway).toBeLessThan(1100);

  rerender(counter(0));
  advance(16);
  expect(shown()).toBeLessThan(midway);
  expect(shown()).toBeGreaterThan(midway / 2);
  advance(200);
  expect(shown()).toBe(0);
});

it('CountUpNumber shows a new value at once with reduce motion on', () => {
  const settings = createManualAccessibility();
  settings.set({ isReduceMotionOn: true });
  accessibility.install(settings);
  renderWithProviders(counter(1)).rerender(counter(500));
  expect(shown()).toBe(500);
});
