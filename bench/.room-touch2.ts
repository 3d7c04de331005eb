/**
 * Checks how the list moves and pauses under three synthesized gestures and one raw touch drag,
 * over 60 lines of chat that no longer grow. Each recording starts before its gesture and prints
 * only the samples where the distance to the end or the paused state changed.
 */
export default async ({ page, service, record, wait }: any) => {
  for (let i = 0; i < 60; i++) service.control('chat-say', { channel: 'orla', login: 'mira', text: `line ${i}` });
  await wait(1000);
  const touch = await page.context().newCDPSession(page);
  for (const opts of [{ gestureSourceType: 'touch', yDistance: 200 }, { gestureSourceType: 'touch', yDistance: -100 }, { gestureSourceType: 'mouse', yDistance: 200 }]) {
    const rec = record(1500);
    await touch.send('Input.synthesizeScrollGesture', { x: 200, y: 300, speed: 800, ...opts });
    const l = await rec;
    console.log(JSON.stringify(opts), l.filter((s: any, i: number) => i === 0 || s.end !== l[i-1].end || s.paused !== l[i-1].paused).slice(0,12).map((s: any) => `${s.t} end=${s.end} p=${s.paused}`).join(' | '));
  }
  // raw touches
  const rec = record(1500);
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 200, y: 300 }] });
  // Sends 22 moves, from 300 to 510, at least 16 ms apart: a downward drag of 210 px.
  for (let y = 300; y < 520; y += 10) { await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: 200, y }] }); await wait(16); }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  const l = await rec;
  console.log('raw', l.filter((s: any, i: number) => i === 0 || s.end !== l[i-1].end || s.paused !== l[i-1].paused).slice(0,30).map((s: any) => `${s.t} end=${s.end} p=${s.paused}`).join(' | '));
  // Lists the styles of the list and its ancestors, because an ancestor's `touch-action` can
  // restrict a gesture too. The loop ends when the root element has no parent.
  console.log(await page.evaluate(() => { const out: any[] = []; let e: any = document.querySelector('[data-testid="chat-message-list"]'); while (e) { out.push([e.dataset?.testid, getComputedStyle(e).touchAction, getComputedStyle(e).overflowY]); e = e.parentElement; } return JSON.stringify(out); }));
};
