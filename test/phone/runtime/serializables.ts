import type { Engine } from './engine';

/** A runtime's globals, with the unpackers that the worklets library installs. */
export type WorkletGlobal = Engine['global'] & {
  __valueUnpacker(worklet: object): unknown;
  __remoteFunctionUnpacker(name: string): object;
  __shareableHostUnpacker(initial: unknown, decorate: unknown): object;
  __synchronizableUnpacker(ref: object, isFixed: boolean): object;
};

type Materialize = (runtime: WorkletGlobal) => unknown;

/**
 * How values travel between the bundle's runtime and the UI runtime. Each `create…` returns a ref, from which any
 * runtime makes its own copy. As on a phone, a plain function throws when the UI runtime calls it.
 */
export function createSerializables(js: WorkletGlobal, ui: WorkletGlobal) {
  const refs = new WeakMap<object, Materialize>();
  const cells = new WeakMap<object, { value: unknown }>();

  function unpack<T = unknown>(value: unknown, runtime: WorkletGlobal): T {
    const materialize = refs.get(value as object);
    return (materialize ? materialize(runtime) : value) as T;
  }

  /** With `isRetained` a runtime gets the same copy every time. */
  function createRef(materialize: Materialize, isRetained = false): object {
    const copies = new Map<WorkletGlobal, unknown>();
    const ref = { __serializableRef: true };
    refs.set(ref, (runtime) => {
      if (!isRetained) return materialize(runtime);
      if (!copies.has(runtime)) copies.set(runtime, materialize(runtime));
      return copies.get(runtime);
    });
    return ref;
  }

  /** Lets an unpacked value stand for its ref, so that it can be sent back. */
  function standingFor(ref: object, value: object): object {
    refs.set(value, (runtime) => unpack(ref, runtime));
    return value;
  }

  const shared = (value: unknown) => createRef(() => value);
  const forward = (ref: object) => createRef((runtime) => unpack(ref, runtime));
  const unpackAll = (values: unknown[], runtime: WorkletGlobal) =>
    runtime.Array.from(values, (value) => unpack(value, runtime));
  const unpackFields = (fields: object, runtime: WorkletGlobal) =>
    runtime.Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, unpack(value, runtime)]));

  const creators = {
    createSerializableString: shared,
    createSerializableNumber: shared,
    createSerializableBoolean: shared,
    createSerializableBigInt: shared,
    createSerializableHostObject: shared,
    createSerializableSynchronizable: forward,
    createSerializableNull: () => shared(null),
    createSerializableUndefined: () => shared(undefined),
    createSerializableObject(fields: object, isRetained: boolean, source?: object) {
      if (source && refs.has(source)) return forward(source);
      return createRef((runtime) => unpackFields(fields, runtime), isRetained);
    },
    createSerializableTurboModuleLike: (fields: object, prototype: object) =>
      createRef((runtime) => Object.setPrototypeOf(unpackFields(fields, runtime), prototype)),
    createSerializableArray: (items: unknown[], isRetained?: boolean) =>
      createRef((runtime) => unpackAll(items, runtime), isRetained),
    createSerializableMap: (keys: unknown[], values: unknown[]) =>
      createRef(
        (runtime) =>
          new runtime.Map(unpackAll(keys, runtime).map((key, at) => [key, unpack(values[at], runtime)])),
      ),
    createSerializableSet: (items: unknown[]) =>
      createRef((runtime) => new runtime.Set(unpackAll(items, runtime))),
    createSerializableRegExp: (pattern: string, flags: string) =>
      createRef((runtime) => new runtime.RegExp(pattern, flags)),
    createSerializableError: (name: string, message: string) =>
      createRef((runtime) => Object.assign(new runtime.Error(message), { name })),
    createSerializableWorklet: (worklet: object) =>
      createRef((runtime) => runtime.__valueUnpacker(unpackFields(worklet, runtime)), true),
    createSerializableNonWorkletFunction(callback: unknown, name: string) {
      const ref: object = createRef((runtime) =>
        runtime === js ? callback : standingFor(ref, runtime.__remoteFunctionUnpacker(name)),
      );
      return ref;
    },
  };

  /** Shared values, which live on the UI runtime, and synchronizables, which every runtime reads and writes. */
  function sharedMemoryFor(reader: WorkletGlobal) {
    const read = (ref: object) => unpack(cells.get(ref)?.value, reader);
    const write = (ref: object, value: unknown) => Object.assign(cells.get(ref) ?? {}, { value });
    return {
      createShareable(_runtimeId: number, initial: unknown, _isSync: boolean, decorate: unknown) {
        const createHost = () => ui.__shareableHostUnpacker(unpack(initial, ui), unpack(decorate, ui));
        const ref: object = createRef(
          (runtime) => (runtime === ui ? standingFor(ref, createHost()) : ref),
          true,
        );
        return ref;
      },
      createSynchronizable(value: unknown, isFixed: boolean) {
        const cell = { value };
        const ref: object = createRef((runtime) => {
          if (runtime === js) return ref;
          const handle = standingFor(ref, {});
          cells.set(handle, cell);
          return runtime.__synchronizableUnpacker(handle, isFixed);
        }, true);
        cells.set(ref, cell);
        return ref;
      },
      synchronizableGetDirty: read,
      synchronizableGetBlocking: read,
      synchronizableSetDirty: write,
      synchronizableSetBlocking: write,
      synchronizableLock() {},
      synchronizableUnlock() {},
    };
  }

  return { unpack, creators, sharedMemoryFor };
}
