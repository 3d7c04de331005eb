import { createContext, type ReactNode, useContext, useState, useSyncExternalStore } from 'react';
import { createListeners, noop } from '#app/platform';

/** Renders a chat tray outside the chat column. */
export interface LowerTrayHost {
  readonly active: boolean;
  /** Renders the tray in the slot that `target` names, or without a target in any slot. */
  publishTray(tray: ReactNode, target?: string): void;
  subscribe(listener: () => void): () => void;
  getTray(): ReactNode;
  getTrayTarget(): string | undefined;
}

export function createLowerTrayHost(): LowerTrayHost {
  const listeners = createListeners();
  let published: { tray?: ReactNode; target?: string } = {};
  return {
    active: true,
    publishTray(tray, target) {
      published = { tray, target };
      listeners.notify();
    },
    subscribe: (listener) => listeners.add(listener).remove,
    getTray: () => published.tray,
    getTrayTarget: () => published.target,
  };
}

const Context = createContext<LowerTrayHost>({
  active: false,
  publishTray() {},
  subscribe: () => noop,
  getTray: () => undefined,
  getTrayTarget: () => undefined,
});

export function LowerTrayHostProvider({ children }: { children?: ReactNode }) {
  const [host] = useState(createLowerTrayHost);
  return <Context value={host}>{children}</Context>;
}

export const useLowerTrayHost = (): LowerTrayHost => useContext(Context);

/** The slot that renders the published tray, if it targets this slot. */
export function HoistedLowerTray({ target }: { target?: string }): ReactNode {
  const { subscribe, getTray, getTrayTarget } = useLowerTrayHost();
  const tray = useSyncExternalStore(subscribe, getTray, getTray);
  const meant = useSyncExternalStore(subscribe, getTrayTarget, getTrayTarget);
  return target === undefined || meant === undefined || meant === target ? tray : null;
}
