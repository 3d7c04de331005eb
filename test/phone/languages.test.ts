import { describe, expect, it } from 'vitest';
import type * as Localisation from '../../app/root/core/localisation';
import { catalogueFile, readJson, translatedLanguages } from '../../tools/texts/catalogues';
import { withPhones } from './phone';

const TEXT = 'RewindHint.dismiss';

/** Each phone's locale with its catalogue: every language, and the regions that share another's. */
const LOCALES = [
  ...translatedLanguages('app').map((name) => [name, name] as const),
  ['ar-EG', 'ar'],
  ['de-AT', 'de'],
  ['es-MX', 'es-419'],
  ['nb-NO', 'no'],
  ['pt-AO', 'pt-PT'],
  ['zh-Hant-TW', 'zh-Hant'],
] as const;

/** A regional catalogue holds only what differs from its language's. */
const textIn = (catalogue: string): string | undefined =>
  [catalogue, catalogue.split('-', 1)[0] ?? '']
    .map((name) => readJson(catalogueFile('app', name))[TEXT])
    .find(Boolean);

describe.each(['android', 'ios'] as const)('%s', (platform) => {
  const phones = withPhones();

  it.each(LOCALES)('in %s has the texts of %s, and formats to go with them', async (locale, catalogue) => {
    const { modules } = phones.boot({ platform, locale });
    const { loadLocalisation } = modules.load<typeof Localisation>('app/root/core/localisation.tsx');
    const intl = await loadLocalisation();
    expect(intl.formatMessage({ id: TEXT })).toBe(textIn(catalogue));
    expect(intl.formatRelativeTime(-3, 'day')).not.toBe('3 days ago');
  });
});
