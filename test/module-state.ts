/**
 * The test files of a worker share its modules and its page, so what a test changes in them is put back. After each test
 * the modules get back what they held before the file's first test. Before the next file, the modules and the page get
 * back what they held after loading. `tools/vite/module-state.ts` makes the modules register their variables and say when
 * they load.
 */

import { vi } from 'vitest';
import { endPage, pageHolders, track, trackPage } from './page-state';

/** What something contains: a key, its value, the next key, and so on. Faster than a map, as this runs for each test. */
type Content = unknown[];

/** Something that a test can change: variables, a collection, an object, a store, a part of the page. */
export interface Holder {
  read(): Content;
  write(content: Map<unknown, unknown>): void;
  /** Whether its values can be holders, too, such as the objects in a map. */
  isDeep?: boolean;
  /** Whether `write` calls listeners. They may change other state. */
  notifies?: boolean;
}

type Snapshot = Map<Holder, Content>;

interface Variables {
  /** Returns the values of those that can be assigned, then those of the constants. */
  read(): unknown[];
  /** Takes what `read` returned, and assigns those that can be assigned. */
  assign(values: unknown[]): void;
}

interface Store {
  getState(): unknown;
  setState(state: unknown, replace: true): void;
  subscribe(listener: () => void): unknown;
}

const isStore = (value: object): value is Store =>
  'getState' in value && 'setState' in value && 'subscribe' in value;

const isPlain = (value: object): value is Record<string, unknown> =>
  Object.getPrototypeOf(value) === Object.prototype;

function pairsOf(entries: Iterable<readonly [unknown, unknown]>): Content {
  const pairs: Content = [];
  for (const [key, value] of entries) pairs.push(key, value);
  return pairs;
}

function toMap(content: Content): Map<unknown, unknown> {
  const map = new Map();
  for (let i = 0; i < content.length; i += 2) map.set(content[i], content[i + 1]);
  return map;
}

const ofVariables = ({ read, assign }: Variables): Holder => ({
  isDeep: true,
  read: () => pairsOf(read().entries()),
  write: (content) => assign([...content.values()]),
});

function ofStore(store: Store): Holder {
  // In zustand's stores, `subscribe` returns a function that ends the subscription. Other stores keep their listeners in
  // a set, which is reset like any other.
  track(store, 'subscribe', (_args, unsubscribe) => typeof unsubscribe === 'function' && unsubscribe());
  return {
    notifies: true,
    read: () => ['state', store.getState()],
    write: (content) => store.setState(content.get('state'), true),
  };
}

const ofMap = (map: Map<unknown, unknown>): Holder => ({
  isDeep: true,
  read: () => pairsOf(map),
  write(content) {
    map.clear();
    for (const [key, item] of content) map.set(key, item);
  },
});

const ofSet = (set: Set<unknown>): Holder => ({
  read: () => pairsOf(set.entries()),
  write(content) {
    set.clear();
    for (const item of content.keys()) set.add(item);
  },
});

const ofArray = (array: unknown[]): Holder => ({
  read() {
    const pairs: Content = [];
    for (let i = 0; i < array.length; i++) pairs.push(i, array[i]);
    return pairs;
  },
  write(content) {
    array.length = 0;
    for (const item of content.values()) array.push(item);
  },
});

function ofObject(object: Record<string, unknown>): Holder {
  const fields = Object.entries(Object.getOwnPropertyDescriptors(object));
  const fixed = new Set(fields.filter(([, { writable }]) => !writable).map(([name]) => name));
  return {
    read() {
      const pairs: Content = [];
      for (const name of Object.keys(object))
        if (fixed.size === 0 || !fixed.has(name)) pairs.push(name, object[name]);
      return pairs;
    },
    write(content) {
      for (const name in object) if (!content.has(name) && !fixed.has(name)) delete object[name];
      for (const [name, value] of content) if (object[String(name)] !== value) object[String(name)] = value;
    },
  };
}

const holders = new WeakMap<object, Holder>();

function holderOf(value: unknown): Holder | undefined {
  if (!(value instanceof Object) || Object.isFrozen(value)) return;
  const known = holders.get(value);
  if (known) return known;
  let holder: Holder | undefined;
  if (isStore(value)) holder = ofStore(value);
  else if (value instanceof Map) holder = ofMap(value);
  else if (value instanceof Set) holder = ofSet(value);
  else if (Array.isArray(value)) holder = ofArray(value);
  else if (isPlain(value)) holder = ofObject(value);
  if (holder) holders.set(value, holder);
  return holder;
}

/** Adds to the snapshot what a holder contains, and what the holders in it contain. */
function keep(snapshot: Snapshot, holder: Holder): void {
  if (snapshot.has(holder)) return;
  const content = holder.read();
  snapshot.set(holder, content);
  if (!holder.isDeep) return;
  for (let i = 1; i < content.length; i += 2) {
    const inner = holderOf(content[i]);
    if (inner) keep(snapshot, inner);
  }
}

const isSame = (a: Content, b: Content) =>
  a.length === b.length && a.every((value, i) => Object.is(value, b[i]));

function putBack(holder: Holder, content: Content): void {
  if (!isSame(holder.read(), content)) holder.write(toMap(content));
}

function restore(snapshot: Snapshot): void {
  // Stores first, since their listeners may change other state.
  for (const [holder, content] of snapshot) if (holder.notifies) putBack(holder, content);
  for (const [holder, content] of snapshot) if (!holder.notifies) putBack(holder, content);
}

/** Returns the kept content with what a module changed in it while it loaded. */
function merge(kept: Content, before: Content, after: Content): Content {
  const merged = toMap(kept);
  const [old, changed] = [toMap(before), toMap(after)];
  for (const key of old.keys()) if (!changed.has(key)) merged.delete(key);
  for (const [key, value] of changed)
    if (!old.has(key) || !Object.is(old.get(key), value)) merged.set(key, value);
  return pairsOf(merged);
}

class ModuleState {
  /** Whether a module is being evaluated. */
  isLoading = false;
  /** The variables of the loaded modules. */
  private registered: Holder[] = [];
  /** What the modules and the page held before the test file's own code ran. */
  private afterLoading: Snapshot | null = null;
  /** What the modules held before the file's first test. */
  private beforeTests: Snapshot | null = null;
  /** What the modules held before the one that a test is loading. */
  private beforeModule: Snapshot | null = null;
  /** Whether the next file can have the modules of this one. */
  private canShare = true;

  constructor() {
    trackPage();
  }

  /** Registers the variables of a module, or of a function that a module calls while it loads. */
  add(read: Variables['read'], assign: Variables['assign']): void {
    this.registered.push(ofVariables({ read, assign }));
  }

  /** Every module calls this first, and `end` last. */
  begin(): void {
    this.isLoading = true;
    if (!this.afterLoading) return;
    this.beforeModule = new Map();
    for (const holder of this.afterLoading.keys()) this.beforeModule.set(holder, holder.read());
  }

  end(): void {
    this.isLoading = false;
    if (!this.afterLoading) return;
    // This module was loaded by a test. What it changed in others must last, since it won't load again.
    for (const [holder, before] of this.beforeModule ?? []) {
      const after = holder.read();
      if (isSame(before, after)) continue;
      for (const snapshot of [this.afterLoading, this.beforeTests]) {
        const kept = snapshot?.get(holder);
        if (kept) snapshot?.set(holder, merge(kept, before, after));
      }
    }
    this.beforeModule = null;
    this.keepRegistered(this.afterLoading);
    if (this.beforeTests) this.keepRegistered(this.beforeTests);
  }

  /** A test file calls this when it has loaded what it imports, before its own code runs. */
  endImports(): void {
    this.afterLoading = new Map();
    this.keepRegistered(this.afterLoading);
    for (const holder of pageHolders()) this.afterLoading.set(holder, holder.read());
  }

  /** Takes a snapshot before the file's first test, after its `beforeAll`. */
  beforeTest(): void {
    if (this.beforeTests) return;
    this.beforeTests = new Map();
    this.keepRegistered(this.beforeTests);
  }

  /** Puts back what the modules held before the file's first test. */
  restart(): void {
    if (this.beforeTests) restore(this.beforeTests);
  }

  afterTest(hasFailed: boolean): void {
    this.restart();
    // A failed test may leave state in a library, such as a render that never ended.
    if (hasFailed) this.canShare = false;
  }

  /** After the file's last test: stops its timers, so that none runs before the next file begins. */
  endFile(): void {
    endPage();
  }

  /** Before a file loads: puts back what the modules and the page held after loading. */
  beginFile(isMocking: boolean): void {
    // Once more, since a file that fails while it loads has no end.
    endPage();
    if (this.afterLoading) restore(this.afterLoading);
    // Without this event react-native-web keeps the window size that a test has set.
    if (typeof window !== 'undefined') window.dispatchEvent(new Event('resize'));
    this.afterLoading = null;
    this.beforeTests = null;
    if (isMocking || !this.canShare) {
      vi.resetModules();
      this.registered = [];
    }
    this.canShare = !isMocking;
  }

  private keepRegistered(snapshot: Snapshot): void {
    this.registered = this.registered.filter((holder) => {
      try {
        keep(snapshot, holder);
        return true;
      } catch {
        // A function registers its variables when it starts. This one returned before it had declared them all.
        return false;
      }
    });
  }
}

declare global {
  var __moduleState: ModuleState | undefined;
}

// A global survives `vi.resetModules`.
globalThis.__moduleState ??= new ModuleState();
export const moduleState = globalThis.__moduleState;
