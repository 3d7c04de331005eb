/*
 * Takes one slider through the three ways in which a pending choice ends: by timeout, by sliding
 * back, and by a new value from the parent.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { RangeWithNotches } from '.';

it('RangeWithNotches shows a choice until the value changes, or for two seconds', () => {
  // Lets the test stop 1 ms short of the default 2000.
  vi.useFakeTimers();
  const { rerender } = render(<RangeWithNotches value={2} onChange={noop} />);
  const slider = screen.getByRole<HTMLInputElement>('slider');
  const choose = (value: number) => fireEvent.change(slider, { target: { value } });

  choose(3);
  act(() => vi.advanceTimersByTime(1999));
  expect(slider.value).toBe('3');
  act(() => vi.advanceTimersByTime(1));
  expect(slider.value).toBe('2');

  choose(3);
  choose(2);
  expect(slider.value).toBe('2');

  // 0 is neither the choice nor the old value, so it must come from the prop.
  choose(4);
  rerender(<RangeWithNotches value={0} onChange={noop} />);
  expect(slider.value).toBe('0');
});
