import type { Browser, Page } from 'playwright-core';

interface TraceEvent {
  name: string;
  ph: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  /** CPU time, which a busy machine doesn't inflate. */
  tdur?: number;
  args?: object;
}

const START_MARK = 'trace-start';

/** Returns the trace events of the page's main thread during `act`. */
export async function traceMainThread(browser: Browser, page: Page, act: () => Promise<unknown>) {
  await browser.startTracing(page, { categories: ['toplevel', 'blink.user_timing'] });
  await page.evaluate(`performance.mark('${START_MARK}')`);
  await act();
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  const start = traceEvents.find(({ name }) => name === START_MARK);
  if (!start) throw new Error('The trace has no events of the page');
  return traceEvents.filter(({ pid, tid }) => pid === start.pid && tid === start.tid);
}

export const tasksOf = (events: readonly TraceEvent[]): TraceEvent[] =>
  events.filter(({ name, dur }) => name === 'ThreadControllerImpl::RunTask' && dur);

export const cpuMsOf = ({ dur = 0, tdur = dur }: TraceEvent): number => tdur / 1000;

/** Sets a performance mark at each flush of the mounted transcript's store. Runs in the page. */
export const MARK_FLUSHES = `{
  const list = document.querySelector('[data-testid=chat-message-list]');
  let fiber = list[Object.keys(list).find((key) => key.startsWith('__reactFiber'))];
  while (!fiber.memoizedProps?.chatStore) fiber = fiber.return;
  fiber.memoizedProps.chatStore.subscribe((state, before) => {
    if (state.lines !== before.lines) performance.mark('flush');
  });
}`;

const isFromSocket = ({ name, args }: TraceEvent) =>
  name === 'Receive mojo message' && JSON.stringify(args).includes('WebSocketClient');

const contains = ({ ts, dur = 0 }: TraceEvent, event: TraceEvent) => ts <= event.ts && event.ts <= ts + dur;

const sumCpuMs = (tasks: readonly TraceEvent[]) => tasks.reduce((total, task) => total + cpuMsOf(task), 0);

/**
 * CPU milliseconds from each flush to the next: script, layout and painting. `receiving` is the part of them in which
 * the page took the next flush's lines from the socket. Needs `MARK_FLUSHES`.
 */
export function flushTimes(events: readonly TraceEvent[]): { all: number; receiving: number }[] {
  const flushes = events.filter(({ name, ph }) => name === 'flush' && ph !== 'E').sort((a, b) => a.ts - b.ts);
  const tasks = tasksOf(events);
  const starts = flushes.map((flush) => (tasks.find((task) => contains(task, flush)) ?? flush).ts);
  const arrivals = events.filter(isFromSocket);
  const receives = (task: TraceEvent) => arrivals.some((arrival) => contains(task, arrival));
  return starts.slice(0, -1).map((start, at) => {
    const own = tasks.filter(({ ts }) => ts >= start && ts < (starts[at + 1] as number));
    return { all: sumCpuMs(own), receiving: sumCpuMs(own.filter(receives)) };
  });
}
