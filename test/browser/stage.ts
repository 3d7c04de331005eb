import type { Browser, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import type { Service } from '../../service';
import { openBrowser, type SIZES } from './browser';
import { serveBuiltPage } from './built-page';
import { closeTestPages, openTestPage } from './contexts';

const PAGE = 'test/stage/index.html';

/** The stage page of the components, for the tests of a file. Each test fails on an error that its pages threw. */
export function withStage() {
  let service: Service;
  let browser: Browser;
  const thrown: string[] = [];
  beforeAll(async () => {
    [service, browser] = await Promise.all([serveBuiltPage(PAGE), openBrowser()]);
  });
  afterEach(async () => {
    await closeTestPages(browser);
    expect(thrown.splice(0)).toEqual([]);
  });
  afterAll(() => service?.close());
  return {
    /** Opens the page with its settings, such as `only=Button&theme=light&dir=rtl`. */
    async open(query: string, size?: keyof typeof SIZES): Promise<Page> {
      const page = await openTestPage(browser, service.origin, size);
      page.on('pageerror', (error) => thrown.push(String(error)));
      await page.goto(`${service.origin}/${PAGE}?${query}`);
      await page.getByRole('main').waitFor();
      return page;
    },
  };
}
