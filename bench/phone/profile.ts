/**
 * Sums up profiles of `npm run bench phone`: the share of the app's time that each function took, by itself and with all
 * that it called. What the engine did for a function, such as collecting garbage, counts for that function.
 *
 *   npx tsx bench/phone/profile.ts FOLDER/tap.json …
 *   MAP=FILE      the bytecode's source map; by default that of the last build
 *   BELOW=NAME    counts only what this function called
 *   ROWS=40
 */
import { readFileSync } from 'node:fs';
import { SourceMap, type SourceMapping } from 'node:module';

const { MAP = 'dist/android/bytecode.map', BELOW, ROWS = '40' } = process.env;

interface StackFrame {
  name: string;
  /** The script's file; none for a native function. */
  url?: string;
  parent?: number;
  funcVirtAddr: string;
  offset: string;
}

interface Profile {
  samples: { sf: number }[];
  stackFrames: Record<number, StackFrame>;
}

const PHONE = 'the simulated phone';
const map = new SourceMap(JSON.parse(readFileSync(MAP, 'utf8')));
const findSource = (address: number): Partial<SourceMapping> => map.findEntry(0, address);

/** The function's name and source. Null for what belongs to its caller. */
function nameOf({ name, url, funcVirtAddr, offset }: StackFrame): string | null {
  if (!url) return null;
  if (url.endsWith('script.js')) return PHONE;
  const { originalSource, originalLine = 0 } = {
    ...findSource(Number(funcVirtAddr) + Number(offset)),
    ...findSource(Number(funcVirtAddr)),
  };
  return originalSource ? `${name || 'anonymous'} ${originalSource}:${originalLine + 1}` : null;
}

for (const file of process.argv.slice(2)) {
  const { samples, stackFrames } = JSON.parse(readFileSync(file, 'utf8')) as Profile;
  const names = new Map(Object.entries(stackFrames).map(([id, frame]) => [Number(id), nameOf(frame)]));
  const own = new Map<string, number>();
  const total = new Map<string, number>();
  const add = (counts: typeof own, name: string) => counts.set(name, (counts.get(name) ?? 0) + 1);
  let count = 0;
  for (const { sf } of samples) {
    const stack: string[] = [];
    for (let id: number | undefined = sf; id !== undefined; id = stackFrames[id]?.parent) {
      const name = names.get(id);
      if (name) stack.push(name);
    }
    const callers = BELOW ? stack.findIndex((name) => name.startsWith(`${BELOW} `)) + 1 : stack.length;
    const [leaf] = stack;
    if (!leaf || leaf === PHONE || callers === 0) continue;
    count++;
    add(own, leaf);
    for (const name of new Set(stack.slice(0, callers))) if (name !== PHONE) add(total, name);
  }
  for (const [title, counts] of Object.entries({ 'by itself': own, 'with what it called': total })) {
    console.log(`\n${file}, ${title}, of ${count} samples`);
    const sorted = [...counts].sort(([, a], [, b]) => b - a).slice(0, Number(ROWS));
    for (const [name, samplesOfIt] of sorted)
      console.log(`${((100 * samplesOfIt) / count).toFixed(1).padStart(6)} %  ${name}`);
  }
}
