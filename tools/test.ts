/** Everything that must hold: types, lint, layers, unit tests, tests in a browser. Ends with what passed and failed. */
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { findChromium } from '../test/browser/browser';

const REPORTS = '.cache/tests';
let passed = 0;
let failed = 0;

/** Runs a command and shows what it says once it has ended, so that commands can run side by side. */
async function run(title: string, command: string, ...args: string[]): Promise<boolean> {
  const start = Date.now();
  const child = spawn('npx', ['--no-install', command, ...args], { stdio: ['ignore', 'pipe', 'pipe'] });
  const said: Buffer[] = [];
  child.stdout.on('data', (data) => said.push(data));
  child.stderr.on('data', (data) => said.push(data));
  const code = await new Promise((resolve) => child.on('close', resolve));
  const ok = code === 0;
  console.log(`${ok ? '✓' : '✗'} ${title} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
  if (!ok) console.log(Buffer.concat(said).toString());
  return ok;
}

async function check(title: string, command: string, ...args: string[]): Promise<void> {
  if (await run(title, command, ...args)) passed++;
  else failed++;
}

async function runTests(title: string, name: string, ...args: string[]): Promise<void> {
  const report = join(REPORTS, `${name}.json`);
  const ok = await run(
    title,
    'vitest',
    'run',
    '--reporter=default',
    '--reporter=json',
    `--outputFile=${report}`,
    ...args,
  );
  const counts = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')) : {};
  passed += counts.numPassedTests ?? 0;
  // A file that doesn't load fails without a single failed test.
  failed += counts.numFailedTests || (ok ? 0 : 1);
}

rmSync(REPORTS, { recursive: true, force: true });
mkdirSync(REPORTS, { recursive: true });

await check('GraphQL documents', 'graphql-codegen');
await Promise.all([
  check('types', 'tsc', '--noEmit'),
  check('lint and format', 'biome', 'check', '--error-on-warnings', '.'),
  check('layers', 'tsx', 'tools/check-imports.ts'),
  check('message ids', 'tsx', 'tools/check-messages.ts'),
]);
// On the command line, not in the configuration: there it fails on a clean checkout.
await runTests('unit tests', 'unit', '--pool=vmThreads');

if (findChromium()) {
  await check('browser build', 'vite', 'build', '--logLevel=warn');
  await runTests('browser tests', 'browser', '--config=test/browser/vitest.config.ts');
} else {
  console.log(
    '✗ browser tests: no Chromium or Chrome found. Install one (Debian: apt-get install chromium) or name it in CHROMIUM.',
  );
  failed++;
}

console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed > 0 ? 1 : 0);
