import { useEffect } from 'react';
import type { ChatStore, ChatStoreState } from '#app/chat';
import { setCrashUiState } from '#app/telemetry';

type Chat = Pick<ChatStoreState, 'suspended' | 'connected' | 'paused'>;

export const crashChatState = ({ suspended, connected }: Omit<Chat, 'paused'>) =>
  suspended ? 'suspended' : connected ? 'connected' : 'disconnected';

export const crashStateFromChat = (chat: Chat) => ({ chat: crashChatState(chat), chatPaused: chat.paused });

/** Adds chat's state to crash reports. */
export function ChatCrashStateBridge({ storeApi }: { storeApi: ChatStore }): null {
  useEffect(() => {
    const tell = (state: Chat) => setCrashUiState(crashStateFromChat(state));
    tell(storeApi.getState());
    return storeApi.subscribe(tell);
  }, [storeApi]);
  return null;
}
