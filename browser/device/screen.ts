import './screen.css';
import { button } from '../element';
import { type Device, followDevice, setDevice } from './state';

/** The settings that the app reads only once, as it starts. */
const READ_AT_START: (keyof Device)[] = ['colorScheme', 'language', 'hasLargeText'];

/** Shows the device's switches on the page: the notch, the colour scheme, the home screen. */
export function installDeviceScreen(): void {
  const root = document.documentElement;
  const homeScreen = button(() => setDevice({ isAway: false }), 'The home screen. Tap to return to Vexora.');
  homeScreen.className = 'home-screen';
  followDevice((device, previous) => {
    if (READ_AT_START.some((name) => device[name] !== previous[name])) location.reload();
    root.classList.toggle('has-notch', device.hasNotch);
    root.style.colorScheme = device.colorScheme ?? 'light dark';
    if (device.isAway) document.body.append(homeScreen);
    else homeScreen.remove();
  });
}
