import type { CodegenConfig } from '@graphql-codegen/cli';
import { readTexts } from './tools/graphql/texts';

/** Makes the documents and result types of every `graphql(…)` text. A text that the schema can't answer fails. */
const config: CodegenConfig = {
  schema: 'service/schema/*.graphql',
  // Named one by one: the generator would parse every module to find them.
  documents: readTexts().map(({ file }) => file),
  ignoreNoDocuments: true,
  generates: {
    'app/graphql/generated/': {
      preset: 'client',
      presetConfig: { fragmentMasking: false },
      config: {
        scalars: { Time: 'string', Cursor: 'string', ID: 'string' },
        // Inputs that nobody has described yet take everything.
        defaultScalarType: 'unknown',
        namingConvention: 'change-case-all#upperCaseFirst',
        useTypeImports: true,
      },
      hooks: {
        // Without `hasOwn`, the text "constructor" would find a member of `Object.prototype`.
        beforeOneFileWrite: (_path: string, content: string) =>
          content.replace(
            '(documents as any)[source] ?? {}',
            'Object.hasOwn(documents, source) ? (documents as any)[source] : {}',
          ),
      },
    },
    // Which types an interface or a union stands for: the cache needs it to match fragments.
    'app/graphql/generated/possible-types.ts': { plugins: ['fragment-matcher'] },
  },
};

export default config;
