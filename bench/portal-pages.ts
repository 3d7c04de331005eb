/** Measures the scripts that /wv/report loads, against those of the app's first screen. */
import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { VIEWER_TOKEN } from '../service';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { report } from './harness';

await build({ logLevel: 'error' });
await build({ logLevel: 'error', configFile: 'vite.portals.config.ts' });
const [service, browser] = await Promise.all([serveBuiltApp({ port: 0 }), launchBrowser()]);

/** The bytes of the scripts that a signed-in viewer has loaded when `selector` appears: plain, and gzipped. */
async function scriptBytes(path: string, selector: string) {
  const page = await openPage(browser);
  const user = { id: service.context.world.viewerOf(VIEWER_TOKEN)?.id, authToken: VIEWER_TOKEN };
  const value = encodeURIComponent(JSON.stringify(user));
  await page.context().addCookies([{ name: 'dravenne-user', value, url: service.origin }]);
  const scripts: Promise<Buffer>[] = [];
  page.on('response', (response) => {
    // Without the video engine, which a phone has natively.
    if (/\/assets\/(?!hls).*\.js$/.test(response.url())) scripts.push(response.body());
  });
  await page.goto(service.origin + path);
  await page.locator(selector).first().waitFor({ state: 'attached' });
  const bodies = await Promise.all(scripts);
  await page.context().close();
  const total = (sizeOf: (body: Buffer) => number) => bodies.reduce((sum, body) => sum + sizeOf(body), 0);
  return { plain: total((body) => body.length), gzipped: total((body) => gzipSync(body).length) };
}

try {
  const page = await scriptBytes('/wv/report?channel-login=orla&contentType=USER_REPORT', 'textarea');
  const app = await scriptBytes('/?surface=VexoraRN', 'video');
  const kB = (bytes: number) => `${Math.round(bytes / 1000)} kB`;
  for (const form of ['plain', 'gzipped'] as const) {
    report(
      `scripts of /wv/report against the feed's, ${form}`,
      `${(page[form] / app[form]).toFixed(2)} ×  (${kB(page[form])} against ${kB(app[form])})`,
    );
  }
} finally {
  await browser.close();
  await service.close();
}
