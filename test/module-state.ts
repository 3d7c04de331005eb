/**
 * The test files of a worker share its modules. So what a test changes in them is put back: after each test to what the
 * file's first test found, and before the next file to what the modules held after loading.
 * `tools/vite/module-state.ts` makes the modules register their variables and say when they load.
 */

import { vi } from 'vitest';
import { endPage, pageHolders, track, trackPage } from './page-state';

/** What something contains: a key, its value, the next key, and so on. Faster than a map, as this runs for each test. */
type Content = unknown[];

/** Something that a test can change: variables, a collection, an object, a store, a part of the page. */
export interface Holder {
  read(): Content;
  write(content: Map<unknown, unknown>): void;
  /** Whether the values can hold state, too. */
  isDeep?: boolean;
  /** Whether `write` calls listeners. They may change other state. */
  notifies?: boolean;
}

type Snapshot = Map<Holder, Content>;

interface Variables {
  read(): unknown[];
  /** Assigns those that aren't constants, which come first. */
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

export function pairsOf(entries: Iterable<readonly [unknown, unknown]>): Content {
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
  // A store of our own returns an object. Its listeners are a set, which gets reset anyway.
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

function restore(snapshot: Snapshot): void {
  for (const notifies of [true, undefined]) {
    for (const [holder, content] of snapshot) {
      if (holder.notifies === notifies && !isSame(holder.read(), content)) holder.write(toMap(content));
    }
  }
}

/** Adds to what was kept what a module has changed since. */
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
  private registered: Holder[] = [];
  private afterLoading: Snapshot | null = null;
  private beforeTests: Snapshot | null = null;
  private beforeModule: Snapshot | null = null;
  /** Whether the next file can have the modules of this one. */
  private canShare = true;

  constructor() {
    trackPage();
  }

  add(read: Variables['read'], assign: Variables['assign']): void {
    this.registered.push(ofVariables({ read, assign }));
  }

  begin(): void {
    this.isLoading = true;
    if (!this.afterLoading) return;
    this.beforeModule = new Map();
    for (const holder of this.afterLoading.keys()) this.beforeModule.set(holder, holder.read());
  }

  end(): void {
    this.isLoading = false;
    if (!this.afterLoading) return;
    // A test loads this module lazily. What it changed in others must last, since it won't load again.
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

  /** A test file has loaded what it imports; its own code comes next. */
  endImports(): void {
    this.afterLoading = new Map();
    this.keepRegistered(this.afterLoading);
    for (const holder of pageHolders()) this.afterLoading.set(holder, holder.read());
  }

  /** Before each test. Notes once for a file what the modules hold, after its `beforeAll`. */
  beforeTest(): void {
    if (this.beforeTests) return;
    this.beforeTests = new Map();
    this.keepRegistered(this.beforeTests);
  }

  afterTest(hasFailed: boolean): void {
    if (this.beforeTests) restore(this.beforeTests);
    // What it left in a library, such as a render that never ended, must not fail others.
    if (hasFailed) this.canShare = false;
  }

  endFile(): void {
    endPage();
  }

  /** Before a file loads: the modules and the page get back what they held after loading. */
  beginFile(isMocking: boolean): void {
    if (this.afterLoading) restore(this.afterLoading);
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
        // The function returned before it declared them all.
        return false;
      }
    });
  }
}

declare global {
  var __moduleState: ModuleState | undefined;
}

globalThis.__moduleState ??= new ModuleState();
/** Survives `vi.resetModules`. */
export const moduleState = globalThis.__moduleState;
