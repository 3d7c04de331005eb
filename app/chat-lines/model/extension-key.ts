/**
 * Joins a client ID and a version with a slash, so `x` and `1` give `x/1`.
 */
export const extensionKey = (clientId: string, version: string): string => `${clientId}/${version}`;
