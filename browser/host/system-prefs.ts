import { playHostModule } from './registry';

export function playSystemPrefs(): void {
  playHostModule('VexoraSystemPrefs', {
    uses24HourClock: () =>
      new Intl.DateTimeFormat(navigator.language, { hour: 'numeric' }).resolvedOptions().hour12 === false,
  });
}
