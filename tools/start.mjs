import { installPackages } from './install.mjs';

installPackages();
// In this same process, so that Ctrl-C ends all of it.
const { register } = await import('tsx/esm/api');
register();
const { generateDocuments } = await import('./graphql/generate.ts');
// A faulty GraphQL text doesn't block the start: it can be fixed while the app runs.
await generateDocuments().catch((error) => console.error(error.message));
const { serveApp } = await import('./serve.ts');
const port = Number(process.env.PORT) || 5173;
const { origin } = await serveApp({ port }).catch((error) => {
  const reason = { EADDRINUSE: 'is taken', EACCES: 'needs more rights' }[error.code];
  if (!reason) throw error;
  console.error(
    `\n  Port ${port} ${reason}. Set the environment variable PORT to another one, above 1023.\n`,
  );
  process.exit(1);
});
console.log(`\n  Vexora runs at  ${origin}\n`);
