/**
 * A facility of the device. It starts with an implementation that lives in memory, so that every module runs
 * in tests as it is; the phone (`native/`) and the browser (`browser/`) install theirs before the app loads.
 */
export interface Port<T> {
  (): T;
  install(implementation: T): void;
  __resetForTests(): void;
}

export function createPort<T>(createDefault: () => T): Port<T> {
  let current = createDefault();
  const port = () => current;
  return Object.assign(port, {
    install(implementation: T) {
      current = implementation;
    },
    __resetForTests() {
      current = createDefault();
    },
  });
}
