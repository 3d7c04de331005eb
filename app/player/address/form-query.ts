// React Native's URLSearchParams leaves some characters unescaped, and the URL is signed and compared.
const encode = (text: string): string =>
  encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\uFFFD'))
    .replace(/[!~'()]/g, (letter) => `%${letter.charCodeAt(0).toString(16).toUpperCase()}`)
    .replace(/%20/g, '+');

/** Builds a form-encoded query string. Pairs without a value are left out. */
export const formQuery = (pairs: readonly (readonly [name: string, value: string | undefined])[]): string =>
  pairs
    .flatMap(([name, value]) => (value === undefined ? [] : [`${encode(name)}=${encode(value)}`]))
    .join('&');
