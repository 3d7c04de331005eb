import { createHostEmitter, type HostEvent, type HostModule, installHost } from '#app/host';

/** Fakes the native host: the given modules exist, and the test emits their events. */
export function installFakeHost(modules: Record<string, HostModule> = {}) {
  const emitters = new Map<string, ReturnType<typeof createHostEmitter>>();
  const emitterOf = (name: string) => {
    const emitter = emitters.get(name) ?? createHostEmitter();
    emitters.set(name, emitter);
    return emitter;
  };
  installHost({
    findModule: (name) => (Object.hasOwn(modules, name) ? (modules[name] ?? null) : null),
    eventsOf: emitterOf,
  });
  return {
    emit: (event: HostEvent, payload?: unknown) => emitterOf(event.module).emit(event, payload),
  };
}
