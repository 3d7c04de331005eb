/**
 * Traces 6 s of a chat flood and prints the 45 trace event names that took the most time per
 * flush. A flush is a change of the store's `lines`, marked in the page so that the trace can
 * count it and show which thread to sum.
 */
export default async ({ page, service, record, wait }: any) => {
  service.control('chat-flood', { channel: 'orla', rate: 50, seconds: 20 });
  await wait(5000);
  const browser = page.context().browser();
  await page.evaluate(`let lines = chatStore.getState().lines; chatStore.subscribe((s) => { if (s.lines !== lines) performance.mark('flush'); lines = s.lines; })`);
  await browser.startTracing(page, { categories: ['toplevel', 'devtools.timeline', 'blink.user_timing', 'disabled-by-default-devtools.timeline', 'v8'] });
  await wait(6000);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing()));
  const f = traceEvents.filter((e: any) => e.name === 'flush'); const { pid, tid } = f[0];
  const t = new Map<string, number>(); const n = new Map<string, number>();
  // Nested events each add their full duration, so the printed rows overlap and don't add up to a
  // total.
  for (const e of traceEvents) if (e.pid === pid && e.tid === tid && e.dur) { t.set(e.name, (t.get(e.name) ?? 0) + (e.tdur ?? e.dur)); n.set(e.name, (n.get(e.name) ?? 0) + 1); }
  console.log('flushes', f.length); console.log([...t].sort((a, b) => b[1] - a[1]).slice(0, 45).map(([k, v]) => `${(v / 1000 / f.length).toFixed(2)} ms ×${(n.get(k)! / f.length).toFixed(1)} ${k}`).join('\n'));
};
