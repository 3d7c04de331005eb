/** Measures a first-time visitor's wait for the feed's first card, against an empty React Native page. */

import { build } from 'vite';
import { launchBrowser } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { EMPTY_PAGE, measureStarts } from './first-card';
import { report, reportRatio } from './harness';

const ROUNDS = 9;

const folder = temporaryFolder();
await build({
  logLevel: 'error',
  build: { outDir: folder, rolldownOptions: { input: ['index.html', EMPTY_PAGE] } },
});
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const { appMs, emptyMs, scriptKilobytes } = await measureStarts(browser, service.origin, ROUNDS);
  reportRatio('start to the first card, against an empty page', appMs, emptyMs);
  report('script loaded at the first card', `${scriptKilobytes} kB`);
} finally {
  await browser.close();
  await service.close();
}
