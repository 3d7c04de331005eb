import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import type { Plugin, Rolldown } from 'vite';

export const PORTALS_DOCUMENT = 'web/portals.html';

export const PORTAL_ENTRIES = {
  polyfills: 'web/boot/polyfills.ts',
  flags: 'web/boot/flags.ts',
  portals: 'web/portals.tsx',
};

const COPIED = ['web/boot/favicon-32.png', 'web/boot/favicon-16.png', 'web/boot/polyfills-nomodule.js'];

/**
 * Writes the portals document with the built files' names. Vite's own handling of HTML would merge the module scripts
 * into one, and the document promises their order.
 */
export function portalsDocument(): Plugin {
  return {
    name: 'portals-document',
    enforce: 'post',
    generateBundle(_options, bundle) {
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
      const chunkNamed = (name: string) =>
        chunks.find((chunk) => chunk.name === name) ?? this.error(`The build has no chunk "${name}"`);

      let html = readFileSync(PORTALS_DOCUMENT, 'utf8');
      for (const [name, source] of Object.entries(PORTAL_ENTRIES)) {
        html = html.replace(source, chunkNamed(name).fileName);
      }
      for (const source of COPIED) {
        const id = this.emitFile({ type: 'asset', name: basename(source), source: readFileSync(source) });
        html = html.replace(source, this.getFileName(id));
      }

      // Dependencies first, which is the order of their styles.
      const needed = new Set<Rolldown.OutputChunk>();
      const visit = (chunk: Rolldown.OutputChunk) => {
        for (const imported of chunks) if (chunk.imports.includes(imported.fileName)) visit(imported);
        needed.add(chunk);
      };
      visit(chunkNamed('portals'));
      const link = (rel: string, file: string) =>
        `<link rel="${rel}" crossorigin="anonymous" href="/${file}" />`;
      const styles = [...needed].flatMap((chunk) => [...(chunk.viteMetadata?.importedCss ?? [])]);
      const links = [
        // Before the stylesheets, which hold up the parser at the next inline script.
        ...[...needed].map(({ fileName }) => link('modulepreload', fileName)),
        ...styles.map((file) => link('stylesheet', file)),
      ];
      const vendor = `<script type="module" crossorigin="anonymous" src="/${chunkNamed('vendor').fileName}"></script>`;
      html = html
        .replace('<!-- entry stylesheet -->', links.join(''))
        .replace('<!-- shared libraries -->', vendor);
      this.emitFile({ type: 'asset', fileName: 'index.html', source: html });
    },
  };
}
