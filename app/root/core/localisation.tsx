import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import { createIntl, type IntlShape, type MessageDescriptor, RawIntlProvider } from 'react-intl';
import {
  deviceLocale,
  directionOf,
  formatTagOf,
  isolateValues,
  LRM,
  languageOf,
  lifecycle,
  PSEUDO_LANGUAGE,
  RLM,
  toLanguageTag,
  toPseudoText,
} from '#app/platform';
import {
  loadListFormatLocaleData,
  loadNumberFormatLocaleData,
  loadPluralRulesLocaleData,
  loadRelativeTimeFormatLocaleData,
  polyfilledLocaleOf,
} from '../locale-data';
import { type Catalogue, loadCatalogue } from './catalogues';

/** The language in which the code holds its texts. */
const SOURCE_LANGUAGE = 'en';

const isSource = (tag: string) => languageOf(tag) === SOURCE_LANGUAGE;

/** Engines without formatters of their own get ours, which know no language until its data is loaded. */
const needsData = () =>
  [Intl.PluralRules, Intl.NumberFormat, Intl.ListFormat, Intl.RelativeTimeFormat].some(
    (formatter) => 'polyfilled' in formatter,
  );

const LOADERS = [
  loadPluralRulesLocaleData,
  loadNumberFormatLocaleData,
  loadListFormatLocaleData,
  loadRelativeTimeFormatLocaleData,
];

const loadLocaleData = (tag: string) => Promise.all(LOADERS.map((load) => load(tag)));

function createLocalisation(tag: string, messages: Catalogue = {}): IntlShape {
  const locale = formatTagOf(needsData() ? polyfilledLocaleOf(tag) : tag);
  const isRightToLeft = directionOf(tag) === 'rtl';
  const intl = createIntl({
    locale,
    messages: messages as Record<string, string>,
    // English variants have no missing translations, and reporting one costs more than formatting the text.
    defaultLocale: isSource(tag) ? locale : SOURCE_LANGUAGE,
    onError(error) {
      // Falling back to the source language isn't worth a log line per text.
      if (error.code !== 'MISSING_TRANSLATION') console.error(error);
    },
  });
  const formatMessage = ((
    message: MessageDescriptor,
    values?: Parameters<IntlShape['formatMessage']>[1],
    options?: Parameters<IntlShape['formatMessage']>[2],
  ) => {
    const english = String(message.defaultMessage);
    const shown = tag === PSEUDO_LANGUAGE ? { ...message, defaultMessage: toPseudoText(english) } : message;
    const direction = isRightToLeft && messages[String(message.id)] ? 'rtl' : 'ltr';
    const isolated = isolateValues(english, values, direction);
    const text = intl.formatMessage(shown, isolated, options);
    if (isolated === values) return text;
    // Text views go by the first letter, which can be that of an isolated name.
    const mark = direction === 'rtl' ? RLM : LRM;
    if (Array.isArray(text)) return [mark, ...text];
    return typeof text === 'string' ? mark + text : text;
  }) as IntlShape['formatMessage'];
  return { ...intl, formatMessage, $t: formatMessage };
}

const readTimeZone = () => new Intl.DateTimeFormat().resolvedOptions().timeZone;

/** The localisations by language, and the phone's time zone when they were made: their date formatters keep to it. */
let made = { timeZone: '', localisations: new Map<string, IntlShape>() };

function currentLocalisations(): Map<string, IntlShape> {
  const timeZone = readTimeZone();
  if (timeZone !== made.timeZone) made = { timeZone, localisations: new Map() };
  return made.localisations;
}

/** Stays synchronous where nothing has to be loaded, which is English in an engine with formatters. */
async function load(tag: string): Promise<IntlShape> {
  const catalogue = isSource(tag) ? {} : await loadCatalogue(tag);
  // English as a whole reads better than English sentences around the dates of another language.
  const shownTag = catalogue ? tag : SOURCE_LANGUAGE;
  if (needsData()) await Promise.all([loadLocaleData(shownTag), loadLocaleData(SOURCE_LANGUAGE)]);
  const localisations = currentLocalisations();
  const localisation = localisations.get(tag) ?? createLocalisation(shownTag, catalogue);
  localisations.set(tag, localisation);
  return localisation;
}

/** The language that the phone is set to. */
export const deviceLanguage = (): string => toLanguageTag(deviceLocale());

/** Loads a language's texts and formats. The entry starts it, so that the first surface finds them ready. */
export const loadLocalisation = (tag = deviceLanguage()): Promise<IntlShape> =>
  // The next surface tries again.
  load(tag).catch(() => createLocalisation(SOURCE_LANGUAGE));

/** The time zone can change while the viewer is away from the app, on a flight or in the phone's settings. */
function followReturns(onReturn: () => void): () => void {
  const subscription = lifecycle().subscribe((state) => state === 'active' && onReturn());
  return () => subscription.remove();
}

/**
 * Provides texts and formats in the device's language, and dates in its time zone. Renders nothing until they have
 * loaded.
 */
export function LocalisationProvider({
  language = SOURCE_LANGUAGE,
  children,
}: {
  language?: string;
  children?: ReactNode;
}) {
  const timeZone = useSyncExternalStore(followReturns, readTimeZone, readTimeZone);
  const [localisation, setLocalisation] = useState(() => {
    void loadLocalisation(language);
    return currentLocalisations().get(language);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another time zone needs other formatters.
  useEffect(() => {
    void loadLocalisation(language).then(setLocalisation);
  }, [language, timeZone]);
  return localisation && <RawIntlProvider value={localisation}>{children}</RawIntlProvider>;
}
