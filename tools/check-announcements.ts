/**
 * iOS has no live regions, so a status message that relies on one is silent there. Prints each live region of the app, and
 * each announcement past the `accessibility` port, and exits with 1: `StatusMessage` and `useAnnouncement` work everywhere.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { modulesIn } from './modules';

const LIVE_REGION =
  /\baria-live\b|\baccessibilityLiveRegion\b|\b(?:accessibilityR|r)ole[=:]\s*\{?["'](?:alert|status)["']|\bannounceForAccessibility/;

const EXCEPTIONS = new Set([
  'app/components/core/status-message.web.tsx',
  // The role of a dialog, which opens a window of its own.
  'app/commerce/zibs/dialogs.tsx',
]);

export const liveRegionsIn = (code: string): number[] =>
  code.split('\n').flatMap((line, index) => (LIVE_REGION.test(line) ? index + 1 : []));

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  let faults = 0;
  for (const file of modulesIn('app')) {
    if (/\.test\.tsx?$/.test(file) || EXCEPTIONS.has(file)) continue;
    for (const line of liveRegionsIn(readFileSync(file, 'utf8'))) {
      faults++;
      console.error(`${file}:${line} is silent on some systems: use StatusMessage or useAnnouncement`);
    }
  }
  if (faults > 0) process.exit(1);
  console.log('announcements: each status message can be heard on every system');
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
