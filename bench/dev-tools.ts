/** What the closed developer tools cost a staff viewer in a release build. */

import { TOKEN_KEY } from '../browser/device/account';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe, renderProbe } from './render-probe';

/**
 * The build and the probe in the page both get this name, so they must agree on it.
 */
const CHUNK = 'dev-tools-start';

const folder = temporaryFolder();
await buildForProbe(folder, { name: CHUNK, test: /app\/dev-tools\/(host|overrides)\// });
const [service, browser] = await Promise.all([serveBuiltApp({ port: 0, folder }), launchBrowser()]);
try {
  service.control('staff', { login: 'me' });
  const page = await openPage(browser);
  const scripts: Promise<string>[] = [];
  // Has to listen before `goto`, or the first scripts would be missed. A listener can't be
  // awaited, so it keeps the promises of the bodies.
  page.on('response', (response) => response.url().endsWith('.js') && scripts.push(response.text()));
  // Looks through all scripts received so far, so the count after the click includes those from
  // before it. The test id is a string, which minifying leaves readable.
  const countPanelScripts = async () =>
    (await Promise.all(scripts)).filter((code) => code.includes('devtools-panel')).length;
  // Runs before the page's own scripts, so the app finds the token as it starts.
  await page.addInitScript(`localStorage.setItem('${TOKEN_KEY}', 'viewer-token');${renderProbe([], CHUNK)}`);
  await page.goto(service.origin);
  await page.getByTestId('pemmaro-watermark').waitFor();
  // A position above zero means that the stream really plays, so the figures for the closed tools
  // are taken beside a running video.
  await page.waitForFunction(`document.querySelector('video')?.currentTime > 0`);
  report('closed: pending timers', String(await page.evaluate('chunkTimers.size')));
  report('closed: scripts with the panel', String(await countPanelScripts()));

  await page.getByTestId('pemmaro-watermark').click();
  await page.getByTestId('devtools-panel').waitFor();
  report('open: scripts with the panel', String(await countPanelScripts()));
} finally {
  await browser.close();
  await service.close();
}
