/** Polyfills for what the pages use and the web views of older phones lack. */

Object.hasOwn ??= (object, key) => Object.getOwnPropertyDescriptor(object, key) !== undefined;

if (!Array.prototype.at) {
  // Defined, not assigned: an enumerable member would show up in every `for…in` over an array.
  Object.defineProperty(Array.prototype, 'at', {
    configurable: true,
    writable: true,
    value(this: unknown[], index: number) {
      return this[index < 0 ? this.length + index : index];
    },
  });
}
