import { defineConfig } from 'vite';
import { inlineDocuments } from './tools/vite/inline-documents.ts';
import { PORTAL_ENTRIES, portalsDocument } from './tools/vite/portals-document.ts';

/** The build of the pages under /wv/. From sources, the app's dev server serves them too. */
export default defineConfig(({ mode }) => ({
  plugins: [inlineDocuments(), portalsDocument()],
  define: { __DEV__: JSON.stringify(mode !== 'production') },
  publicDir: false,
  build: {
    outDir: 'dist/portals',
    // The syntax level that the document probes for.
    target: 'es2020',
    // The first browsers with `:is()`. For older ones the minifier writes `:-webkit-any()`, which outweighs a class.
    cssTarget: ['chrome88', 'safari14'],
    rolldownOptions: {
      input: PORTAL_ENTRIES,
      checks: { moduleLevelDirective: false },
      // Our own modules do nothing on import that matters unless one of their exports is used. So a page gets only
      // what it uses of an index, not all that the index exports.
      treeshake: { moduleSideEffects: [{ test: /^(?!.*node_modules).*\.tsx?$/, sideEffects: false }] },
      output: {
        codeSplitting: {
          groups: [{ name: 'vendor', test: /node_modules/, tags: ['$initial'] }],
        },
      },
    },
  },
}));
