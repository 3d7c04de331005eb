import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';

/** An empty folder that is deleted when the process exits. */
export function temporaryFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'));
  process.once('exit', () => rmSync(folder, { recursive: true, force: true }));
  return folder;
}

/** Builds the app into a temporary folder, and returns the folder. */
export async function buildApp(): Promise<string> {
  const folder = temporaryFolder();
  await build({ logLevel: 'error', build: { outDir: folder } });
  return folder;
}
