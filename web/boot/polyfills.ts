/** Polyfills for what the pages use and the web views of older phones lack. */

Object.hasOwn ??= (object, key) => Object.getOwnPropertyDescriptor(object, key) !== undefined;

/** Adds a method that is missing. An assigned one would show up in every `for…in` over an array. */
function define<Owner extends object, Name extends keyof Owner>(
  owner: Owner,
  name: Name,
  value: Owner[Name],
) {
  if (!(name in owner)) Object.defineProperty(owner, name, { configurable: true, writable: true, value });
}

define(Array.prototype, 'at', function (this: unknown[], index: number) {
  return this[index < 0 ? this.length + index : index];
});

type Matches = (item: unknown, index: number, all: unknown[]) => unknown;

define(Array.prototype, 'findLastIndex', function (this: unknown[], matches: Matches) {
  let index = this.length - 1;
  while (index >= 0 && !matches(this[index], index, this)) index--;
  return index;
});

define(Array.prototype, 'findLast', function (this: unknown[], matches: Matches) {
  return this[this.findLastIndex(matches)];
});

const escapeForPattern = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');

function replaceAll(this: string, searched: string | RegExp, replacement: never): string {
  const pattern = typeof searched === 'string' ? new RegExp(escapeForPattern(searched), 'g') : searched;
  return this.replace(pattern, replacement);
}
define(String.prototype, 'replaceAll', replaceAll);
