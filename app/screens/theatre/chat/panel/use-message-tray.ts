import { useRef } from 'react';
import { useKeyedState } from '#app/platform';
import { type MessageTray, useChannel, useServeChatHandle } from '#app/theatre-session';

/** The open message tray, which takes the composer's next send in place of chat. */
export function useMessageTray() {
  const [tray, setTray] = useKeyedState<MessageTray | null>(useChannel().login, null);
  const isSending = useRef(false);
  useServeChatHandle({ openMessageTray: setTray, closeMessageTray: () => setTray(null) });

  /** Resolves with whether the tray took the text. A tray that refuses stays open. */
  async function send(text: string): Promise<boolean> {
    if (!tray || isSending.current) return false;
    isSending.current = true;
    const isTaken = await tray.onSend(text).catch(() => false);
    isSending.current = false;
    if (isTaken) setTray((open) => (open === tray ? null : open));
    return isTaken;
  }
  return tray && { ...tray, onSend: send };
}
