import { useState } from 'react';
import { generateCommerceSessionId, type MobileCommerceChatMode } from '#app/telemetry';

interface CommerceSession {
  /** The session's id; empty while there is none. */
  commerceSessionId: string;
  sessionChatMode?: MobileCommerceChatMode;
}

const sessionOf = (isActive: boolean, chatMode: MobileCommerceChatMode | undefined): CommerceSession =>
  isActive
    ? { commerceSessionId: generateCommerceSessionId(), sessionChatMode: chatMode }
    : { commerceSessionId: '' };

/** A new session each time `isActive` turns on. It keeps the chat mode of that moment. */
export function useCommerceSession(
  isActive: boolean,
  chatMode: MobileCommerceChatMode | undefined,
): CommerceSession {
  const [session, setSession] = useState(() => sessionOf(isActive, chatMode));
  if (isActive !== (session.commerceSessionId !== '')) setSession(sessionOf(isActive, chatMode));
  return session;
}
