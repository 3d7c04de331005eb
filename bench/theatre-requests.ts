import { TOKEN_KEY } from '../browser/device/account';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { median, report } from './harness';

const VISITS = 3;

/** Resolves `beforePicture` with the GraphQL operations sent before the first video frame. Runs in the page. */
const WATCH_OPERATIONS = `{
  const sent = [];
  const send = fetch;
  globalThis.fetch = (url, options) => {
    if (String(url).endsWith('/gql')) {
      sent.push(...[JSON.parse(options.body)].flat().map((operation) => operation.operationName));
    }
    return send(url, options);
  };
  globalThis.beforePicture = new Promise((resolve) => {
    addEventListener('loadeddata', () => resolve([...sent]), { once: true, capture: true });
  });
}`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

async function visit(path: string): Promise<string[]> {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/appeals`);
  await page.evaluate((key) => localStorage.setItem(key, 'me-token'), TOKEN_KEY);
  await page.addInitScript(WATCH_OPERATIONS);
  await page.goto(service.origin + path);
  const operations = await page.evaluate<string[]>('beforePicture');
  await page.context().close();
  return operations;
}

try {
  service.control('set-flags', { 'pemmaro-corvale': true, pemmaro_promo_banners: 'treatment' });
  for (const path of ['/theatre/orla', '/theatre/juniper?hasPortraitRendition=true']) {
    const visits: string[][] = [];
    for (let count = 0; count < VISITS; count++) visits.push(await visit(path));
    report(
      `${path}: operations before the first picture`,
      String(median(visits.map(({ length }) => length))),
    );
    report('  in any visit', [...new Set(visits.flat())].sort().join(', '));
  }
} finally {
  await browser.close();
  await service.close();
}
