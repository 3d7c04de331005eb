import type { Browser, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import type { Service } from '../../service';
import { serveBuiltApp } from '../../tools/serve';
import { launchBrowser, openPage, type SIZES } from './browser';

/** The standalone app at its feed. "/" is the shell, which embeds the surfaces as a phone's host does. */
export const APP_ALONE = '/?surface=VexoraRN';

/** One service and one browser for the tests of a file. Each test fails on an error that its pages threw. */
export function withApp() {
  const app = {} as {
    service: Service;
    browser: Browser;
    open(path?: string, size?: keyof typeof SIZES): Promise<Page>;
  };
  const thrown: string[] = [];
  beforeAll(async () => {
    [app.service, app.browser] = await Promise.all([serveBuiltApp({ port: 0 }), launchBrowser()]);
    app.open = async (path = APP_ALONE, size = 'portrait') => {
      const page = await openPage(app.browser, size);
      page.on('pageerror', (error) => thrown.push(String(error.stack)));
      await page.goto(app.service.origin + path);
      return page;
    };
  });
  afterEach(async () => {
    for (const context of app.browser.contexts()) await context.close();
    expect(thrown.splice(0)).toEqual([]);
  });
  afterAll(async () => {
    await app.browser?.close();
    await app.service?.close();
  });
  return app;
}
