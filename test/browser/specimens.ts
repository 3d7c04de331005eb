import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { type Service, startService } from '../../service';
import { sendFrom } from '../../tools/serve';
import { openBrowser, type SIZES } from './browser';
import { closeTestPages, openTestPage } from './contexts';

/**
 * The specimens of the pages' design system, for the tests of a file. A release build leaves them out, so this makes a
 * development build. Each test fails on an error that its pages threw.
 */
export function withSpecimens() {
  let service: Service;
  let browser: Browser;
  const outDir = mkdtempSync(join(tmpdir(), 'specimens-'));
  const thrown: string[] = [];
  beforeAll(async () => {
    await build({
      configFile: 'vite.portals.config.ts',
      mode: 'development',
      logLevel: 'error',
      build: { outDir, emptyOutDir: true },
    });
    const portalDocument = () => readFileSync(join(outDir, 'index.html'), 'utf8');
    [service, browser] = await Promise.all([
      startService({ port: 0, portalDocument, fallback: sendFrom(outDir) }),
      openBrowser(),
    ]);
  });
  afterEach(async () => {
    await closeTestPages(browser);
    expect(thrown.splice(0)).toEqual([]);
  });
  afterAll(async () => {
    await service?.close();
    rmSync(outDir, { recursive: true });
  });
  return {
    /** Opens the page with its settings, such as `only=Button&theme=light&dir=rtl`. */
    async open(query: string, size?: keyof typeof SIZES): Promise<Page> {
      const page = await openTestPage(browser, service.origin, size);
      page.on('pageerror', (error) => thrown.push(String(error)));
      await page.goto(`${service.origin}/wv/dev-only-page?${query}`);
      await page.locator('main section').first().waitFor();
      // A font that comes later would change the sizes that the tests measure.
      await page.evaluate(() => document.fonts.ready);
      return page;
    },
  };
}
