import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import {
  automaticRewardImageSources,
  EmoteSize,
  emoteImageURL,
  isEmoteSizeName,
  ThemedImage,
  themedEmoteSources,
  withEmoteModifier,
} from '.';

it("withEmoteModifier replaces only the id's path segment", () => {
  const srcSet = (id: string) => `${emoteImageURL(id, 1)} 1x,${emoteImageURL(id, 2)} 2x`;
  expect(
    withEmoteModifier({ id: '2', token: 'Hi', setID: '7', displayName: '', srcSet: srcSet('2') }, 'GR'),
  ).toEqual({
    id: '2_GR',
    token: 'Hi_GR',
    setID: '7_GR',
    displayName: '',
    srcSet: srcSet('2_GR'),
  });
});

it("ThemedImage lists the theme's densities in order", () => {
  render(<ThemedImage alt="Hi" sources={themedEmoteSources('25', EmoteSize.MEDIUM, false, 'x')} />);
  expect(screen.getByAltText('Hi').getAttribute('srcset')).toMatch(
    /\/25\/static\/light\/2\.0#e=x 1x,\S+\/3\.0#e=x 2x$/,
  );
});

it.each([
  ['HORIZONTAL_FLIP', 'dark', '/horizontal-flip-light-4.png'],
  ['constructor', 'light', '/-dark-4.png'],
] as const)('automaticRewardImageSources of %s in the %s theme gives %s', (name, theme, end) => {
  expect(automaticRewardImageSources({ name }, theme)['4x']).toContain(`/automatic-reward-images${end}`);
});

it('isEmoteSizeName refuses inherited names', () => {
  expect(['small', 'large', 'huge', 'constructor'].filter(isEmoteSizeName)).toEqual(['small', 'large']);
});
