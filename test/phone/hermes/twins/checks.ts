/** Fonts and pictures are files, which the tests in Node check. */
export const createViewChecks = () => ({});
