import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';

const textsIn = (folder: string, ending: RegExp) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => ending.test(file))
    .map((file) => readFileSync(join(folder, file), 'utf8'));

/** The folders with the sources that an application is built with, and the templates of those that the build writes. */
const KOTLIN = [
  'react-native/ReactAndroid/src/main/java',
  'react-native-screens/android/src/main/java',
  '@react-native/gradle-plugin/react-native-gradle-plugin/src/main',
];
const OBJECTIVE_C = ['React', 'Libraries', 'scripts/codegen/templates'].map((name) => `react-native/${name}`);

it('Android: the libraries have all that the starter imports from them', () => {
  const declared = new Set<string>();
  for (const text of KOTLIN.flatMap((folder) => textsIn(`node_modules/${folder}`, /\.(?:kt|java)$/))) {
    const names = Array.from(
      text.matchAll(/\b(?:class|interface|object|fun|void) (\w+)/g),
      ([, name]) => name,
    );
    for (const [, home] of text.matchAll(/^ *package ([\w.]+)/gm))
      for (const name of names) declared.add(`${home}.${name}`);
  }
  const imports =
    textsIn('native/starter', /\.kt$/)
      .join('\n')
      .match(/(?<=^import )com\..+$/gm) ?? [];
  expect(imports.length).toBeGreaterThan(10);
  // A function can be imported from its class.
  const isDeclared = (name: string) => declared.has(name.replace(/\.[A-Z]\w+(?=\.\w+$)/, ''));
  expect(imports.filter((name) => !isDeclared(name))).toEqual([]);
});

it('iOS: React Native has all classes and constants that the starter names', () => {
  const headers = OBJECTIVE_C.flatMap((folder) =>
    textsIn(`node_modules/${folder}`, /\.(?:h|template)$/),
  ).join('\n');
  const names =
    textsIn('native/starter', /\.swift$/)
      .join('\n')
      .match(/\bRCT\w+/g) ?? [];
  expect(names.length).toBeGreaterThan(3);
  const isDeclared = (name: string) =>
    [`@interface ${name} `, `const ${name};`].some((declaration) => headers.includes(declaration));
  expect(names.filter((name) => !isDeclared(name))).toEqual([]);
});
