import { installPackages } from './install.mjs';

installPackages();
// In this same process, so that Ctrl-C ends all of it.
const { register } = await import('tsx/esm/api');
register();
const { generateDocuments } = await import('./graphql/generate.ts');
// A faulty text keeps nobody from starting: it can be mended while the app runs.
await generateDocuments().catch((error) => console.error(error.message));
const { serveApp } = await import('./serve.ts');
const { origin } = await serveApp({ port: Number(process.env.PORT) || 5173 });
console.log(`\n  Vexora runs at  ${origin}\n`);
