/**
 * Translators find a text by its message id alone, so no id may stand for two texts. Prints those that do and exits
 * with 1.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { type NodePath, traverse, type types } from '@babel/core';
import { modulesIn } from './modules';
import { parseModule } from './parse-module';

interface Message {
  id: string;
  text: string;
}

/** The text of a constant expression, else undefined. */
function textOf(value: NodePath<types.Node | null | undefined>): string | undefined {
  const expression = value.isJSXExpressionContainer() ? value.get('expression') : value;
  const result = (expression as NodePath).evaluate();
  return result.confident && typeof result.value === 'string' ? result.value : undefined;
}

/** Every message that a module declares: an object or an element with an `id` and a `defaultMessage`. */
export function messagesOf(code: string): Message[] {
  const messages: Message[] = [];
  const module = parseModule(code);
  if (!module) return messages;

  function collect(members: NodePath<types.Node>[]): void {
    const texts = new Map<unknown, string | undefined>();
    for (const member of members) {
      if (member.isObjectProperty()) {
        const { key } = member.node;
        texts.set(key.type === 'Identifier' && key.name, textOf(member.get('value')));
      } else if (member.isJSXAttribute()) texts.set(member.node.name.name, textOf(member.get('value')));
    }
    const [id, text] = [texts.get('id'), texts.get('defaultMessage')];
    if (id !== undefined && text !== undefined) messages.push({ id, text });
  }

  traverse(module, {
    ObjectExpression: (path) => collect(path.get('properties')),
    JSXOpeningElement: (path) => collect(path.get('attributes')),
  });
  return messages;
}

function main(): void {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  const known = new Map<string, { text: string; file: string }>();
  let faults = 0;
  for (const file of modulesIn('app', 'web')) {
    const code = readFileSync(file, 'utf8');
    if (/\.test\.tsx?$/.test(file) || !code.includes('defaultMessage')) continue;
    for (const { id, text } of messagesOf(code)) {
      const other = known.get(id);
      if (!other) known.set(id, { text, file });
      else if (other.text !== text) {
        faults++;
        console.error(`"${id}" is "${other.text}" in ${other.file} and "${text}" in ${file}`);
      }
    }
  }
  if (faults > 0) process.exit(1);
  console.log(`messages: ${known.size} ids, each with one text`);
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) main();
