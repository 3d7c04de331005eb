/**
 * A phone that sleeps stops its timers. Those of `clock()` make up for that, whatever their length; the global
 * `setTimeout` and `setInterval` don't. Prints each of them whose delay isn't a constant of less than a minute, and
 * exits with 1.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { traverse } from '@babel/core';
import { modulesIn } from './modules';
import { parseModule } from './parse-module';

const LIMIT_MS = 60_000;
const GLOBAL_TIMER = /^((globalThis|window|global)\.)?set(Timeout|Interval)$/;
/** The clock itself. */
const CLOCK = 'app/platform/ports/clock.ts';

/** The lines of the global timers that may stall. */
export function stallingTimersIn(code: string): number[] {
  const lines: number[] = [];
  const module = parseModule(code);
  if (!module) return lines;
  traverse(module, {
    CallExpression(path) {
      const delay = path.get('arguments')[1];
      if (!delay || !GLOBAL_TIMER.test(path.get('callee').toString())) return;
      const { confident, value } = delay.evaluate();
      if (!confident || !(value < LIMIT_MS)) lines.push(path.node.loc?.start.line ?? 0);
    },
  });
  return lines;
}

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  let faults = 0;
  for (const file of modulesIn('app', 'native')) {
    const code = readFileSync(file, 'utf8');
    if (file === CLOCK || /\.test\.tsx?$/.test(file) || !/\bset(Timeout|Interval)\(/.test(code)) continue;
    for (const line of stallingTimersIn(code)) {
      faults++;
      console.error(`${file}:${line} may stall while the phone sleeps: use the timers of clock()`);
    }
  }
  if (faults > 0) process.exit(1);
  console.log('timers: none that stalls');
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
