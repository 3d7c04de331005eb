/**
 * A facility of the device. It starts with an implementation that lives in memory, so that every module runs
 * in tests as it is; the phone (`native/`) and the browser (`browser/`) install theirs before the app loads.
 */
export interface Port<T> {
  (): T;
  install(implementation: T): void;
}

export function createPort<T>(initial: T): Port<T> {
  let current = initial;
  const port = () => current;
  return Object.assign(port, {
    install(implementation: T) {
      current = implementation;
    },
  });
}
