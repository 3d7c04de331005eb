import { readFileSync } from 'node:fs';
import { modulesIn } from '../modules';

const CALL = /\bgraphql\(\s*`([^`]*)`/g;

const GENERATED = 'app/graphql/generated';

/** Whether a file's GraphQL texts count. Tests are left out, since they may write texts that no schema knows. */
export const isSource = (file: string): boolean =>
  /^(app|web)\b.*\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file) && !file.startsWith(GENERATED);

export const textsIn = (code: string): string[] => [...code.matchAll(CALL)].map((match) => match[1] ?? '');

/** Our own modules that hand texts to `graphql(…)`, with those texts. */
export function readTexts(): { file: string; texts: string[] }[] {
  return modulesIn('app', 'web')
    .filter(isSource)
    .map((file) => ({ file, texts: textsIn(readFileSync(file, 'utf8')) }))
    .filter(({ texts }) => texts.length > 0);
}
