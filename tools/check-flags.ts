/**
 * The flags tab of the developer tools must list exactly the flags that the app reads. Prints those that are missing
 * or no longer read, and exits with 1.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { DEBUG_SWITCHES, DECLARED_FLAGS } from '../app/dev-tools/flags/declared-flags';
import { modulesIn } from './modules';

const FLAG_CONSTANT = /const \w*(?:_FLAG|EXPERIMENT) =\s*'([^']+)'/g;
const READ_OF_LITERAL =
  /(?:\buse\w*Flag(?:Boolean|String|Integer|JSON)|\.get(?:Boolean|String|Integer|Numeric|JSON))(?:<.*?>)?\(\s*'([^']+)'/g;

/** The catalogue leaves out the flag that opens the tools. */
const UNLISTED = ['pemmaro-watermark'];

/** The flags that a module names: in a constant ending in `_FLAG` or `EXPERIMENT`, or directly in a read. */
export const flagsOf = (code: string): string[] =>
  [...code.matchAll(FLAG_CONSTANT), ...code.matchAll(READ_OF_LITERAL)].flatMap(([, name]) => name ?? []);

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  const files = modulesIn('app').filter((file) => !/\.test\.tsx?$/.test(file));
  const read = new Map(
    files.flatMap((file) => flagsOf(readFileSync(file, 'utf8')).map((name) => [name, file] as const)),
  );
  const declared = new Set([...UNLISTED, ...[...DEBUG_SWITCHES, ...DECLARED_FLAGS].map(({ key }) => key)]);
  const faults = [
    ...[...read]
      .filter(([name]) => !declared.has(name))
      .map(([name, file]) => `"${name}" of ${file} is missing`),
    ...[...declared].filter((name) => !read.has(name)).map((name) => `"${name}" is no longer read`),
  ];
  for (const fault of faults) console.error(`app/dev-tools/flags/declared-flags.ts: ${fault}`);
  if (faults.length > 0) process.exit(1);
  console.log(`flags: ${read.size}, each declared`);
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
