/*
 * Takes a screenshot of a page on a local server that must already be running, and a second one
 * after clicking the first textbox, if there is one. Four optional arguments set the size, output,
 * path and wait by position.
 */
import { launchBrowser, openPage } from '../test/browser/browser';
const [size = 'portrait', out = '/tmp/room/theatre.png', path = '/theatre/orla?keyboard', wait = '12000'] = process.argv.slice(2);
const browser = await launchBrowser();
const page = await openPage(browser, size as never);
page.on('console', (m) => { if (['error', 'warning'].includes(m.type())) console.log(`[${m.type()}] ${m.text().slice(0, 300)}`); });
page.on('pageerror', (e) => console.log(`[thrown] ${e.message} ${e.stack?.slice(0, 600)}`));
await page.addInitScript("localStorage.setItem('keys/tv.vexora.rn.auth', 'viewer-token')");
await page.goto(new URL(path, 'http://127.0.0.1:5110').href);
await page.waitForTimeout(Number(wait));
await page.screenshot({ path: out });
const field = page.getByRole('textbox').first();
// `theatre.png` becomes `theatre-kb.png`; an output name without `.png` would overwrite the first
// picture.
if (await field.count()) { await field.click(); await page.waitForTimeout(800); await page.screenshot({ path: out.replace('.png', '-kb.png') }); }
await browser.close();
