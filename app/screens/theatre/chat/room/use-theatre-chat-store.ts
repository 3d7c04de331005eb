import { useLayoutEffect, useMemo } from 'react';
import { type ChatStore, type ChatStoreOptions, chatAuthOptions, useChatStore } from '#app/chat';
import { useMaybeFlagBoolean } from '#app/platform';
import { useAuthOptional } from '#app/session';
import { useLatencyParent } from '#app/telemetry';
import { useChatDelayMs } from './chat-delay';

/** Enables GIFs in chat messages. */
const GIF_RENDERING_FLAG = 'pemmaro-gif-rendering';

export interface TheatreChatStoreOptions
  extends Pick<ChatStoreOptions, 'socketFactory' | 'guestId' | 'scheduleFlush' | 'autoConnect'> {
  channelLogin: string;
  channelID?: string | null;
  currentUserLogin?: string | null;
  /** Set under a `ChatBufferMount`, which keeps the cached chat delay current: no second request is sent. */
  isBuffered?: boolean;
}

export const useGifChatSupported = (): boolean => useMaybeFlagBoolean(GIF_RENDERING_FLAG, false);

/** The channel's chat, the same for every surface of the theatre that asks for it. */
export function useTheatreChatStore(options: TheatreChatStoreOptions): ChatStore {
  const { channelLogin, channelID, currentUserLogin, socketFactory, guestId, scheduleFlush, autoConnect } =
    options;
  const token = useAuthOptional()?.token;
  const gifRenderingEnabled = useGifChatSupported();
  const page = useLatencyParent()?.root;
  const chatDelayMs = useChatDelayMs(channelLogin, channelID, options.isBuffered);

  const storeOptions = useMemo<ChatStoreOptions>(
    () => ({
      initialChatDelayMs: chatDelayMs ?? 0,
      gifRenderingEnabled,
      getLoadTimeOrigin: () => page?.startTimestamp ?? 0,
      ...(socketFactory && { socketFactory }),
      ...(guestId !== undefined && { guestId }),
      // Without this option the store makes its own scheduler: two stores must never share one.
      ...(scheduleFlush && { scheduleFlush }),
      ...(autoConnect !== undefined && { autoConnect }),
      ...chatAuthOptions(token, currentUserLogin),
    }),
    [
      chatDelayMs,
      gifRenderingEnabled,
      page,
      socketFactory,
      guestId,
      scheduleFlush,
      autoConnect,
      token,
      currentUserLogin,
    ],
  );
  const store = useChatStore(channelLogin, storeOptions);

  useLayoutEffect(() => {
    if (chatDelayMs !== undefined) store.getState().setChatDelayMs(chatDelayMs);
  }, [store, chatDelayMs]);
  // A new login of the same viewer keeps the store.
  useLayoutEffect(() => {
    if (token) store.getState().setToken(token);
  }, [store, token]);
  // What the viewer sends goes out over GraphQL only where the channel's id is known.
  useLayoutEffect(() => {
    if (channelID) store.getState().setChannelID(channelID);
  }, [store, channelID]);
  return store;
}
