import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { EmoteOverlayReserve } from './emote-overlay-reserve';

const size = vi.hoisted(() => ({ width: 0, height: 0 }));
vi.mock('react-native', async (load) => ({ ...(await load<object>()), useWindowDimensions: () => size }));

it.each([
  [400, 800, '320px'],
  [800, 400, '0px'],
])('EmoteOverlayReserve in a window of %i by %i is %s high', (width, height, reserved) => {
  Object.assign(size, { width, height });
  render(<EmoteOverlayReserve />);
  expect(screen.getByTestId('emote-overlay-reserve').style.height).toBe(reserved);
});
