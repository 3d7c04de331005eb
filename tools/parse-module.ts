import { parseSync } from '@babel/core';

/** The syntax tree of a module of the project, for the checks that read code. */
export const parseModule = (code: string) =>
  parseSync(code, {
    babelrc: false,
    configFile: false,
    parserOpts: { plugins: ['typescript', 'jsx'] },
  });
