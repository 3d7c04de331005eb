// exploration: builds the stage and drives it
import { createReadStream, existsSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';
import { startService } from '../service';
import { createWorld } from '../service/world';
import { launchBrowser, openPage } from '../test/browser/browser';

const out = '/tmp/room/stage';
// With NOBUILD set, the stage that an earlier run left in `out` is used again. Without minifying,
// function names stay readable in profiles and stack traces.
if (!process.env.NOBUILD) await build({ logLevel: 'error', build: { outDir: out, emptyOutDir: true, minify: false, rolldownOptions: { input: 'test/stage/chat.html' } } });
const service = await startService({ port: 0, world: createWorld(), fallback(request, response) {
  // The request holds only a path, so parsing needs a dummy base. `pathname` drops the query,
  // which is not part of the file's name.
  const path = new URL(request.url ?? '/', 'http://x').pathname;
  const file = join(out, path);
  if (!existsSync(file)) { response.writeHead(404).end(); return; }
  response.writeHead(200, { 'Content-Type': file.endsWith('.html') ? 'text/html' : file.endsWith('.js') ? 'text/javascript' : file.endsWith('.css') ? 'text/css' : 'application/octet-stream' });
  createReadStream(file).pipe(response);
} });
const browser = await launchBrowser();
const page = await openPage(browser, 'portrait');
page.on('pageerror', (e) => console.log(`[thrown] ${e.message} ${e.stack}`));
page.on('console', (m) => { if (m.type() !== 'info' && m.type() !== 'debug') console.log(`[${m.type()}] ${m.text().slice(0, 400)}`); });
// Functions given to `page.evaluate` run from their source text in the page, where a `__name`
// helper that they call must exist; this one returns its argument.
await page.addInitScript('globalThis.__name = (f) => f');
await page.goto(`${service.origin}/test/stage/chat.html${process.env.QUERY ?? ''}`);
await page.getByTestId('chat-message-list').waitFor();
const wait = (ms: number) => page.waitForTimeout(ms);
/**
 * Samples the list about once a frame. The first sample is taken at once, and the last at or after
 * `ms`.
 */
async function record(ms: number) {
  return page.evaluate((ms) => new Promise<any>((done) => {
    const list = document.querySelector('[data-testid="chat-message-list"]') as HTMLElement;
    const samples: any[] = [];
    const start = performance.now();
    // The message arrives as a task of its own after the frame callback, normally once the frame
    // is painted, so `tick` measures what was shown.
    const afterPaint = (run: any) => requestAnimationFrame(() => { const c = new MessageChannel(); c.port1.onmessage = run; c.port2.postMessage(0); });
    const rows = () => [...list.querySelectorAll('[data-testid="stage-line"]')];
    const tick = () => {
      const box = list.getBoundingClientRect();
      const visible = rows().map((r) => ({ text: r.textContent, top: r.getBoundingClientRect().top })).filter((r) => r.top > box.top && r.top < box.bottom).sort((a, b) => a.top - b.top);
      // `end` is the distance left to the bottom: 1000 px of content in a 400 px list scrolled to
      // 500 leaves 100.
      samples.push({ t: Math.round(performance.now() - start), end: Math.round(list.scrollHeight - list.clientHeight - list.scrollTop), top: list.scrollTop, h: list.scrollHeight, first: visible[0]?.text, at: visible[0]?.top, last: visible.at(-1)?.text, paused: (globalThis as any).chatStore.getState().paused, n: visible.length });
      if (performance.now() - start < ms) afterPaint(tick); else done(samples);
    };
    tick();
  }), ms);
}
const scenario = process.argv[2] ?? 'live';
// The argument `hold` loads `./.room-hold.ts`, whose default export gets these four tools.
await import(`./.room-${scenario}.ts`).then((m) => m.default({ page, service, record, wait }));
await page.screenshot({ path: `/tmp/room/${scenario}.png` });
await browser.close(); await service.close(); process.exit(0);
