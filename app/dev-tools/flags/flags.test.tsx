import { fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { getStorageValue } from '#app/storage';
import { renderWithProviders } from '#test/kit';
import { devFlagOverrides } from '../overrides';
import { buildFlagCatalog } from './catalog';
import { FlagsTab } from './flags-tab';
import { parseTypedValue } from './typed-value';

it('buildFlagCatalog lists each key once: switches, then declared flags, then configured ones', () => {
  const catalog = buildFlagCatalog(
    [{ key: 'switch', label: 'A switch' }],
    ['Beta', 'alpha', 'switch', 'unlisted', 'configured'].map((key) => ({ key, variationType: 'BOOLEAN' })),
    {
      switch: { variationType: 'STRING' },
      unlisted: { variationType: 'DATE' },
      'pemmaro-watermark': { variationType: 'BOOLEAN' },
      configured: {
        variationType: 'INTEGER',
        variations: { low: { value: 1 }, b: { key: 'high', value: 9 } },
      },
    },
  );
  expect(catalog.map(({ key }) => key)).toEqual(['switch', 'alpha', 'Beta', 'configured']);
  expect(catalog.at(-1)?.variants.map(({ key }) => key)).toEqual(['low', 'high']);
});

it.each([
  ['BOOLEAN', 'false', false],
  ['BOOLEAN', '1', undefined],
  ['STRING', 'true', 'true'],
  ['INTEGER', ' 0 ', 0],
  ['INTEGER', '1.5', undefined],
  ['NUMERIC', '', undefined],
  ['NUMERIC', '1e999', undefined],
  ['JSON', '[1]', '[1]'],
  ['JSON', 'null', undefined],
] as const)('parseTypedValue reads a %s from "%s"', (type, text, value) => {
  expect(parseTypedValue(type, text)).toBe(value);
});

it('FlagsTab stores an arm or a typed value, refuses a misfit, removes one override and clears all', async () => {
  const press = (testID: string) => fireEvent.click(screen.getByTestId(testID));
  const type = (testID: string, value: string) =>
    fireEvent.change(screen.getByTestId(testID), { target: { value } });
  const stored = () => getStorageValue(devFlagOverrides).overridesByKey;
  renderWithProviders(<FlagsTab />);
  expect(screen.queryByTestId('flags-clear-all')).toBeNull();
  await screen.findByTestId('flags-search');

  type('flags-search', 'BIG-SIX');
  press('flag-pemmo-big-six');
  press('flag-pemmo-big-six-option-subfeeds_row');
  type('flags-search', 'gap-seconds');
  press('flag-quenby-gap-seconds');
  type('flag-quenby-gap-seconds-custom', 'soon');
  press('flag-quenby-gap-seconds-set');
  screen.getByText('The value must be a whole number.');
  expect(stored()).toEqual({ 'pemmo-big-six': 'subfeeds_row' });

  type('flag-quenby-gap-seconds-custom', '30');
  press('flag-quenby-gap-seconds-set');
  expect(stored()).toEqual({ 'pemmo-big-six': 'subfeeds_row', 'quenby-gap-seconds': 30 });
  press('flag-quenby-gap-seconds-remove');
  expect(stored()).toEqual({ 'pemmo-big-six': 'subfeeds_row' });
  press('flags-clear-all');
  expect(stored()).toEqual({});
});
