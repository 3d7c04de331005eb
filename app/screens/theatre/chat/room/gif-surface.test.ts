import { expect, it } from 'vitest';
import type { GifPickerConfig } from './gif-config';
import { gifRequestParams, gifTabContents } from './gif-surface';

const CONFIG: GifPickerConfig = {
  isEnabled: true,
  isAllowlisted: null,
  apiKey: 'key',
  contentRating: null,
  purchasableGifTier: 2,
};

it.each([
  [{}, true, 'gif_content'],
  [{}, false, 'tiered_sub_cta'],
  [{ purchasableGifTier: null }, false, null],
  [{ isAllowlisted: false }, true, null],
  [{ isAllowlisted: true, isEnabled: false }, true, 'gif_content'],
  [{ isAllowlisted: true, isEnabled: false }, false, null],
])('gifTabContents: %j with hasGifs %s shows %s', (change, hasGifs, contents) => {
  expect(gifTabContents(true, true, hasGifs, { status: 'fetched', config: { ...CONFIG, ...change } })).toBe(
    contents,
  );
});

it('gifRequestParams: an unknown rating is the strictest, and no key makes no request', () => {
  expect(gifRequestParams({ ...CONFIG, contentRating: 'R' })).toEqual({ apiKey: 'key', rating: 'g' });
  expect(gifRequestParams({ ...CONFIG, apiKey: null })).toBeNull();
});
