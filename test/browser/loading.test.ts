import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { build, normalizePath, type Plugin } from 'vite';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import { TOKEN_KEY } from '../../browser/device/account';
import type { Service } from '../../service';
import { serveBuiltApp } from '../../tools/serve';
import { APP_ALONE } from './app';
import { openBrowser, openPage } from './browser';
import { closeTestPages } from './contexts';

// Of the developer tools, start-up needs the overrides and the host that waits for a request.
const NOT_IN_FIRST_PICTURE =
  /^app\/((screens\/theatre|chat-lines|commerce|community)\/|dev-tools\/(?!index|host\/|overrides\/))/;

interface ForbiddenModule {
  path: string;
  /** The importers that aren't forbidden themselves: one of them pulled the module in. */
  importedBy: string[];
}

const forbiddenByChunk = new Map<string, ForbiddenModule[]>();

const pathOf = (id: string) => normalizePath(relative('.', id));
const isForbidden = (id: string) => NOT_IN_FIRST_PICTURE.test(pathOf(id));

const recordForbiddenModules: Plugin = {
  name: 'record-forbidden-modules',
  generateBundle(_options, bundle) {
    for (const chunk of Object.values(bundle)) {
      if (chunk.type !== 'chunk') continue;
      const modules = chunk.moduleIds.filter(isForbidden).map((id) => {
        const { importers = [], dynamicImporters = [] } = this.getModuleInfo(id) ?? {};
        const outsiders = [...importers, ...dynamicImporters].filter((importer) => !isForbidden(importer));
        return { path: pathOf(id), importedBy: outsiders.map(pathOf) };
      });
      forbiddenByChunk.set(`/${chunk.fileName}`, modules);
    }
  },
};

/** Names the modules that were imported from outside; the hundreds that they drag along would bury them. */
function describeOffenders(modules: ForbiddenModule[]): string {
  const entered = modules.filter(({ importedBy }) => importedBy.length > 0);
  const lines = entered.map(({ path, importedBy }) => `${path}, imported by ${importedBy.join(', ')}`);
  return (lines.length > 0 ? lines : modules.map(({ path }) => path)).join('\n');
}

const folder = mkdtempSync(join(tmpdir(), 'loading-'));
let service: Service;
let browser: Browser;

beforeAll(async () => {
  await build({ logLevel: 'error', plugins: [recordForbiddenModules], build: { outDir: folder } });
  [service, browser] = await Promise.all([serveBuiltApp({ port: 0, folder }), openBrowser()]);
});
afterEach(() => closeTestPages(browser));
afterAll(async () => {
  await service?.close();
  rmSync(folder, { recursive: true });
});

/** Holds back all idle callbacks until `becomeIdle()`. Runs in the page. */
const HOLD_IDLE_CALLBACKS = `{
  const { requestIdleCallback: request } = globalThis;
  const idle = new Promise((resolve) => (globalThis.becomeIdle = resolve));
  globalThis.requestIdleCallback = (callback) => request(() => idle.then(callback));
}`;

/** Never reports the size of a video, which a busy machine reports late. Runs in the page. */
const HOLD_VIDEO_SIZES = `globalThis.ResizeObserver = class extends ResizeObserver {
  observe(element) {
    if (element.tagName !== 'VIDEO') super.observe(element);
  }
}`;

const hasPicture = (page: Page, testId: string) =>
  page.waitForFunction(`document.querySelector('[data-testid="${testId}"] video')?.currentTime > 0`);

function recordRequests(page: Page): string[] {
  const paths: string[] = [];
  page.on('request', (request) => paths.push(new URL(request.url()).pathname));
  return paths;
}

it.each([
  { name: 'the standalone app, as a guest', path: APP_ALONE, token: null },
  { name: 'the embedded feed, signed in', path: '/', token: 'viewer-token' },
])(
  'the feed’s first picture loads no other feature, and the theatre follows when idle: $name',
  async ({ path, token }) => {
    const page = await openPage(browser, 'portrait', 1);
    const requested = recordRequests(page);
    const offenders = () => describeOffenders(requested.flatMap((file) => forbiddenByChunk.get(file) ?? []));
    await page.addInitScript(HOLD_IDLE_CALLBACKS);
    if (token) await page.addInitScript(`localStorage.setItem('${TOKEN_KEY}', '${token}')`);
    await page.goto(service.origin + path);
    await hasPicture(page, 'discovery-feed-screen');
    expect(offenders()).toBe('');

    await page.evaluate('becomeIdle()');
    await expect.poll(offenders).toContain('app/screens/theatre/index.ts');
  },
);

it('Theatre: plays the video while the side queries hang', async () => {
  const page = await openPage(browser, 'portrait', 1);
  await page.route('**/gql', (route) => {
    if (!route.request().postData()?.includes('"operationName":"Chat')) void route.continue();
  });
  await page.goto(`${service.origin}/theatre/orla`);
  await hasPicture(page, 'theatre-player');
});

it('Theatre: preloads no rendition that is too large for the player', async () => {
  const page = await (await browser.newContext({ viewport: { width: 390, height: 844 } })).newPage();
  await page.addInitScript(HOLD_VIDEO_SIZES);
  const requested = recordRequests(page);
  await page.goto(service.origin + APP_ALONE);
  await hasPicture(page, 'discovery-feed-screen');
  await page.getByTestId('feed-stream-orla').click({ position: { x: 190, y: 100 } });
  await hasPicture(page, 'theatre-player');
  expect(requested.filter((path) => /^\/media\/.*landscape-720p/.test(path))).toEqual([]);
});

it('Theatre: goes on with the stream that a card plays when its theatre opens', async () => {
  const page = await openPage(browser, 'portrait', 1);
  await page.goto(service.origin + APP_ALONE);
  await hasPicture(page, 'discovery-feed-screen');
  const card = page.locator('[data-testid^="feed-stream-"]').first();
  const login = (await card.getAttribute('data-testid'))?.replace('feed-stream-', '');
  const requested = recordRequests(page);
  await card.click({ position: { x: 190, y: 100 } });
  await hasPicture(page, 'theatre-player');
  expect(requested.filter((path) => path.endsWith(`/hls/${login}.m3u8`))).toEqual([]);
});

it('Theatre: doesn’t keep to the low quality of the card whose stream it takes over', async () => {
  service.control('set-flags', { pemmaro_feed_android_quality_cap: true });
  const phone = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2 };
  const page = await (await browser.newContext(phone)).newPage();
  const linesOf = (testId: string) => () =>
    page.evaluate(`document.querySelector('[data-testid="${testId}"] video')?.videoHeight`);
  await page.goto(service.origin + APP_ALONE);
  await expect.poll(linesOf('discovery-feed-screen')).toBe(360);
  await page.getByTestId('feed-stream-orla').click({ position: { x: 190, y: 100 } });
  await expect.poll(linesOf('theatre-player')).toBe(720);
});
