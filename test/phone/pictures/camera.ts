import { mkdirSync, readdirSync } from 'node:fs';
import { dirname, join, parse } from 'node:path';
import type { Page } from 'playwright-core';
import { openBrowser, openPage } from '../../browser/browser';
import type { Phone } from '../phone';
import { markupOf } from './markup';

const ORIGIN = 'http://phone.test';

/** Opens the page that shows a phone's screen. Its fonts and the bundle's pictures come from the project's folder. */
async function openScreen(): Promise<Page> {
  const page = await openPage(await openBrowser());
  await page.route('**', async (route) => {
    const { origin, pathname } = new URL(route.request().url());
    // From another origin, a browser may not load the service's images by itself.
    if (origin !== ORIGIN) return route.fulfill({ response: await route.fetch() });
    // As the app's build resolves the packages of its fonts.
    return route.fulfill({ path: join('.', pathname.replace('/browser/@', '/node_modules/@')) });
  });
  await page.goto(`${ORIGIN}/test/phone/pictures/page.html`);
  return page;
}

let opened: Promise<Page> | undefined;

const RESOURCES = 'dist/android/res/drawable-mdpi';

/** Android finds a picture of the bundle by its name, iOS by its path. */
function pathOf(uri: string): string {
  if (uri.startsWith('file://')) return `/${uri.replace('file://', 'dist/ios/script')}`;
  const file = readdirSync(RESOURCES).find((name) => parse(name).name === uri);
  return `/${RESOURCES}/${file}`;
}

/** Writes a picture of what the phone shows. */
export async function takePicture({ root, window, addressOf }: Phone, file: string): Promise<void> {
  opened ??= openScreen();
  const page = await opened;
  await page.setViewportSize(window);
  const html = markupOf(root, (uri) => {
    if (uri.startsWith('data:')) return uri;
    return /^https?:/.test(uri) ? (addressOf(uri) ?? '') : pathOf(uri);
  });
  await page.evaluate(async (screen) => {
    document.body.innerHTML = screen;
    await document.fonts.ready;
    await Promise.all([...document.images].map((image) => image.decode().catch(() => {})));
  }, html);
  mkdirSync(dirname(file), { recursive: true });
  await page.screenshot({ path: file });
}
