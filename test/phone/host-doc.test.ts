import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';

const read = (path: string) => readFileSync(path, 'utf8');
const doc = read('docs/host.md');
const missingFromDoc = (names: string[]) =>
  [...new Set(names)].filter((name) => !doc.includes(`\`${name}\``));

/** A name where a surface, module or view is declared: `name: '…'`, `MODULE = '…'`, `bind('…')`. */
const DECLARED_NAME = /(?:[nN]ame: |[A-Z] = |\()'(Vexora[A-Z]\w*)'/g;

it('docs/host.md names every surface, module and view that the app declares', () => {
  const files = readdirSync('app', { recursive: true, encoding: 'utf8' });
  const sources = files.filter((file) => /(?<!\.test)\.tsx?$/.test(file)).map((file) => read(`app/${file}`));
  const names = sources.flatMap((source) =>
    Array.from(source.matchAll(DECLARED_NAME), ([, name = '']) => name),
  );
  expect(names).toContain('VexoraPrennicPlayerView');
  expect(missingFromDoc(names)).toEqual([]);
});

it('docs/host.md names every library that has a native side', () => {
  const { dependencies } = JSON.parse(read('package.json'));
  const libraries = Object.keys(dependencies).filter(
    (name) =>
      name !== 'react-native' &&
      readdirSync(`node_modules/${name}`).some((file) => file.endsWith('.podspec')),
  );
  expect(libraries).toContain('react-native-svg');
  expect(missingFromDoc(libraries)).toEqual([]);
});
