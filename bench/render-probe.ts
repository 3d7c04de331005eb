import type { Page } from 'playwright-core';
import { build } from 'vite';
import { report } from './harness';
import { COUNT_RENDERED_ROWS } from './rendered-rows';

/** Builds the app unminified, with the modules that match `chunk.test` in a chunk of their own. */
export async function buildForProbe(outDir: string, chunk: { name: string; test: RegExp }): Promise<void> {
  const groups = [{ ...chunk, includeDependenciesRecursively: false }];
  const output = { strictExecutionOrder: true, codeSplitting: { groups } };
  await build({ logLevel: 'error', build: { outDir, minify: false, rolldownOptions: { output } } });
}

/**
 * A script to run in the page before the app. It counts the renders of the named components in `renders`, and keeps
 * the pending timers that code of the named chunk has set in `chunkTimers`. It needs `buildForProbe`.
 */
export const renderProbe = (components: readonly string[], chunk: string): string => `(() => {
  const timers = (globalThis.chunkTimers = new Set());
  for (const kind of ['Timeout', 'Interval']) {
    const [set, clear] = [globalThis['set' + kind], globalThis['clear' + kind]];
    globalThis['set' + kind] = (run, ms, ...rest) => {
      const id = set(() => { if (kind === 'Timeout') timers.delete(id); run(...rest); }, ms);
      if (new Error().stack.includes('/${chunk}-')) timers.add(id);
      return id;
    };
    globalThis['clear' + kind] = (id) => { timers.delete(id); clear(id); };
  }
  const renders = (globalThis.renders = {});
  globalThis.resetRenders = () => { for (const name of ${JSON.stringify(components)}) renders[name] = 0; };
  resetRenders();
  const hooks = {};
  const visit = (fiber) => {
    for (; fiber; fiber = fiber.sibling) {
      const name = fiber.type?.name;
      if (name in renders && hooks[name] !== fiber.memoizedState) {
        hooks[name] = fiber.memoizedState;
        renders[name]++;
      }
      visit(fiber.child);
    }
  };
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = { supportsFiber: true, inject: () => 1, onCommitFiberRoot: (_, root) => visit(root.current) };
})()`;

/** Reports the renders that `renderProbe` counts while `run` runs, and how many of chat's rows rendered. */
export async function reportRenders(page: Page, during: string, run: () => Promise<void>): Promise<void> {
  await page.evaluate(`${COUNT_RENDERED_ROWS}; resetRenders()`);
  await run();
  report(`renders during ${during}`, await page.evaluate<string>('JSON.stringify(renders)'));
  report('  transcript rows', await page.evaluate<string>(COUNT_RENDERED_ROWS));
}
