import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { buildSchema, type GraphQLSchema } from 'graphql';

// Not `new URL(…, import.meta.url)`: in the app's tests that is a web URL.
const folder = join(import.meta.dirname, '../schema');

let schema: GraphQLSchema | undefined;
let stamp = '';

/** The schema of all files. While somebody edits them, the next operation meets the new one. */
export function currentSchema(): GraphQLSchema {
  const files = readdirSync(folder).filter((name) => name.endsWith('.graphql'));
  const now = files.map((name) => `${name} ${statSync(join(folder, name)).mtimeMs}`).join();
  if (!schema || now !== stamp) {
    schema = buildSchema(files.map((name) => readFileSync(join(folder, name), 'utf8')).join('\n'));
    stamp = now;
  }
  return schema;
}
