/**
 * `npm run schema`: writes into `service/schema/` what the texts of `graphql(…)` ask for and the schema lacks. It
 * guesses types from names and says what it wrote: read it over.
 */
import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { scriptOf } from '../install.mjs';
import { draftSchema } from './draft';
import { readTexts } from './texts';

process.chdir(fileURLToPath(new URL('../..', import.meta.url)));
const folder = join('service', 'schema');
const files = new Map(
  readdirSync(folder)
    .filter((name) => name.endsWith('.graphql'))
    .map((name) => [join(folder, name), readFileSync(join(folder, name), 'utf8')]),
);
const { changed, added } = draftSchema(
  files,
  readTexts().flatMap(({ texts }) => texts),
  join(folder, 'drafts.graphql'),
);
for (const [file, text] of changed) writeFileSync(file, text);
if (changed.size > 0) {
  execFileSync(process.execPath, [scriptOf('biome'), 'format', '--write', ...changed.keys()], {
    stdio: 'inherit',
  });
}
console.log(
  added.length > 0 ? `Added, please read over:\n  ${added.join('\n  ')}` : 'The schema has it all.',
);
