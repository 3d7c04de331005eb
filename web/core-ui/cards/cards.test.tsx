/*
 * Checks which element a settings card becomes and how wide a card image is, reading both from the
 * first element rendered.
 */
import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { CardImage, CardImageSize, SettingsCard } from '.';

// The chevron is the only icon these cards can have, so finding an `svg` is enough.
it.each([
  [{ linkTo: '/wv/settings' }, 'A', true],
  [{ onClick() {} }, 'BUTTON', false],
  [{ onClick() {}, showCarat: true }, 'BUTTON', true],
  [{}, 'DIV', false],
])('SettingsCard with %o is the element %s, with a chevron: %s', (props, tagName, hasChevron) => {
  const card = render(<SettingsCard {...props} />).container.firstElementChild;
  expect([card?.tagName, Boolean(card?.querySelector('svg'))]).toEqual([tagName, hasChevron]);
});

// An undefined size takes the component's default, hence the full width.
it.each([
  [undefined, '100%'],
  [CardImageSize.Size12, '12rem'],
])('CardImage of size %s is %s wide', (size, width) => {
  const box = render(<CardImage size={size} src="/a.png" alt="" />).container
    .firstElementChild as HTMLElement;
  expect(box.style.width).toBe(width);
});
