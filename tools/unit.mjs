import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { installPackages, runTool, scriptOf } from './install.mjs';

installPackages();
try {
  // Generating takes longer than a few tests do. After a change of a GraphQL text, `npm run types` does it.
  if (!existsSync('app/graphql/generated')) runTool('tools/graphql/generate.ts');
  execFileSync(process.execPath, [scriptOf('vitest'), 'run', ...process.argv.slice(2)], { stdio: 'inherit' });
} catch {
  // The failed step has already printed its error.
  process.exit(1);
}
