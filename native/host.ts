import { NativeEventEmitter, NativeModules, TurboModuleRegistry } from 'react-native';
import { type HostEventSource, type HostModule, installHost } from '#app/host';

const findModule = (name: string): HostModule | null =>
  (TurboModuleRegistry.get(name) as HostModule | null) ?? NativeModules[name] ?? null;

const emitters = new WeakMap<HostModule, HostEventSource>();

/** A module that emits events has React Native's two listener methods. */
function eventsOf(_name: string, module: HostModule): HostEventSource | null {
  if (typeof module.addListener !== 'function' || typeof module.removeListeners !== 'function') return null;
  let emitter = emitters.get(module);
  if (!emitter) {
    emitter = new NativeEventEmitter(module as never) as HostEventSource;
    emitters.set(module, emitter);
  }
  return emitter;
}

export const installNativeHost = (): void => installHost({ findModule, eventsOf });
