import { readFileSync } from 'node:fs';
import { relative } from 'node:path';
import { normalizePath, type Plugin } from 'vite';
import { generateDocuments } from '../graphql/generate';
import { isSource, readTexts, textsIn } from '../graphql/texts';

const SETTLE_MS = 50;

/** While the app is served, regenerates the GraphQL documents when a text or the schema changes. */
export function documents(): Plugin {
  return {
    name: 'graphql-documents',
    configureServer({ config, watcher }) {
      const known = new Map(readTexts().map(({ file, texts }) => [file, texts.join()]));
      let timer: NodeJS.Timeout | undefined;
      let running = Promise.resolve();

      const generate = () =>
        generateDocuments().catch((error: Error) =>
          config.logger.error(`${error.message}\n`, { timestamp: true }),
        );

      watcher.on('all', (event, path) => {
        const file = normalizePath(relative(config.root, path));
        if (!isSource(file) && !/^service\/schema\/.*\.graphql$/.test(file)) return;
        const texts = isSource(file) && event !== 'unlink' ? textsIn(readFileSync(path, 'utf8')).join() : '';
        if (isSource(file) && texts === (known.get(file) ?? '')) return;
        known.set(file, texts);
        clearTimeout(timer);
        timer = setTimeout(() => {
          running = running.then(generate);
        }, SETTLE_MS);
      });
    },
  };
}
