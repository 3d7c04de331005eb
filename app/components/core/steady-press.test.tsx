import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { Button, DOUBLE_TAP_MS } from '.';

it('Button: a tap counts only for the text that stood there when the finger came down, and a moment before', () => {
  vi.useFakeTimers();
  const pressed: string[] = [];
  const button = (text: string) => <Button onPress={() => pressed.push(text)}>{text}</Button>;
  const { rerender } = renderWithProviders(button('Ban'));
  const touch = (...types: ('mouseDown' | 'mouseUp' | 'click')[]) => {
    for (const type of types) fireEvent[type](screen.getByRole('button'), { button: 0 });
  };
  touch('mouseDown');
  rerender(button('Unban'));
  touch('mouseUp', 'click');
  touch('mouseDown', 'mouseUp', 'click');
  expect(pressed).toEqual([]);
  act(() => vi.advanceTimersByTime(DOUBLE_TAP_MS));
  touch('mouseDown', 'mouseUp', 'click');
  expect(pressed).toEqual(['Unban']);
  vi.useRealTimers();
});
