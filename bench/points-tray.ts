import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';
import { COUNT_RENDERED_ROWS, countRenderedRows } from './rendered-rows';

const SETTLE_MS = 1000;
const COUNT_RENDERED_TILES = countRenderedRows('[data-testid^="reward-tile-"]');

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  // With Orla's own 14 rewards, the tray has 50 tiles.
  for (let reward = 0; reward < 36; reward++)
    service.control('reward', { channel: 'orla', title: `Reward ${reward}`, cost: 2000 + 10 * reward });
  const page = await openPage(browser);
  await page.goto(`${service.origin}/theatre/orla`);
  await page.getByTestId('composer-log-in').click();
  await page.getByTestId('login-code').waitFor();
  service.control('approve-login', { login: 'me' });
  await page.getByTestId('chat-tray-button-points').click();
  await page.getByTestId('reward-center-ftue-get-started').click();
  await page.getByText('Reward 35').waitFor();
  for (let line = 0; line < 5; line++)
    service.control('chat-say', { channel: 'orla', login: 'mira', text: `line ${line}` });
  await page.waitForTimeout(4 * SETTLE_MS);

  async function measure(name: string, act: () => unknown): Promise<void> {
    await page.evaluate(`${COUNT_RENDERED_TILES}; ${COUNT_RENDERED_ROWS}`);
    await act();
    await page.waitForTimeout(SETTLE_MS);
    report(`tiles rendered by ${name}`, await page.evaluate<string>(COUNT_RENDERED_TILES));
    report(`chat rows rendered by ${name}`, await page.evaluate<string>(COUNT_RENDERED_ROWS));
  }
  await measure('a balance push', () => service.control('points', { channel: 'orla', balance: 4321 }));
  await measure('a changed price', () =>
    service.control('reward', { channel: 'orla', title: 'Reward 3', cost: 2031 }),
  );
  await measure('a scroll', () => page.getByText('Reward 35').scrollIntoViewIfNeeded());
  await measure('a prediction’s start', () =>
    service.control('perform', { scene: 'prediction', channel: 'orla', seconds: 600 }),
  );
  await measure('a prediction’s lock', () => service.control('prediction-lock', { channel: 'orla' }));
} finally {
  await browser.close();
  await service.close();
}
