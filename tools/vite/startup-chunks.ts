import { resolve } from 'node:path';
import { normalizePath, type Plugin, type Rolldown } from 'vite';

/** What the page imports one after the other on its way to the feed's first card. */
const STARTUP_MODULES = ['app/entry.ts', 'app/screens/discovery-feed/index.ts'];

/** The files of these chunks, and of all that they import statically. */
function withImports(bundle: Rolldown.OutputBundle, fileNames: string[]): Set<string> {
  const found = new Set(fileNames);
  for (const fileName of found) {
    const file = bundle[fileName];
    if (file?.type === 'chunk') for (const imported of file.imports) found.add(imported);
  }
  return found;
}

/**
 * The files for what most viewers load. Each has all that its modules import and no file before it has, so that none can
 * import another in a circle. What the first card needs is in several, which Chromium compiles side by side.
 */
const FILES = [
  { name: 'react-native', modules: ['browser/react-native.js'] },
  { name: 'graphql', modules: ['app/graphql/index.ts'] },
  { name: 'components', modules: ['app/components/index.ts'] },
  { name: 'root', modules: ['app/telemetry/index.ts', 'app/root/index.ts'] },
  { name: 'feed', modules: STARTUP_MODULES },
  { name: 'clip-card', modules: ['app/screens/discovery-feed/containers/clip/tracked-clip-item.tsx'] },
  { name: 'theatre', modules: ['app/screens/theatre/index.ts'] },
];

/**
 * Puts the way to a theatre into a few files. By itself the bundler makes a file of every set of modules that the same
 * screens share, which took over 200 requests.
 */
export const screenChunks = (): Plugin => ({
  name: 'screen-chunks',
  apply: 'build',
  outputOptions: (options) => ({
    ...options,
    codeSplitting: {
      groups: FILES.map(({ name, modules }, index) => ({
        name,
        test: (id) => modules.some((module) => normalizePath(id).endsWith(`/${module}`)),
        priority: FILES.length - index,
      })),
    },
  }),
});

/** Makes the built page fetch and compile all its start-up chunks side by side. They still run in their order. */
export function preloadStartupChunks(): Plugin {
  let root = '';
  let base = '/';
  return {
    name: 'preload-startup-chunks',
    apply: 'build',
    configResolved(config) {
      ({ root, base } = config);
    },
    transformIndexHtml: {
      order: 'post',
      handler(html, { path, bundle }) {
        if (path !== '/index.html' || !bundle) return;
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        const starts = STARTUP_MODULES.map((module) => {
          const chunk = chunks.find(({ moduleIds }) =>
            moduleIds.some((id) => resolve(id) === resolve(root, module)),
          );
          if (!chunk) throw new Error(`No chunk holds ${module}`);
          return chunk.fileName;
        });
        return [...withImports(bundle, starts)]
          .filter((fileName) => !html.includes(fileName))
          .map((fileName) => ({
            tag: 'link',
            attrs: { rel: 'modulepreload', crossorigin: true, href: base + fileName },
            injectTo: 'head',
          }));
      },
    },
  };
}
