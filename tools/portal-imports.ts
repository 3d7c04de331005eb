/** Finds the imports by which a web page would load react-native or its browser twin. */
import { readFileSync } from 'node:fs';

/** Imports that load a module: `import type` and `export type` don't. */
const VALUE_IMPORT =
  /(?:^|[\s;}])(?:import|export)\s(?!type\s)(?:[^'";]*?\sfrom\s)?\s*['"]([^'"]+)['"]|\bimport\(\s*['"]([^'"]+)['"]/g;

const NATIVE_PACKAGE = /^(?![.#]).*(react-native|@react-navigation)/;

interface ModuleGraph {
  resolve(from: string, specifier: string): string;
  read?(file: string): string;
}

/** One chain of files for each import of a native package that the entries reach, ending in that package. */
export function nativeImportChains(
  entries: readonly string[],
  { resolve, read = (file) => readFileSync(file, 'utf8') }: ModuleGraph,
): string[][] {
  const chains: string[][] = [];
  // A map's loop also visits what is added during it: breadth first, so each chain is a shortest one.
  const reached = new Map(entries.map((file) => [file, [file]]));
  for (const [file, chain] of reached) {
    for (const match of read(file).matchAll(VALUE_IMPORT)) {
      const specifier = match[1] ?? match[2] ?? '';
      if (NATIVE_PACKAGE.test(specifier)) chains.push([...chain, specifier]);
      if (!/^[.#]/.test(specifier)) continue;
      const target = resolve(file, specifier);
      if (/\.tsx?$/.test(target) && !reached.has(target)) reached.set(target, [...chain, target]);
    }
  }
  return chains;
}
