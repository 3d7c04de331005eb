/*
 * Profiles the page for 8 s during a flood of 50 chat lines a second and prints the costs per
 * flush. The first 5 s are left out of the measurement, and both parts fit in the flood's 20 s.
 * The divisor 40 assumes a flush each 200 ms, so it has to change along with the 8 s.
 */
import { writeFileSync } from 'node:fs';
import { launchBrowser, openPage } from '../test/browser/browser';
export default async ({ page, service, record, wait }: any) => {
  service.control('chat-flood', { channel: 'orla', rate: 50, seconds: 20 });
  await wait(5000);
  const cdp = await page.context().newCDPSession(page);
  await cdp.send('Profiler.enable'); await cdp.send('Profiler.setSamplingInterval', { interval: 200 });
  await cdp.send('Performance.enable');
  const m = async () => Object.fromEntries((await cdp.send('Performance.getMetrics')).metrics.map((x: any) => [x.name, x.value]));
  const a = await m();
  await cdp.send('Profiler.start'); await wait(8000);
  const { profile } = await cdp.send('Profiler.stop');
  const b = await m();
  // Durations are running totals in seconds, hence the difference of two readings: 2 s more is 2 ×
  // 1000 / 40 = 50 ms a flush. Counts are not divided.
  for (const k of ['TaskDuration', 'ScriptDuration', 'LayoutDuration', 'RecalcStyleDuration', 'LayoutCount', 'RecalcStyleCount']) console.log(k, ((b[k] - a[k]) * (k.endsWith('Count') ? 1 : 1000 / 40)).toFixed(1), k.endsWith('Count') ? 'in 40 flushes' : 'ms a flush');
  const self = new Map<string, number>(); const byId = new Map(profile.nodes.map((n: any) => [n.id, n]));
  const parent = new Map<number, number>(); for (const n of profile.nodes) for (const c of n.children ?? []) parent.set(c, n.id);
  const total = new Map<string, number>();
  profile.samples.forEach((id: number, i: number) => {
    const dt = profile.timeDeltas[i]; const n: any = byId.get(id);
    const name = (x: any) => `${x.callFrame.functionName || '(anon)'}:${x.callFrame.lineNumber}`;
    self.set(name(n), (self.get(name(n)) ?? 0) + dt);
    const seen = new Set<string>(); let at: number | undefined = id;
    // Walks from the sampled node up to the root. `seen` keeps a recursive function from being
    // charged twice for one sample.
    while (at !== undefined) { const k = name(byId.get(at)); if (!seen.has(k)) { seen.add(k); total.set(k, (total.get(k) ?? 0) + dt); } at = parent.get(at); }
  });
  const top = (m: Map<string, number>, n: number) => [...m].sort((a, b) => b[1] - a[1]).slice(0, n).map(([k, v]) => `${(v / 1000 / 40).toFixed(2)} ms  ${k}`).join('\n');
  console.log('SELF per flush\n' + top(self, 40)); console.log('TOTAL per flush\n' + top(total, 70));
};
