import { createRequire } from 'node:module';
import type { Plugin } from 'vite';

const { documentOf } = createRequire(import.meta.url)('../graphql/inline.cjs') as {
  documentOf(text: string): string | undefined;
};

/** Writes each GraphQL document of a build in the place of its look-up, as `inline.cjs` does for the phone. */
export function inlineDocuments(): Plugin {
  return {
    name: 'inline-graphql-documents',
    apply: 'build',
    enforce: 'pre',
    transform: {
      filter: { id: { include: /\.tsx?$/, exclude: /node_modules|\/generated\// }, code: 'graphql(`' },
      handler(code) {
        const inlined = code.replace(/\bgraphql\(`([^`]*)`\)/g, (call, text: string) => {
          const document = documentOf(text);
          return document ? `(${document} as never)` : call;
        });
        return { code: inlined, map: null };
      },
    },
  };
}
