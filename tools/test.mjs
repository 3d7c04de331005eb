import { installPackages, runTool } from './install.mjs';

installPackages();
try {
  runTool('tools/test.ts', process.argv.slice(2));
} catch {
  // What failed has said so itself.
  process.exit(1);
}
