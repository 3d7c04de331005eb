// Plain JavaScript without packages: it runs before any is installed.
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const here = (path) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** Installs the packages when they are missing or older than the lock file. */
export function installPackages() {
  const installed = here('node_modules/.package-lock.json');
  const isCurrent =
    existsSync(installed) && statSync(installed).mtimeMs >= statSync(here('package-lock.json')).mtimeMs;
  if (isCurrent) return;
  console.log('Installing packages …');
  execFileSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: here('.'),
    stdio: 'inherit',
    // On Windows npm is a batch file.
    shell: process.platform === 'win32',
  });
}

/** The package of each command whose name differs from it. */
const PACKAGES = { biome: '@biomejs/biome', tsc: 'typescript' };

/** The script behind a package's command, to run with `process.execPath`: Windows can't spawn `npx`. */
export function scriptOf(command) {
  const folder = here(`node_modules/${PACKAGES[command] ?? command}`);
  const { bin } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  return join(folder, typeof bin === 'string' ? bin : bin[command]);
}

/** Runs one of our TypeScript tools. */
export function runTool(path, args = [], options = {}) {
  execFileSync(process.execPath, ['--import', 'tsx', here(path), ...args], {
    cwd: here('.'),
    stdio: 'inherit',
    ...options,
  });
}
