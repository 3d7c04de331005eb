export type PluginPlatform = 'web' | 'android' | 'ios';

type Plugin = Record<string, (...args: never[]) => unknown>;

interface PluginRuntime {
  /** The app replaces this function to name its own platform. */
  getPlatform(): PluginPlatform;
}

declare global {
  interface Window {
    VexoraPlugins?: PluginRuntime;
    /** The app's native plugins by name. */
    VexoraNativePlugins?: Record<string, Partial<Plugin> | undefined>;
  }
}

const registered = new Set<string>();

export function getPluginPlatform(): PluginPlatform {
  window.VexoraPlugins ??= { getPlatform: () => 'web' };
  // Read again from the global: the app may have put a setter there that patches the runtime.
  return window.VexoraPlugins.getPlatform();
}

export const isPluginAvailable = (name: string): boolean =>
  registered.has(name) || window.VexoraNativePlugins?.[name] !== undefined;

/** Each method of the returned plugin calls the app's native plugin of that name, or else the browser's version. */
export function registerPlugin<T extends Plugin>(name: string, browserPlugin: T): T {
  registered.add(name);
  const methods = Object.keys(browserPlugin).map((method) => [
    method,
    (...args: never[]) => {
      const native = window.VexoraNativePlugins?.[name];
      return (native?.[method] ? native : browserPlugin)[method]?.(...args);
    },
  ]);
  return Object.fromEntries(methods);
}
