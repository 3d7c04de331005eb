/**
 * Compares how the chat list reacts to an upward wheel of 300 px from real input and from a
 * synthetic event, each right after twelve notices are pushed in one go. The 14 rounds alternate,
 * even ones synthetic, on a slowed CPU. `record` starts before the notices, so its samples cover
 * both the push and the scroll, and `loadNewest` runs before the next round adds lines.
 */
export default async ({ page, service, record, wait }: any) => {
  const cdp = await page.context().newCDPSession(page);
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: Number(process.env.RATE ?? 6) });
  let said = 0;
  const talk = (n: number) => { for (let i = 0; i < n; i++) { said++; service.control('chat-say', { channel: 'orla', login: ['mira','ben','ada'][said % 3], text: `${said} ${'and so on '.repeat((said * 7) % 19)}` }); } };
  await page.mouse.move(200, 300);
  for (let round = 0; round < 14; round++) {
    talk(round === 0 ? 170 : 20);
    await page.getByText(`: ${said} `).waitFor();
    if (process.env.REST) await wait(Number(process.env.REST));
    const rec = record(1200);
    const real = round % 2 === 1;
    await page.evaluate((real: boolean) => {
      const store = (globalThis as any).chatStore;
      for (let line = 0; line < 12; line++) store.getState().pushNotice(`Notice ${line}`);
      if (real) return;
      const list = document.querySelector('[data-testid=chat-message-list]') as any;
      const e = new WheelEvent('wheel', { deltaY: -300, bubbles: true, cancelable: true });
      list.dispatchEvent(e);
      // A wheel event made by script has no default scroll, so the list is scrolled here unless a
      // handler cancelled the event.
      if (!e.defaultPrevented) list.scrollBy(0, -300); else console.warn('prevented');
    }, real);
    if (real) await page.mouse.wheel(0, -300);
    const l = await rec;
    const moves = l.filter((s: any, i: number) => i === 0 || s.top !== l[i-1].top || s.paused !== l[i-1].paused || s.h !== l[i-1].h);
    console.log(`round ${round} ${real ? 'real' : 'synthetic'}`, moves.map((s: any) => `${s.t}:top=${Math.round(s.top)},end=${s.end},p=${s.paused ? 1 : 0}`).join(' '));
    await page.evaluate(() => (globalThis as any).chatStore.getState().loadNewest());
    await wait(400);
  }
};
