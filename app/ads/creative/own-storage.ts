/**
 * Gives a creative's frame cookies and storage of its own, which end with it. The sandbox has none and throws where a script
 * asks for them, which would end the script: the ad would stay blank.
 */
export const CREATIVE_STORAGE_JS = `(() => {
  function createCookies() {
    const cookies = new Map();
    const isPast = (attribute) => {
      const [name, value] = attribute.trim().toLowerCase().split('=');
      return (name === 'max-age' && value <= 0) || (name === 'expires' && Date.parse(value) <= Date.now());
    };
    return {
      get: () => [...cookies.values()].join('; '),
      set(text) {
        const [cookie, ...attributes] = String(text).split(';');
        const name = cookie.split('=')[0].trim();
        if (attributes.some(isPast)) cookies.delete(name);
        else cookies.set(name, cookie.trim());
      },
    };
  }
  function createStorage() {
    const items = new Map();
    const storage = {
      get length() { return items.size; },
      key: (index) => [...items.keys()][index] ?? null,
      getItem: (name) => items.get(String(name)) ?? null,
      setItem: (name, value) => void items.set(String(name), String(value)),
      removeItem: (name) => void items.delete(String(name)),
      clear: () => items.clear(),
    };
    // Scripts also write "localStorage.id = 7".
    return new Proxy(storage, {
      get: (_, name) => (name in storage ? storage[name] : items.get(name)),
      set: (_, name, value) => !storage.setItem(name, value),
      has: (_, name) => name in storage || items.has(name),
      deleteProperty: (_, name) => !storage.removeItem(name),
      ownKeys: () => [...items.keys()],
      getOwnPropertyDescriptor: (_, name) =>
        items.has(name) ? { value: items.get(name), configurable: true, enumerable: true, writable: true } : undefined,
    });
  }
  Object.defineProperty(document, 'cookie', createCookies());
  for (const name of ['localStorage', 'sessionStorage'])
    Object.defineProperty(window, name, { value: createStorage() });
})();`;
