import { readFileSync } from 'node:fs';

/** Whether a test file replaces modules. It can't share them then. */
export const mocksModules = (path: string): boolean =>
  /\bvi\.(mock|doMock|resetModules)\(/.test(readFileSync(path, 'utf8'));
