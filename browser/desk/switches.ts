import { type Device, followDevice, getDevice, setDevice } from '../device';
import { button, element } from '../element';

type Switch = [label: string, on: Partial<Device>, off: Partial<Device>];

const SWITCHES: Switch[] = [
  ['Rotate', { isLandscape: true }, { isLandscape: false }],
  ['Small phone', { size: 'small' }, { size: 'phone' }],
  ['Tablet', { size: 'tablet' }, { size: 'phone' }],
  ['Light', { colorScheme: 'light' }, { colorScheme: null }],
  ['Dark', { colorScheme: 'dark' }, { colorScheme: null }],
  ['Notch', { hasNotch: true }, { hasNotch: false }],
  ['Keyboard', { hasKeyboard: true }, { hasKeyboard: false }],
  ['Right to left', { isRightToLeft: true }, { isRightToLeft: false }],
  ['Large text', { hasLargeText: true }, { hasLargeText: false }],
  ['Reduced motion', { isReduceMotionOn: true }, { isReduceMotionOn: false }],
  ['Screen reader', { isScreenReaderOn: true }, { isScreenReaderOn: false }],
  ['Leave the app', { isAway: true }, { isAway: false }],
];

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
  return element('div', { className: 'desk-choices' }, ...controls);
}
