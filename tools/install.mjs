// Plain JavaScript without packages: it runs before any is installed.
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const here = (path) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** Whether a version of Node is in a range such as "^20.19.4 || >=25.0.0". */
export function isSupported(version, range) {
  const [major, minor, patch] = version.match(/\d+/g).map(Number);
  return range.split('||').some((part) => {
    const [least, leastMinor, leastPatch] = part.match(/\d+/g).map(Number);
    if (major !== least) return part.includes('>=') && major > least;
    return minor > leastMinor || (minor === leastMinor && patch >= leastPatch);
  });
}

function requireSupportedNode() {
  const range = JSON.parse(readFileSync(here('package.json'), 'utf8')).engines.node;
  if (isSupported(process.version, range)) return;
  console.error(`This is Node ${process.version.slice(1)}. Vexora needs one of these: ${range}`);
  process.exit(1);
}

/** Installs the packages when some are missing, or older than the lock file. Ends the process if that fails. */
export function installPackages() {
  requireSupportedNode();
  // A shell can set it to "production". npm would then leave out the tools, and the tests would load a release build.
  delete process.env.NODE_ENV;
  const installed = here('node_modules/.package-lock.json');
  const isCurrent =
    existsSync(installed) &&
    // An installation for production has no development packages, and one of another system has other binaries.
    existsSync(here('node_modules/tsx')) &&
    existsSync(here(`node_modules/@esbuild/${process.platform}-${process.arch}`)) &&
    statSync(installed).mtimeMs >= statSync(here('package-lock.json')).mtimeMs;
  if (isCurrent) return;
  console.log('Installing packages …');
  // Some packages ask for a newer Node than they need.
  const flags = ['--include=dev', '--engine-strict=false', '--no-audit', '--no-fund', '--loglevel=error'];
  try {
    execFileSync('npm', ['ci', ...flags], {
      cwd: here('.'),
      stdio: 'inherit',
      // On Windows npm is a batch file.
      shell: process.platform === 'win32',
    });
  } catch {
    console.error('The packages could not be installed. npm says why above.');
    process.exit(1);
  }
}

/** The package of each command whose name differs from it. */
const PACKAGES = {
  biome: '@biomejs/biome',
  'graphql-codegen': '@graphql-codegen/cli',
  tsc: 'typescript',
};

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
