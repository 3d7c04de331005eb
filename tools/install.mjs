// Plain JavaScript without packages: it runs before any is installed.
import { execFileSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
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
  });
}

/** Runs one of our TypeScript tools. */
export function runTool(path, args = [], options = {}) {
  execFileSync(process.execPath, ['--import', 'tsx', here(path), ...args], {
    cwd: here('.'),
    stdio: 'inherit',
    ...options,
  });
}
