import { installPackages, runTool } from './install.mjs';

installPackages();
try {
  runTool('tools/test.ts', process.argv.slice(2));
} catch {
  // The failed step has already printed its error.
  process.exit(1);
}
