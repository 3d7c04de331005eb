import { expect, test } from 'vitest';
import { nativeImportChains } from './portal-imports';

const chainsOf = (files: Record<string, string>) =>
  nativeImportChains(['page.ts'], {
    resolve: (_from, specifier) => `${specifier.slice(2)}.ts`,
    read: (file) => files[file] ?? '',
  });

test.each([
  ["import { a } from './kit';", true],
  ["import { type A } from './kit';", true],
  ["export * from './kit';", true],
  ["const kit = () => import('./kit');", true],
  ["import type { A } from './kit';", false],
  ["export type * from './kit';", false],
])('nativeImportChains follows %s: %s', (line, isFollowed) => {
  const chains = chainsOf({
    'page.ts': line,
    'kit.ts': "import './page';\nimport Svg from 'react-native-svg';",
  });
  expect(chains).toEqual(isFollowed ? [['page.ts', 'kit.ts', 'react-native-svg']] : []);
});
