/**
 * Enforces the import rules of `docs/architecture.md`: imports go down the rows, another module is entered by an
 * index, and sibling folders form no cycle. Prints every violation and exits with 1.
 */
import { existsSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { LAYERS } from './layers';
import { modulesIn } from './modules';
import { nativeImportChains } from './portal-imports';

/** Folders that may use the app from outside. The app never imports them. */
const OUTSIDE = ['bench', 'browser', 'native', 'service', 'test', 'tools', 'web'];

const IMPORT =
  /(?:^|[\s;}])(?:import|export)\s(?:[^'";]*?\sfrom\s)?\s*['"]([^'"]+)['"]|\bimport\(\s*['"]([^'"]+)['"]/g;

/** One import. Both paths are relative to the project. */
export interface Import {
  from: string;
  specifier: string;
  target: string;
}

const isTest = (path: string) => /\.(test|bench)\.tsx?$|\/testing\//.test(path);
const isInside = (path: string, folder: string) => path.startsWith(`${folder}/`);

/** "app/host/view.tsx" is in "app/host", a screen is a module of its own, and "service/index.ts" is in "service". */
function moduleOf(path: string): string {
  const segments = path.replace(/\.\w+$/, '').split('/');
  return segments.slice(0, segments[0] !== 'app' ? 1 : segments[1] === 'screens' ? 3 : 2).join('/');
}

/** The entry of a folder's rows that holds the path. */
function placeIn(folder: string, path: string) {
  const inside = `${path.replace(/\.\w+$/, '').slice(folder.length + 1)}/`;
  for (const [row, names] of (LAYERS[folder] ?? []).entries()) {
    const name = names.find((candidate) => inside.startsWith(`${candidate}/`));
    if (name) return { row, path: `${folder}/${name}` };
  }
  return null;
}

function rowFault({ from, target }: Import): string | null {
  for (const folder of Object.keys(LAYERS)) {
    if (!isInside(from, folder) || !isInside(target, folder)) continue;
    const [own, other] = [placeIn(folder, from), placeIn(folder, target)];
    // Files that lie directly in the folder, such as its index, stand above all its rows.
    if (!own && posix.dirname(from) === folder) continue;
    if (!own || !other) return `${own ? target : from} has no row in tools/layers.ts`;
    if (own.path !== other.path && other.row >= own.row) {
      return `${own.path} may not import ${other.path}, which is not below it`;
    }
  }
  return null;
}

function entryFault({ from, specifier, target }: Import): string | null {
  if (!isInside(target, 'app')) return null;
  const module = moduleOf(target);
  if (moduleOf(from) === module)
    return specifier.startsWith('#') ? `inside ${module}, paths are relative` : null;
  if (target.endsWith('/index.ts')) return specifier.startsWith('#') ? null : `enter ${module} by #app/`;
  // The stand-in and the tools may read single files: an index can load react-native, which Node can't.
  return isInside(from, 'app') || isInside(from, 'web') ? `enter ${module} by an index` : null;
}

/** What is wrong with one import, or null. */
export function faultOf(edge: Import): string | null {
  const { from, target } = edge;
  const other = moduleOf(target);
  if (isInside(from, 'app') && OUTSIDE.includes(other)) {
    return isTest(from) && (other === 'test' || other === 'service')
      ? null
      : `the app never imports ${other}/`;
  }
  return (isTest(from) ? null : rowFault(edge)) ?? entryFault(edge);
}

/** The two sibling folders that an import joins; null when either file lies directly in their common folder. */
function siblingsOf({ from, target }: Import): [string, string] | null {
  const [a, b] = [posix.dirname(from).split('/'), posix.dirname(target).split('/')];
  const depth = a.findIndex((segment, index) => segment !== b[index]);
  if (depth < 1 || depth >= b.length) return null;
  return [a.slice(0, depth + 1).join('/'), b.slice(0, depth + 1).join('/')];
}

/** The cycles between sibling folders, each as the imports that close it. Type imports count; tests don't. */
export function folderCycles(imports: readonly Import[]): Import[][] {
  const graph = new Map<string, Map<string, Import>>();
  for (const edge of imports) {
    const siblings = isTest(edge.from) ? null : siblingsOf(edge);
    if (siblings) graph.set(siblings[0], (graph.get(siblings[0]) ?? new Map()).set(siblings[1], edge));
  }
  const cycles: Import[][] = [];
  const done = new Set<string>();
  function visit(folder: string, trail: readonly { folder: string; edge: Import }[]): void {
    const start = trail.findIndex((step) => step.folder === folder);
    if (start >= 0) cycles.push(trail.slice(start).map(({ edge }) => edge));
    if (start >= 0 || done.has(folder)) return;
    for (const [next, edge] of graph.get(folder) ?? []) visit(next, [...trail, { folder, edge }]);
    done.add(folder);
  }
  for (const folder of graph.keys()) visit(folder, []);
  return cycles;
}

function resolve(from: string, specifier: string): string {
  if (specifier.startsWith('#')) return `${specifier.slice(1)}/index.ts`;
  const path = posix.join(posix.dirname(from), specifier).replace(/\/$/, '');
  for (const ending of ['', '.ts', '.tsx', '/index.ts', '/index.tsx', '.web.tsx', '.web.ts', '.js']) {
    if (/\.\w+$/.test(path + ending) && existsSync(path + ending)) return path + ending;
  }
  return path;
}

/** The imports of a file that stay within the project. */
function importsOf(from: string): Import[] {
  return [...readFileSync(from, 'utf8').matchAll(IMPORT)]
    .map((match) => match[1] ?? match[2] ?? '')
    .filter((specifier) => /^[.#]/.test(specifier))
    .map((specifier) => ({ from, specifier, target: resolve(from, specifier) }));
}

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  const files = modulesIn('app', ...OUTSIDE);
  const imports = files.flatMap(importsOf);
  const describe = ({ from, specifier }: Import) => `${from}: "${specifier}"`;
  const pageFiles = files.filter((file) => isInside(file, 'web') && !isTest(file));
  const faults = [
    ...imports.flatMap((edge) => {
      const fault = faultOf(edge);
      return fault ? `${describe(edge)}: ${fault}` : [];
    }),
    ...folderCycles(imports).map((cycle) => `Folders form a cycle:\n  ${cycle.map(describe).join('\n  ')}`),
    ...nativeImportChains(pageFiles, { resolve }).map(
      (chain) => `A web page loads native code:\n  ${chain.join('\n  ')}`,
    ),
  ];
  for (const fault of faults) console.error(fault);
  if (faults.length > 0) process.exit(1);
  console.log(`imports: ${files.length} files keep to the layers`);
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
