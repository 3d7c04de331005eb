/*
 * Measures the timers, requests and renders of a theatre page without an ad, then the renders
 * during a 20 s ad break, and last the stream loads around display ads in three formats. Requests
 * are counted out here by a listener that shares `requests` with the steps below, while timers are
 * read from a global in the page. Listener and probe are installed before the page loads, so they
 * also see its start.
 */
import { launchBrowser, openPage, SIZES } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { report } from './harness';
import { buildForProbe, renderProbe, reportRenders } from './render-probe';

/** How long to wait for the player's controls to hide, which renders the theatre. */
const SETTLE_MS = 7000;

const folder = temporaryFolder();
/**
 * Matches `app/ads/` and `app/screens/theatre/ads/`. The build and the probe both get this name
 * and have to agree on it.
 */
const adsCode = { name: 'ads-code', test: /app\/(screens\/theatre\/)?ads\// };
await buildForProbe(folder, adsCode);
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  const page = await openPage(browser);
  const channel = 'orla';
  const requests = { ads: 0, streamLoads: 0 };
  page.on('request', (request) => {
    // `\b` lets `/ads` and `/ads/x` count, but not `/adsense`.
    if (/^\/ads\b/.test(new URL(request.url()).pathname)) requests.ads++;
    if (request.url().includes('/channel/hls/')) requests.streamLoads++;
  });
  await page.addInitScript(renderProbe(['TheatreContent', 'TheatrePlayerSurface'], adsCode.name));
  await page.goto(`${service.origin}/?channel=${channel}`);
  await page.getByTestId('theatre-video').waitFor();
  await page.waitForTimeout(SETTLE_MS);
  for (let line = 0; line < 5; line++)
    service.control('chat-say', { channel, login: 'mira', text: `line ${line}` });
  report('ad timers without an ad', String(await page.evaluate<number>('chunkTimers.size')));
  report('ad requests without an ad', String(requests.ads));

  service.control('ad-break', { login: channel, seconds: 20 });
  await page.getByTestId('theatre-ad-overlay').waitFor();
  // These 7 s and the 5 s measured next stay within the ad's 20 s.
  await page.waitForTimeout(SETTLE_MS);
  await reportRenders(page, "5 s of an ad's countdown", () => page.waitForTimeout(5000));
  await page.getByTestId('theatre-ad-overlay').waitFor({ state: 'detached' });

  for (const [format, size] of [
    ['lowerThird', 'portrait'],
    ['squeezeback', 'portrait'],
    ['leftThird', 'landscape'],
  ] as const) {
    await page.setViewportSize(SIZES[size]);
    // Starts each format from zero, so that loads during an earlier one are not reported again.
    requests.streamLoads = 0;
    service.control('display-ad', { channel, format, seconds: 3 });
    await page.getByTestId(`sda-${format}`).waitFor();
    await page.getByTestId(`sda-${format}`).waitFor({ state: 'detached' });
    report(`stream loads while a ${format} comes and goes`, String(requests.streamLoads));
  }
} finally {
  await browser.close();
  await service.close();
}
