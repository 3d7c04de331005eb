/**
 * Traces what moves the chat list when twelve notices and a synthetic upward wheel arrive
 * together. Each round reloads the page, waits for one chat reader, fills the chat with 170 lines
 * and then works inside the page for 700 ms. Position samples from `note` and strings from the
 * store, scroll and scroll-call hooks go into one array, so they print in the order in which they
 * were noted.
 */
export default async ({ page, service, record, wait }: any) => {
  const cdp = await page.context().newCDPSession(page);
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: Number(process.env.RATE ?? 4) });
  let said = 0;
  const talk = (n: number) => { for (let i = 0; i < n; i++) { said++; service.control('chat-say', { channel: 'orla', login: ['mira','ben','ada'][said % 3], text: `${said} ${'and so on '.repeat((said * 7) % 19)}` }); } };
  for (let round = 0; round < 14; round++) {
    await page.reload();
    while (service.control('chat-readers', { channel: 'orla' }) !== 1) await wait(20);
    talk(170);
    await page.getByText(`: ${said} `).waitFor();
    const l = await page.evaluate(async ({ real, rest }: any) => {
      const afterPaint = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
      await afterPaint();
      const list = document.querySelector('[data-testid=chat-message-list]') as any;
      const store = (globalThis as any).chatStore;
      const out: any[] = [];
      // The first call picks the topmost line that starts below the list's top edge and keeps its
      // text in `ref`; later calls follow that line, with null as its position if it is gone.
      // `ref` and `start` are declared below, so `note` must not run before them.
      const note = () => { const rows = [...list.querySelectorAll('[data-testid=chat-line-text]')]; const box = list.getBoundingClientRect(); const r = ref ? rows.find((r: any) => r.textContent === ref) : rows.filter((r: any) => r.getBoundingClientRect().top > box.top).sort((a: any, b: any) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)[0]; ref ??= r?.textContent; out.push([Math.round(performance.now() - start), r ? Math.round((r as any).getBoundingClientRect().top) : null, Math.round(list.scrollTop), Math.round(list.scrollHeight), store.getState().paused]); };
      let ref: any; const start = performance.now();
      const T = () => Math.round(performance.now() - start);
      let was = store.getState();
      const off = store.subscribe((st: any) => { out.push(`store@${T()} lines${st.lines !== was.lines ? '*' : ''} p=${st.paused} top=${Math.round(list.scrollTop)}`); was = st; });
      list.addEventListener('scroll', () => out.push(`scroll@${T()} top=${Math.round(list.scrollTop)}`));
      // The original is bound before it is replaced. The slice drops the error's heading and this
      // wrapper, which leaves up to five callers.
      const proto = list.scrollTo.bind(list); list.scrollTo = (...a: any[]) => { out.push(`scrollTo@${T()} ${JSON.stringify(a)} ${new Error().stack?.split('\n').slice(2, 7).map((x) => x.trim().split(' ')[1]).join('<')}`); proto(...a); };
      const by = list.scrollBy.bind(list); list.scrollBy = (...a: any[]) => { out.push(`scrollBy@${T()} ${JSON.stringify(a)} ${new Error().stack?.split('\n').slice(2, 7).map((x) => x.trim().split(' ')[1]).join('<')}`); by(...a); };
      note();
      for (let line = 0; line < 12; line++) store.getState().pushNotice(`Notice ${line}`);
      const e = new WheelEvent('wheel', { deltaY: -300, bubbles: true, cancelable: true });
      list.dispatchEvent(e);
      if (!e.defaultPrevented) list.scrollBy(0, -300); else out.push('prevented');
      while (performance.now() - start < 700) { await afterPaint(); note(); }
      return out;
    }, {});
    // Event strings are all kept. A sample is dropped if it equals the entry before it in all but
    // time, so one that follows an event stays.
    const moves = l.filter((s: any, i: number) => typeof s === 'string' || i === 0 || JSON.stringify(s.slice(1)) !== JSON.stringify(l[i-1].slice(1)));
    console.log(`round ${round}`, moves.map((s: any) => JSON.stringify(s)).join('\n   '));
  }
};
