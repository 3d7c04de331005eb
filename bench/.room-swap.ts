/**
 * Logs how the composer's top edge moves as the field and the tray are clicked in turn, while chat
 * lines keep arriving. Each `track` starts before its click and is awaited after it, so that its
 * 900 ms window includes the first frames of the change.
 */
export default async ({ page, service, record, wait }: any) => {
  const track = (ms: number) => page.evaluate((ms: number) => new Promise<any>((done) => {
    const el = document.querySelector('[data-testid="composer"]') as HTMLElement; const out: any[] = []; const start = performance.now();
    // Adds a pair of time and position only when the position differs from the last one, so a
    // composer that stays still gives a single entry.
    const tick = () => { const y = el.getBoundingClientRect().top; if (!out.length || out.at(-1)[1] !== y) out.push([Math.round(performance.now() - start), y]); performance.now() - start < ms ? requestAnimationFrame(() => { const c = new MessageChannel(); c.port1.onmessage = tick; c.port2.postMessage(0); }) : done(out); };
    tick();
  }), ms);
  service.control('chat-flood', { channel: 'orla', rate: 20, seconds: 60 });
  await wait(500);
  let t = track(900); await page.getByPlaceholder('Say something').click(); console.log('focus', JSON.stringify(await t));
  await page.screenshot({ path: '/tmp/room/kb.png' });
  t = track(900); await page.getByText('Tray').click(); console.log('to tray', JSON.stringify(await t));
  await page.screenshot({ path: '/tmp/room/tray.png' });
  t = track(900); await page.getByPlaceholder('Say something').click(); console.log('to keyboard', JSON.stringify(await t));
  t = track(900); await page.getByText('Tray').click(); console.log('to tray', JSON.stringify(await t));
  t = track(900); await page.getByText('Tray').click(); console.log('close', JSON.stringify(await t));
  const r = await record(500); console.log(r.at(-1));
};
