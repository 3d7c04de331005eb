/**
 * Texts follow the phone's font size, which can triple them, so each needs the app's limit. `CoreText` has it. Prints
 * each of React Native's own texts and text fields without one, and exits with 1.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { type NodePath, traverse, type types } from '@babel/core';
import { modulesIn } from './modules';
import { parseModule } from './parse-module';

const TEXTS = new Set(['Text', 'TextInput', 'Animated.Text']);
/** A text inside one of these has its limit. */
const PARENTS = new Set([...TEXTS, 'CoreText', 'StatusText', 'Title']);
const LIMITS = new Set(['maxFontSizeMultiplier', 'allowFontScaling']);

function nameOf({ name }: types.JSXOpeningElement): string {
  if (name.type === 'JSXIdentifier') return name.name;
  return name.type === 'JSXMemberExpression' && name.object.type === 'JSXIdentifier'
    ? `${name.object.name}.${name.property.name}`
    : '';
}

const isInsideText = (path: NodePath<types.JSXElement>) =>
  path.findParent((parent) => parent.isJSXElement() && PARENTS.has(nameOf(parent.node.openingElement)));

/** The lines of the texts that grow without a limit. */
export function unlimitedTextsIn(code: string): number[] {
  const lines: number[] = [];
  const module = parseModule(code);
  if (!module) return lines;
  traverse(module, {
    JSXElement(path) {
      const { openingElement } = path.node;
      const hasLimit = openingElement.attributes.some(
        (attribute) => attribute.type === 'JSXAttribute' && LIMITS.has(String(attribute.name.name)),
      );
      if (TEXTS.has(nameOf(openingElement)) && !hasLimit && !isInsideText(path))
        lines.push(path.node.loc?.start.line ?? 0);
    },
  });
  return lines;
}

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  let faults = 0;
  for (const file of modulesIn('app')) {
    const code = readFileSync(file, 'utf8');
    if (/\.test\.tsx$/.test(file) || !/<(Text|TextInput|Animated\.Text)\b/.test(code)) continue;
    for (const line of unlimitedTextsIn(code)) {
      faults++;
      console.error(`${file}:${line} grows without a limit: set maxFontSizeMultiplier, or use CoreText`);
    }
  }
  if (faults > 0) process.exit(1);
  console.log('text sizes: all have a limit');
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
