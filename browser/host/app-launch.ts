/*
 * Gives the app two launch times in epoch milliseconds: the page's time origin, and when this
 * function ran.
 */
import { playHostModule } from './registry';

export function playAppLaunch(): void {
  const scriptStart = Date.now();
  playHostModule('VexoraAppLaunch', {
    getAppInitStartTime: () => Math.round(performance.timeOrigin),
    getScriptHostStartTime: () => scriptStart,
  });
}
