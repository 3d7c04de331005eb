import type { Page } from 'playwright-core';

/**
 * Starts to count the seconds of processor time that a page uses, in scripts or for everything on its main thread.
 * Unlike wall time, a busy machine doesn't inflate them.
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
