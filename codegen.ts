import type { CodegenConfig } from '@graphql-codegen/cli';

/** Makes the documents and result types of every `graphql(…)` text. A text that the schema can't answer fails. */
const config: CodegenConfig = {
  schema: 'service/schema/*.graphql',
  documents: ['app/**/*.{ts,tsx}', 'web/**/*.{ts,tsx}', '!app/graphql/generated/**'],
  ignoreNoDocuments: true,
  generates: {
    'app/graphql/generated/': {
      preset: 'client',
      presetConfig: { fragmentMasking: false },
      config: { scalars: { Time: 'string', ID: 'string' }, useTypeImports: true },
    },
  },
};

export default config;
