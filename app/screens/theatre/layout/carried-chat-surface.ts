import { useState } from 'react';
import { create } from 'zustand';

interface CarriedChatSurface {
  owner: object | null;
  tray: string | null;
  zibsStoreOpen: boolean;
}

/** Carries what was open in one chat over to the chat that replaces it. */
export const useCarriedChatSurfaceStore = create<CarriedChatSurface>(() => ({
  owner: null,
  tray: null,
  zibsStoreOpen: false,
}));

/** A stable identity for a component that mounts successive chats. */
export function useCarriedChatSurfaceOwner(): object {
  const [owner] = useState(() => ({}));
  return owner;
}

export function reportCarriedChatSurface(owner: object, tray: string | null, zibsStoreOpen: boolean): void {
  const last = useCarriedChatSurfaceStore.getState();
  if (last.owner === owner && last.tray === tray && last.zibsStoreOpen === zibsStoreOpen) return;
  useCarriedChatSurfaceStore.setState({ owner, tray, zibsStoreOpen });
}

/** The carried state, read once at mount. */
export function useCarriedChatSurfaceSeed(owner: object): Omit<CarriedChatSurface, 'owner'> {
  const [seed] = useState(() => {
    const last = useCarriedChatSurfaceStore.getState();
    return last.owner === owner
      ? { tray: last.tray, zibsStoreOpen: last.zibsStoreOpen }
      : { tray: null, zibsStoreOpen: false };
  });
  return seed;
}
