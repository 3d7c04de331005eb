/**
 * Holds the layers of `docs/architecture.md`: a module imports only from rows below its own, and enters another
 * module by its index. Prints what breaks this and exits with 1.
 */
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { modulesIn } from './modules';

/** From the ground up. The modules of one row don't import each other. */
export const LAYERS: readonly (readonly string[])[] = [
  ['app/platform', 'app/navigation'],
  ['app/host'],
  ['app/storage'],
  ['app/graphql', 'app/flags', 'app/settings', 'app/session'],
  ['app/telemetry'],
  ['app/components'],
  ['app/pubsub', 'app/chat', 'app/player'],
  ['app/portal'],
  ['app/follow', 'app/moderation', 'app/emotes', 'app/clips', 'app/community', 'app/commerce', 'app/ads'],
  ['app/screens', 'app/dev-tools'],
  ['app/root'],
  ['app/entry'],
];

/** Each of these is for itself and may use the app from outside; the app never imports them. */
const OUTSIDE = ['bench', 'browser', 'native', 'service', 'test', 'tools', 'web'];

const IMPORT =
  /(?:^|[\s;}])(?:import|export)\s(?:[^'";]*?\sfrom\s)?\s*['"]([^'"]+)['"]|\bimport\(\s*['"]([^'"]+)['"]/g;

const rowOf = (module: string) => LAYERS.findIndex((row) => row.includes(module));

/** "app/host/view.tsx" is in "app/host", "app/entry.ts" in "app/entry", "service/index.ts" in "service". */
function moduleOf(path: string): string {
  const [first = '', second] = path.replace(/\.\w+$/, '').split('/');
  return first === 'app' ? `${first}/${second}` : first;
}

/** What is wrong with one import, or null. Paths are relative to the project. */
export function faultOf(from: string, target: string): string | null {
  const own = moduleOf(from);
  const other = moduleOf(target);
  if (own === other) return null;
  const isTest = /\.(test|bench)\.tsx?$/.test(from) || from.includes('/testing/');
  if (OUTSIDE.includes(other) && own.startsWith('app/')) {
    return isTest && (other === 'test' || other === 'service') ? null : `the app never imports ${other}/`;
  }
  if (!own.startsWith('app/') || !other.startsWith('app/')) return null;
  const [row, otherRow] = [rowOf(own), rowOf(other)];
  if (row < 0) return `${own} has no place in the layers`;
  if (otherRow < 0) return `${other} has no place in the layers`;
  if (otherRow >= row && !isTest) return `${own} may not import ${other}, which is not below it`;
  // A module's index, or that of one of its folders, is the only way in: what lies behind them can change.
  const inside = target.slice(other.length + 1);
  return inside === '' || /^([\w-]+\/)?index\./.test(inside) ? null : `enter ${other} by an index`;
}

function resolve(from: string, specifier: string): string {
  const path = normalize(join(dirname(from), specifier));
  for (const ending of ['', '.ts', '.tsx', '/index.ts', '/index.tsx', '.web.tsx', '.web.ts', '.js']) {
    if (/\.\w+$/.test(path + ending) && existsSync(path + ending)) return path + ending;
  }
  return path;
}

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  const files = modulesIn('app', ...OUTSIDE);
  const faults: string[] = [];
  for (const file of files) {
    const text = readFileSync(file, 'utf8');
    for (const match of text.matchAll(IMPORT)) {
      const specifier = match[1] ?? match[2] ?? '';
      if (!specifier.startsWith('.')) continue;
      const fault = faultOf(file, resolve(file, specifier));
      if (fault) faults.push(`${file}: "${specifier}": ${fault}`);
    }
  }
  for (const fault of faults) console.error(fault);
  if (faults.length > 0) process.exit(1);
  console.log(`imports: ${files.length} files keep to the layers`);
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
