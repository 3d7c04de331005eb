// URLSearchParams of the phone's toolkit leaves some characters as they are, and the address is signed and compared.
const encode = (text: string): string =>
  encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\uFFFD'))
    .replace(/[!~'()]/g, (letter) => `%${letter.charCodeAt(0).toString(16).toUpperCase()}`)
    .replace(/%20/g, '+');

/** The query of an address in the form that HTML forms send. Pairs without a value are left out. */
export const formQuery = (pairs: readonly (readonly [name: string, value: string | undefined])[]): string =>
  pairs
    .flatMap(([name, value]) => (value === undefined ? [] : [`${encode(name)}=${encode(value)}`]))
    .join('&');
