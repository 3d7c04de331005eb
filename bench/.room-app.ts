import { existsSync, readFileSync, statSync } from 'node:fs';
import { extname, join } from 'node:path';
import { build } from 'vite';
import { startService } from '../service';
import { createWorld } from '../service/world';
import { launchBrowser, openPage } from '../test/browser/browser';
const out = '/tmp/room/app';
if (!process.env.NOBUILD) await build({ logLevel: 'error', build: { outDir: out, emptyOutDir: true } });
const types: any = { '.js': 'text/javascript', '.css': 'text/css', '.html': 'text/html', '.svg': 'image/svg+xml', '.woff2': 'font/woff2' };
const service = await startService({ port: 0, world: createWorld({ isLively: true }), fallback(request, response) {
  let file = join(out, new URL(request.url ?? '/', 'http://x').pathname);
  if (!existsSync(file) || statSync(file).isDirectory()) file = join(out, 'index.html');
  response.writeHead(200, { 'Content-Type': types[extname(file)] ?? 'application/octet-stream' }).end(readFileSync(file));
} });
const [size = 'portrait', path = '/theatre/orla?keyboard'] = process.argv.slice(2);
const browser = await launchBrowser();
const page = await openPage(browser, size as never);
page.setDefaultTimeout(10000);
page.on('console', (m) => { if (['error', 'warning'].includes(m.type())) console.log(`[${m.type()}] ${m.text().slice(0, 300)}`); });
page.on('pageerror', (e) => console.log(`[thrown] ${e.message} ${e.stack?.slice(0, 600)}`));
await page.addInitScript("localStorage.setItem('keys/tv.vexora.rn.auth', 'viewer-token')");
await page.goto(service.origin + path);
await page.waitForTimeout(4000);
await page.screenshot({ path: '/tmp/room/theatre.png' });
console.log(page.url(), await page.evaluate(() => document.body.innerText.slice(0, 300))); await page.screenshot({ path: '/tmp/room/theatre2.png' });
const field = page.getByText('Send a message').first();
if (await field.count()) { await field.click().catch((e) => console.log(String(e).slice(0, 200))); await page.waitForTimeout(900); await page.screenshot({ path: '/tmp/room/theatre-kb.png' }); }
await browser.close(); await service.close(); process.exit(0);
