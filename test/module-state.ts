/**
 * Resets all modules after each test: their variables, collections and stores get back what they held before the file's
 * first test. `tools/vite/module-state.ts` makes the modules register them.
 */

interface Variables {
  read(): unknown[];
  /** Assigns those that aren't constants, which come first. */
  assign(values: unknown[]): void;
}

interface Store {
  getState(): unknown;
  setState(state: unknown, replace: true): void;
}

let registered: Variables[] = [];
const storeResets: (() => void)[] = [];
const resets: (() => void)[] = [];
let hasBegun = false;

const isStore = (value: object): value is Store => 'getState' in value && 'setState' in value;

const isPlain = (value: object): value is Record<string, unknown> =>
  Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype;

function keepContent(value: unknown): void {
  if (!(value instanceof Object) || Object.isFrozen(value)) return;
  if (isStore(value)) {
    const state = value.getState();
    storeResets.push(() => {
      if (value.getState() !== state) value.setState(state, true);
    });
  } else if (value instanceof Map) {
    const entries = [...value];
    resets.push(() => {
      value.clear();
      for (const [key, item] of entries) value.set(key, item);
    });
    for (const [, item] of entries) keepContent(item);
  } else if (value instanceof Set) {
    const items = [...value];
    resets.push(() => {
      value.clear();
      for (const item of items) value.add(item);
    });
  } else if (isPlain(value)) {
    const fields = Object.getOwnPropertyDescriptors(value);
    const writable = Object.entries(fields).filter(([, field]) => field.writable);
    resets.push(() => {
      for (const name in value) if (!(name in fields)) delete value[name];
      for (const [name, field] of writable) if (value[name] !== field.value) value[name] = field.value;
    });
  }
}

function keepRegistered(): void {
  const added = registered;
  registered = [];
  for (const variables of added) {
    let values: unknown[];
    try {
      values = variables.read();
    } catch {
      // The function returned before it declared them all.
      continue;
    }
    resets.push(() => variables.assign(values));
    values.forEach(keepContent);
  }
}

const moduleState = {
  /** Whether a module is being evaluated. */
  isLoading: false,
  begin() {
    moduleState.isLoading = true;
  },
  end() {
    moduleState.isLoading = false;
    // A module that a test loads lazily.
    if (hasBegun) keepRegistered();
  },
  add(read: Variables['read'], assign: Variables['assign']) {
    registered.push({ read, assign });
  },
};

Object.assign(globalThis, { __moduleState: moduleState });

/** Notes what the modules hold, once for a file: after its imports and its `beforeAll`. */
export function keepModuleState(): void {
  hasBegun = true;
  keepRegistered();
}

export function resetModuleState(): void {
  // Stores first, since their listeners may change other state.
  for (const reset of [...storeResets, ...resets]) reset();
}
