/*
 * Guards against two stills on top of each other: `ChestArt` draws the fallback itself and takes
 * `fallbackImage` out of the source that it gives the video.
 */
import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { ChestArt } from '.';

it('ChestArt shows one still on a build that can’t play its video', () => {
  const chest = { look: 'free', arrangement: 'row', isOpening: false, paused: false } as const;
  renderWithProviders(<ChestArt {...chest} onOpened={noop} />);
  expect(screen.getByTestId('chest-art').querySelectorAll('img')).toHaveLength(1);
});
