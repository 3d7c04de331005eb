import { render, screen } from '@testing-library/react';
import { FormattedMessage } from 'react-intl';
import { expect, it } from 'vitest';
import { PSEUDO_LANGUAGE, withoutBidiMarks } from '#app/platform';
import { LocalisationProvider, loadLocalisation } from './localisation';

const OFFLINE = { id: 'Gates.test', defaultMessage: '{name} is offline.' };

it('LocalisationProvider shows English at once, and other languages when they have loaded', async () => {
  const text = <FormattedMessage id="JoTeJt" defaultMessage="Live" />;
  const { unmount } = render(<LocalisationProvider language="en-GB">{text}</LocalisationProvider>);
  screen.getByText('Live');
  unmount();
  render(<LocalisationProvider language="ar-EG">{text}</LocalisationProvider>);
  await screen.findByText('مباشر');
});

it.each([
  ['es-ES', 'Ahora en directo'],
  ['es-MX', 'Ahora en vivo'],
])('a region has texts of its own: %s', async (tag, text) => {
  const intl = await loadLocalisation(tag);
  expect(intl.formatMessage({ id: '6tTyoa', defaultMessage: 'Live Now' })).toBe(text);
});

it('a language without translations is English as a whole', async () => {
  const intl = await loadLocalisation('he-IL');
  expect(intl.formatDate(0, { month: 'long', timeZone: 'UTC' })).toBe('January');
});

it('Arabic has Latin digits, in dates too', async () => {
  const intl = await loadLocalisation('ar-EG');
  expect([intl.formatNumber(12), intl.formatDate(0, { year: 'numeric', timeZone: 'UTC' })]).toEqual([
    '12',
    '1970',
  ]);
});

it('Arabic has the Gregorian calendar, also where phones have an Islamic one', async () => {
  const intl = await loadLocalisation('ar-SA-u-ca-islamic-umalqura');
  expect(intl.formatDate(0, { month: 'long', timeZone: 'UTC' })).toBe('يناير');
});

it('a name in another script keeps its place, and the sentence its direction', async () => {
  const intl = await loadLocalisation('en-US');
  expect(intl.formatMessage(OFFLINE, { name: 'Orla' })).toBe('Orla is offline.');
  const text = intl.formatMessage(OFFLINE, { name: 'مابل' });
  expect(text).toBe('\u200e\u2068مابل\u2069 is offline.');
  expect(withoutBidiMarks(text)).toBe('مابل is offline.');
  const parts = intl.formatMessage(
    { id: 'x', defaultMessage: '<b>{name}</b> left' },
    { name: 'مابل', b: (chunks) => <b>{chunks}</b> },
  );
  const { container } = render(<p>{parts}</p>);
  expect(container.innerHTML).toBe('<p>\u200e<b>\u2068مابل\u2069</b> left</p>');
});

it('the pseudo-language brackets each text', async () => {
  const intl = await loadLocalisation(PSEUDO_LANGUAGE);
  expect(intl.formatMessage(OFFLINE, { name: 'Orla' })).toBe('⟦Orla is offline.⟧');
});
