import { useCallback, useState } from 'react';
import { create } from 'zustand';
import type { ReplyTarget } from '#app/chat-lines';
import { useChannel } from '#app/theatre-session';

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

/** The reply in progress of each owner. */
const replies = new WeakMap<object, { login: string; target: ReplyTarget | null }>();

/**
 * Carries the reply in progress over to the chat panel of the next stage, as the draft is. `initialReply` is undefined
 * in the owner's first panel.
 */
export function useCarriedReply(owner: object) {
  const { login } = useChannel();
  const [initialReply] = useState(() => {
    const last = replies.get(owner);
    return last && (last.login === login ? last.target : null);
  });
  const onReplyChange = useCallback(
    (target: ReplyTarget | null) => void replies.set(owner, { login, target }),
    [owner, login],
  );
  return { initialReply, onReplyChange };
}
