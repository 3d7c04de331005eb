/**
 * Screenshots a running app: `npm run see /path picture.png [portrait|landscape|tablet|desk] ["Text to tap" …]`.
 * Prints the page's warnings and errors.
 */
import { launchBrowser, openPage, type SIZES } from '../test/browser/browser';

const [path = '/', picture = 'see.png', size = 'portrait', ...taps] = process.argv.slice(2);
const browser = await launchBrowser();
const page = await openPage(browser, size as keyof typeof SIZES);
page.on('console', (message) => {
  if (['warning', 'error'].includes(message.type())) console.log(`[${message.type()}] ${message.text()}`);
});
page.on('pageerror', (error) => console.log(`[thrown] ${error.stack}`));
await page.goto(new URL(path, process.env.ORIGIN ?? 'http://127.0.0.1:5173').href);
// The first start compiles; then images and video take a moment.
await page
  .waitForFunction(() => document.querySelector('[data-testid], iframe, h1'), null, { timeout: 30_000 })
  .catch(() => {});
await page.waitForTimeout(Number(process.env.WAIT) || 2000);
for (const text of taps) {
  await page.getByText(text).first().click();
  await page.waitForTimeout(1500);
}
await page.screenshot({ path: picture });
await browser.close();
