/*
 * Builds the desk's device controls: toggle buttons made from a table, and a language list. A
 * click only writes to the device state through `setDevice`. The pressed look and the selected
 * language are set by `followDevice` listeners, so a change that comes from the console shows here
 * too.
 */
import { PSEUDO_LANGUAGE, toPseudoText } from '#app/platform';
import { type Device, followDevice, getDevice, MIRRORED_ENGLISH, setDevice } from '../device';
import { button, element } from '../element';
import { TRANSLATED_LANGUAGES } from '../texts';

type Switch = [label: string, on: Partial<Device>, off: Partial<Device>];

/**
 * Rows that write the same field exclude each other. With `size` at 'tablet', a click on "Small
 * phone" sets 'small', which also releases "Tablet"; a second click goes back to 'phone'.
 */
const SWITCHES: Switch[] = [
  ['Rotate', { isLandscape: true }, { isLandscape: false }],
  ['Small phone', { size: 'small' }, { size: 'phone' }],
  ['Tablet', { size: 'tablet' }, { size: 'phone' }],
  ['Light', { colorScheme: 'light' }, { colorScheme: null }],
  ['Dark', { colorScheme: 'dark' }, { colorScheme: null }],
  ['Notch', { hasNotch: true }, { hasNotch: false }],
  ['Keyboard', { hasKeyboard: true }, { hasKeyboard: false }],
  ['Large text', { hasLargeText: true }, { hasLargeText: false }],
  ['Reduced motion', { isReduceMotionOn: true }, { isReduceMotionOn: false }],
  ['Screen reader', { isScreenReaderOn: true }, { isScreenReaderOn: false }],
  ['Leave the app', { isAway: true }, { isAway: false }],
];

/** The languages to choose from, by tag. Without one the phone follows the browser. */
const LANGUAGES: Record<string, string> = {
  '': 'The browser’s language',
  en: 'English',
  ...Object.fromEntries(
    TRANSLATED_LANGUAGES.map((tag) => [tag, new Intl.DisplayNames(tag, { type: 'language' }).of(tag) ?? tag]),
  ),
  [MIRRORED_ENGLISH]: 'English, right to left',
  [PSEUDO_LANGUAGE]: toPseudoText('English'),
};

function languageList(): HTMLElement {
  const options = Object.entries(LANGUAGES).map(([value, name]) => element('option', { value }, name));
  const list = element('select', { ariaLabel: 'Language' }, ...options);
  // The browser's own entry has an empty value, which `||` turns into the null that the device
  // state uses for it.
  list.onchange = () => setDevice({ language: list.value || null });
  followDevice(({ language }) => {
    list.value = language ?? '';
  });
  return list;
}

/**
 * A switch counts as on when every field of its `on` half matches the current device. The
 * comparison is by `===`, so the table can hold only primitive values.
 */
const isSet = (values: Partial<Device>) =>
  Object.entries(values).every(([name, value]) => getDevice()[name as keyof Device] === value);

export function deviceSwitches(): HTMLElement {
  const controls = SWITCHES.map(([label, on, off]) => {
    const control = button(() => setDevice(isSet(on) ? off : on), label);
    followDevice(() => {
      control.ariaPressed = String(isSet(on));
    });
    return control;
  });
  return element('div', { className: 'desk-choices' }, ...controls, languageList());
}
