/** Does nothing. Use it as a default callback whose identity must not change between renders. */
export function noop(): void {}
