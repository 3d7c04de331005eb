import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { Button } from '.';
import { DOUBLE_TAP_MS } from './double-tap-shield';

it('Button: a tap counts only for what it said when the finger came down, and a moment before', () => {
  vi.useFakeTimers();
  const pressed: string[] = [];
  const button = (text: string) => <Button onPress={() => pressed.push(text)}>{text}</Button>;
  const { rerender } = renderWithProviders(button('Ban'));
  const control = () => screen.getByRole('button');
  const touch = (...types: ('mouseDown' | 'mouseUp' | 'click')[]) => {
    for (const type of types) fireEvent[type](control(), { button: 0 });
  };
  touch('mouseDown');
  rerender(button('Unban'));
  fireEvent.mouseUp(control());
  fireEvent.click(control());
  touch('mouseDown', 'mouseUp', 'click');
  expect(pressed).toEqual([]);
  act(() => vi.advanceTimersByTime(DOUBLE_TAP_MS));
  touch('mouseDown', 'mouseUp', 'click');
  expect(pressed).toEqual(['Unban']);

  // A screen reader presses without a touch, and has read the new text.
  rerender(button('Ban'));
  fireEvent.click(control());
  expect(pressed).toEqual(['Unban', 'Ban']);
  vi.useRealTimers();
});
