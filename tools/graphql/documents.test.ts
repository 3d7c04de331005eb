// @vitest-environment node
import { execFileSync } from 'node:child_process';
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { scriptOf } from '../install.mjs';

const SCHEMA = `
  enum Size { SMALL BIG }
  type Query { user(login: String, size: Size): User }
  type User { id: ID! name(first: Int): String friend: User }
`;

const TEXTS = {
  user: `
  query Chat_URLOfUser($login: String = "mira") {
    # Not in the document.
    user(login: $login) {
      who: name(first: 10)
      ...zOuter
      friend {
        ...aInner
      }
    }
  }
`,
  outer: `
  fragment zOuter on User {
    friend {
      ...mMiddle
      ...aInner
    }
  }
`,
  middle: `
  fragment mMiddle on User {
    ...aInner
  }
`,
  inner: `
  fragment aInner on User {
    id
  }
`,
  own: `
  query OwnFragment {
    user(login: "ada", size: BIG) {
      ...Own
    }
  }

  fragment Own on User {
    id
  }
`,
};

const FOLDER = '.cache/documents-test/';

interface Documents {
  [name: string]: { kind: string; definitions: { name: { value: string } }[] };
}

let documents: Documents;
let graphql: (text: string) => unknown;

beforeAll(async () => {
  mkdirSync(FOLDER, { recursive: true });
  const calls = Object.values(TEXTS).map((text, index) => `export const d${index} = graphql(\`${text}\`);`);
  writeFileSync(`${FOLDER}feature.ts`, `import { graphql } from './generated';\n${calls.join('\n')}`);
  writeFileSync(
    `${FOLDER}codegen.ts`,
    `import config from '../../codegen';
const [output] = Object.values(config.generates);
export default {
  ...config,
  schema: ${JSON.stringify(SCHEMA)},
  documents: '${FOLDER}feature.ts',
  generates: { '${FOLDER}generated/': output },
};`,
  );
  execFileSync(process.execPath, [scriptOf('graphql-codegen'), '--config', `${FOLDER}codegen.ts`]);
  documents = await import(/* @vite-ignore */ resolve(FOLDER, 'generated/graphql.ts'));
  ({ graphql } = await import(/* @vite-ignore */ resolve(FOLDER, 'generated/gql.ts')));
});

afterAll(() => rmSync(FOLDER, { recursive: true }));

const namesOf = (document: unknown) =>
  (document as Documents[string]).definitions.map(({ name }) => name.value);

it('codegen exports a document for every operation and every fragment', () => {
  expect(Object.keys(documents).sort()).toEqual([
    'AInnerFragmentDoc',
    'Chat_URLOfUserDocument',
    'MMiddleFragmentDoc',
    'OwnFragmentDoc',
    'OwnFragmentDocument',
    'ZOuterFragmentDoc',
  ]);
});

it('a generated document has its own definition first, then each fragment once, inner ones first', () => {
  expect(namesOf(graphql(TEXTS.user))).toEqual(['Chat_URLOfUser', 'aInner', 'mMiddle', 'zOuter']);
  expect(namesOf(graphql(TEXTS.outer))).toEqual(['zOuter', 'aInner', 'mMiddle']);
  expect(namesOf(graphql(TEXTS.own))).toEqual(['OwnFragment', 'Own']);
});

it('graphql() returns the document of a known text, and an empty record for any other', () => {
  expect(graphql(TEXTS.user)).toBe(documents.Chat_URLOfUserDocument);
  expect(graphql(TEXTS.user.trim())).toEqual({});
  expect(graphql('constructor')).toEqual({});
});

it('codegen writes nodes without positions and without empty fields', () => {
  const text = JSON.stringify(documents);
  expect(text).not.toMatch(/"loc"|\[\]|undefined|Not in the document/);
  expect(text).toContain('{"kind":"StringValue","value":"ada","block":false}');
  expect(text).toContain('{"kind":"IntValue","value":"10"}');
});
