import { installPackages } from './install.mjs';

installPackages();
// In this same process, so that Ctrl-C ends all of it.
const { register } = await import('tsx/esm/api');
register();
const { serve } = await import('./serve.ts');
await serve({ port: Number(process.env.PORT) || 5173 });
