import { useCallback, useLayoutEffect, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import { noop, useLatestRef } from '#app/platform';
import {
  acquireChatStore,
  chatStoreKey,
  getOrCreateChatStore,
  releaseChatStore,
  subscribeCache,
} from './cache';
import type { ChatStoreOptions } from './create-chat-store';
import type { ChatStore, ChatStoreActions, ChatStoreState } from './types';

/**
 * Acquires the channel's chat store while the component is mounted. Options apply only when the store is
 * created.
 */
export function useChatStore(channelLogin: string, options: ChatStoreOptions = {}): ChatStore {
  const key = chatStoreKey(channelLogin, options);
  const latest = useLatestRef({ channelLogin, options });
  const store = useSyncExternalStore(subscribeCache, () => getOrCreateChatStore(channelLogin, options));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for the channel and the options.
  useLayoutEffect(() => {
    const held = latest.current;
    acquireChatStore(held.channelLogin, held.options);
    return () => releaseChatStore(held.channelLogin, held.options);
  }, [key]);
  return store;
}

export const useChatSelector = <T>(
  store: ChatStore,
  select: (state: ChatStoreState & ChatStoreActions) => T,
): T => useStore(store, select);

const subscribeNothing = () => noop;

export function useIsMessageDeleted(
  store: ChatStore | null | undefined,
  messageId: string | null | undefined,
): boolean {
  const isDeleted = useCallback(
    () => Boolean(store && messageId && store.getState().deletedIds.has(messageId)),
    [store, messageId],
  );
  return useSyncExternalStore(store && messageId ? store.subscribe : subscribeNothing, isDeleted);
}
