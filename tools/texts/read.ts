/** Finds the texts for viewers in the code, which holds them in English. */
import { readFileSync } from 'node:fs';
import { type NodePath, traverse, type types, type Visitor } from '@babel/core';
import { modulesIn } from '../modules';
import { parseModule } from '../parse-module';

export interface Text {
  /** The message id; in web pages the component that shows the text, and the text itself. */
  id: string;
  text: string;
  line: number;
  /** The name that the code gives the text, which tells more than most ids. */
  name?: string;
  /** The comment above it. */
  note?: string;
}

export interface PlacedText extends Text {
  file: string;
}

/** The value of a constant expression, else undefined. */
function constantOf(path: NodePath<types.Node | null | undefined>): unknown {
  const expression = path.isJSXExpressionContainer() ? path.get('expression') : path;
  const result = (expression as NodePath).evaluate();
  return result.confident ? result.value : undefined;
}

/** The component that a table names, as in `{ _: 'PageBoundary' }`. */
function ownerOf(table: NodePath): string | undefined {
  const object = table.isIdentifier() ? table.scope.getBinding(table.node.name)?.path.get('init') : table;
  return (constantOf(object as NodePath) as { _?: string } | undefined)?._;
}

function commentAbove(lines: readonly string[], line: number): string | undefined {
  const comment: string[] = [];
  for (let index = line - 2; /^\s*(\/\/|\/?\*)/.test(lines[index] ?? ''); index--) {
    comment.unshift((lines[index] ?? '').replace(/^\s*(\/\/|\/?\*+\/?)\s?|\s*\*\/$/g, ''));
  }
  return comment.join(' ').trim() || undefined;
}

/**
 * Every text that a module declares. In the app that is an object or an element with an `id` and a `defaultMessage`, in
 * web pages a call of `formatMessage` with a text and its owner. Throws if it can't read an id: the text would never be
 * translated.
 */
export function textsOf(code: string, part: 'app' | 'web'): Text[] {
  const texts: Text[] = [];
  const module = parseModule(code);
  if (!module) return texts;
  const lines = code.split('\n');

  function add(id: unknown, text: unknown, { node, parent }: NodePath): void {
    if (typeof id !== 'string' || typeof text !== 'string') return;
    const line = node.loc?.start.line ?? 0;
    const isNamed = parent.type === 'ObjectProperty' && parent.key.type === 'Identifier';
    texts.push({
      id,
      text,
      line,
      name: isNamed ? (parent.key as types.Identifier).name : undefined,
      note: commentAbove(lines, line),
    });
  }

  function addDescriptor(path: NodePath, members: NodePath<types.Node>[]): void {
    const values = new Map<unknown, unknown>();
    for (const member of members) {
      if (member.isObjectProperty()) {
        const { key } = member.node;
        const name = key.type === 'Identifier' && key.name;
        if (name === 'id' || name === 'defaultMessage') values.set(name, constantOf(member.get('value')));
      } else if (member.isJSXAttribute()) values.set(member.node.name.name, constantOf(member.get('value')));
    }
    const id = values.get('id');
    if (values.has('id') && values.has('defaultMessage') && typeof id !== 'string') {
      throw new Error(`The id of the text in line ${path.node.loc?.start.line} isn't written out`);
    }
    add(id, values.get('defaultMessage'), path);
  }

  const inApp: Visitor = {
    ObjectExpression: (path) => addDescriptor(path, path.get('properties')),
    JSXOpeningElement: (path) => addDescriptor(path, path.get('attributes')),
  };
  const inPages: Visitor = {
    CallExpression(path) {
      const [text, ...others] = path.get('arguments');
      const table = others.at(-1);
      if (!path.get('callee').isIdentifier({ name: 'formatMessage' }) || !text || !table) return;
      const owner = ownerOf(table);
      const english = owner && constantOf(text);
      if (english) add(pageTextId(owner, english as string), english, path);
    },
  };
  traverse(module, part === 'app' ? inApp : inPages);
  return texts;
}

/** As `pageText` of the pages looks it up. */
const pageTextId = (owner: string, text: string) => `${owner}: ${text}`;

/** In the order in which viewers come across them, so that translators see what belongs together. */
const ORDER = [
  'browser',
  'app/components',
  'app/screens/discovery-feed',
  'app/screens/shared',
  'app/screens/browse',
  'app/screens/channel-profile',
  'app/screens/theatre',
  'app/chat-lines',
  'app/emotes',
  'app/follow',
  'app/commerce',
  'app/community',
  'app/clips',
  'app/screens',
  'app/moderation',
  'app',
  'web',
];

const rankOf = (file: string) => ORDER.findIndex((folder) => file.startsWith(`${folder}/`));

/** The texts of the app, or of its web pages, in the order of the screens. */
export function readTexts(part: 'app' | 'web'): PlacedText[] {
  return modulesIn(...(part === 'app' ? ['app', 'browser'] : ['web']))
    .filter((file) => !/\.test\.tsx?$/.test(file))
    .sort((a, b) => rankOf(a) - rankOf(b) || (a < b ? -1 : 1))
    .flatMap((file) => {
      const code = readFileSync(file, 'utf8');
      if (!/defaultMessage|\bformatMessage\(/.test(code)) return [];
      try {
        return textsOf(code, part).map((text) => ({ ...text, file }));
      } catch (cause) {
        throw new Error(`${file}: ${(cause as Error).message}`);
      }
    });
}
