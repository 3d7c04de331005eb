/*
 * Types into the field and rerenders it with new colours, as a parent would, to pin down when
 * typed text outlives a colour change and when the colour replaces it.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { HexField } from './hex-field';

it('HexField keeps the typed text while its colour is being saved, and then follows the colour', () => {
  const onChange = vi.fn();
  const fieldOf = (color: string) => <HexField color={color} onChange={onChange} testID="hex" />;
  const { rerender } = renderWithProviders(fieldOf('#9146FF'));
  const shown = () => screen.getByTestId<HTMLInputElement>('hex').value;
  const type = (value: string) => fireEvent.change(screen.getByTestId('hex'), { target: { value } });
  // Five digits are no colour, so this makes no call. The sixth one reports the upper-case form,
  // while the field goes on showing the text as typed.
  type('#12ab3');
  type('#12ab34');
  expect([shown(), onChange.mock.calls]).toEqual(['#12ab34', [['#12AB34']]]);
  rerender(fieldOf('#12AB34'));
  expect(shown()).toBe('#12ab34');
  // The field never sent black, so black drops the draft. The next colour then shows in upper
  // case, although the field had sent it earlier.
  for (const color of ['#000000', '#12AB34']) {
    rerender(fieldOf(color));
    expect(shown()).toBe(color);
  }
  // The text is cut to five digits after a full colour was sent. When that colour comes back, it
  // must not overwrite the newer text.
  type('#aabbcc');
  type('#aabbc');
  rerender(fieldOf('#AABBCC'));
  expect(shown()).toBe('#aabbc');
});
