import type { Page } from 'playwright-core';

/**
 * Starts to count a page's processor time, in scripts or in all of its main thread. The returned function reads it, in
 * seconds. Unlike wall time, it doesn't grow on a busy machine.
 */
export async function countCpuTime(
  page: Page,
  metric: 'ScriptDuration' | 'TaskDuration' = 'ScriptDuration',
): Promise<() => Promise<number>> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const read = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === metric)?.value ?? 0;
  };
  const before = await read();
  return async () => (await read()) - before;
}
