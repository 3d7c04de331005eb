import type { Browser, Page } from 'playwright-core';
import { createServer, type ViteDevServer } from 'vite';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { launchBrowser, openPage, type SIZES } from './browser';

/** The stage page of the components, for the tests of a file. Each test fails on an error that its pages threw. */
export function withStage(name: string) {
  let server: ViteDevServer;
  let browser: Browser;
  const thrown: string[] = [];
  beforeAll(async () => {
    const options = {
      // A separate cache, or it would wipe that of a server running in parallel.
      cacheDir: `.cache/${name}`,
      logLevel: 'error',
      server: { host: '127.0.0.1', port: 0, hmr: false },
    } as const;
    [server, browser] = await Promise.all([createServer(options), launchBrowser()]);
    await server.listen();
  });
  afterEach(async () => {
    for (const context of browser.contexts()) await context.close();
    expect(thrown.splice(0)).toEqual([]);
  });
  afterAll(async () => {
    await browser?.close();
    await server?.close();
  });
  return {
    /** Opens the page with its settings, such as `only=Button&theme=light&dir=rtl`. */
    async open(query: string, size?: keyof typeof SIZES): Promise<Page> {
      const page = await openPage(browser, size, 1);
      page.on('pageerror', (error) => thrown.push(String(error)));
      await page.goto(`${server.resolvedUrls?.local[0]}test/stage/?${query}`);
      await page.getByRole('main').waitFor();
      return page;
    },
  };
}
