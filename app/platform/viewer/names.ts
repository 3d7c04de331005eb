// biome-ignore lint/suspicious/noControlCharactersInRegex: all of ASCII is meant
const BEYOND_ASCII = /[^\u0000-\u007f]/;

type Name = string | null | undefined;

/** " (login)" for a display name that not everybody can read or type, else null. */
export const intlLoginSuffix = (login: Name, displayName: Name): string | null =>
  login && displayName && BEYOND_ASCII.test(displayName) ? ` (${login})` : null;

/** How a user is named in a message. */
export const formatDisplayName = (login: Name, displayName: Name): string =>
  `${displayName || login || ''}${intlLoginSuffix(login, displayName) ?? ''}`;
