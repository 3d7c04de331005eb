import { useState } from 'react';
import { create } from 'zustand';

interface CarriedChatSurface {
  owner: object | null;
  tray: string | null;
  zibsStoreOpen: boolean;
}

/** What was open in a chat, for the one that takes its place. */
export const useCarriedChatSurfaceStore = create<CarriedChatSurface>(() => ({
  owner: null,
  tray: null,
  zibsStoreOpen: false,
}));

/** Names whoever mounts one chat after the other. */
export function useCarriedChatSurfaceOwner(): object {
  const [owner] = useState(() => ({}));
  return owner;
}

export function reportCarriedChatSurface(owner: object, tray: string | null, zibsStoreOpen: boolean): void {
  const last = useCarriedChatSurfaceStore.getState();
  if (last.owner === owner && last.tray === tray && last.zibsStoreOpen === zibsStoreOpen) return;
  useCarriedChatSurfaceStore.setState({ owner, tray, zibsStoreOpen });
}

/** Read once: what opens later is the new chat's own. */
export function useCarriedChatSurfaceSeed(owner: object): Omit<CarriedChatSurface, 'owner'> {
  const [seed] = useState(() => {
    const last = useCarriedChatSurfaceStore.getState();
    return last.owner === owner
      ? { tray: last.tray, zibsStoreOpen: last.zibsStoreOpen }
      : { tray: null, zibsStoreOpen: false };
  });
  return seed;
}
