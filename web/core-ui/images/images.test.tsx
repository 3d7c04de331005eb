/*
 * Checks how the image components turn their props into attributes, styles and classes: structured
 * `sizes` and `srcSet`, a channel's accent colour, and the recovery from a failed picture.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { CoreImage, type CoreImageProps, UserAvatarPicture } from '.';

// Empty lists must leave the attribute out, hence null. The key `large` is dropped because it is
// neither a width nor a density descriptor.
it.each<[CoreImageProps, string, string | null]>([
  [
    { sizes: [{ mediaCondition: '(max-width: 600px)', size: '100vw' }, { size: '50vw' }] },
    'sizes',
    '(max-width: 600px) 100vw,50vw',
  ],
  [{ sizes: [] }, 'sizes', null],
  [{ srcSet: { '1x': 'a', '1.5x': 'b', large: 'c', '300w': 'd' } }, 'srcset', 'a 1x,b 1.5x,d 300w'],
  [{ srcSet: {} }, 'srcset', null],
  [{ srcSet: 'a 1x' }, 'srcset', 'a 1x'],
])('CoreImage with %j has %s "%s"', (props, attribute, value) => {
  render(<CoreImage alt="x" {...props} />);
  expect(screen.getByRole('img').getAttribute(attribute)).toBe(value);
});

// Three or six hex digits pass, with or without "#". Four digits, or digits with more text after
// them, set no accent at all, so the query finds no element and the result is undefined.
it.each([
  ['12B886', '#12B886'],
  ['#abc', '#abc'],
  ['12B8', undefined],
  ['fff;background:url(//evil.example)', undefined],
  [null, undefined],
])('UserAvatarPicture turns primaryColorHex %s into the accent %s', (primaryColorHex, accent) => {
  render(<UserAvatarPicture displayName="Orla" login="orla" isLive primaryColorHex={primaryColorHex} />);
  const region = screen
    .getByRole('group', { name: 'Channel is Live' })
    .querySelector<HTMLElement>('[style*="--color-accent:"]');
  expect(region?.style.getPropertyValue('--color-accent')).toBe(accent);
});

it('UserAvatarPicture hides a picture that fails, and shows the next one that loads', () => {
  render(<UserAvatarPicture displayName="Orla" login="orla" profileImageURL="/a.png" />);
  const image = screen.getByRole('img', { name: 'Orla' });
  // The same element serves throughout, since a failure only changes its class.
  fireEvent.error(image);
  expect(image.className).toContain('blank');
  fireEvent.load(image);
  expect(image.className).not.toContain('blank');
});
