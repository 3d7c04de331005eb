/**
 * A phone that sleeps stops its timers, so a long one fires late and knows nothing of what came meanwhile. Prints each
 * `setTimeout` of a minute or more and exits with 1: `useDeadline` and `scheduleDeadline` keep the point in time.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { traverse } from '@babel/core';
import { modulesIn } from './modules';
import { parseModule } from './parse-module';

const LIMIT_MS = 60_000;

/** The lines of the long timers whose length is a constant of the module. */
export function longTimersIn(code: string): number[] {
  const lines: number[] = [];
  const module = parseModule(code);
  if (!module) return lines;
  traverse(module, {
    CallExpression(path) {
      const callee = path.get('callee');
      const name = callee.isMemberExpression() ? callee.get('property') : callee;
      const delay = path.get('arguments')[1];
      if (!delay || !(name as typeof path).isIdentifier({ name: 'setTimeout' })) return;
      const { confident, value } = delay.evaluate();
      if (confident && value >= LIMIT_MS) lines.push(path.node.loc?.start.line ?? 0);
    },
  });
  return lines;
}

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  let faults = 0;
  for (const file of modulesIn('app')) {
    const code = readFileSync(file, 'utf8');
    if (/\.test\.tsx?$/.test(file) || !code.includes('setTimeout(')) continue;
    for (const line of longTimersIn(code)) {
      faults++;
      console.error(`${file}:${line} waits a minute or more: use useDeadline or scheduleDeadline`);
    }
  }
  if (faults > 0) process.exit(1);
  console.log('timers: none of a minute or more');
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
