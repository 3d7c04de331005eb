import { pathToFileURL } from 'node:url';
import { generate } from '@graphql-codegen/cli';
import config from '../../codegen';
import { readTexts } from './texts';

/** Makes the documents of all texts. Throws when the schema can't answer one, with its place and what is wrong. */
export async function generateDocuments(): Promise<void> {
  const documents = readTexts().map(({ file }) => file);
  try {
    await generate({ ...config, documents, silent: true }, true);
  } catch (error) {
    // Each generated file fails for the same reason.
    throw error instanceof AggregateError ? error.errors[0] : error;
  }
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  generateDocuments().catch((error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  });
}
