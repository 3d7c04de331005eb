import { useMemo, useState } from 'react';
import { useLatestRef } from '#app/platform';

/** The trays that the overlay chat can open. */
export type ChatTray = 'emote' | 'zibs' | 'points';

/** The message being replied to. */
export interface PendingReply {
  parentMsgId: string;
}

type Handoff<Reply> =
  { kind: 'tray'; tray: ChatTray } | { kind: 'reply'; reply: Reply } | { kind: 'keyboard' };

function nameOf(handoff: Handoff<PendingReply> | null): string {
  if (!handoff) return 'none';
  if (handoff.kind === 'reply') return `reply-${handoff.reply.parentMsgId}`;
  return handoff.kind === 'tray' ? handoff.tray : handoff.kind;
}

/**
 * What the temporary column opens with when the chat over the video hands over to it. `enter` switches to the column,
 * and `active` says that it is there.
 */
export function useTempColumnChatHandoff<Reply extends PendingReply>(active: boolean, enter: () => void) {
  const [handoff, setHandoff] = useState<Handoff<Reply> | null>(null);
  const latestEnter = useLatestRef(enter);
  const [actions] = useState(() => {
    function enterWith(next: Handoff<Reply>): void {
      setHandoff(next);
      latestEnter.current();
    }
    return {
      enterTempColumnChat: (tray: ChatTray) => enterWith({ kind: 'tray', tray }),
      enterTempColumnChatForReply: (reply: Reply) => enterWith({ kind: 'reply', reply }),
      enterTempColumnChatForKeyboard: () => enterWith({ kind: 'keyboard' }),
      clearHandoff: () => setHandoff(null),
    };
  });
  return useMemo(
    () => ({
      ...actions,
      /** Identifies the temporary column, while chat is that column. Each handoff makes a new one. */
      column: active ? handoff : null,
      pendingChatTray: handoff?.kind === 'tray' ? handoff.tray : null,
      pendingReply: handoff?.kind === 'reply' ? handoff.reply : null,
      /** Whether the composer should take the focus. */
      pendingFocus: handoff !== null && handoff.kind !== 'tray',
      /** A new key remounts the chat. */
      chatKey: active ? `temp-${nameOf(handoff)}` : 'column',
    }),
    [actions, handoff, active],
  );
}
