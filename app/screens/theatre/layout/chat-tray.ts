import { useCallback, useMemo, useState } from 'react';

export interface ChatTrayState {
  open: boolean;
  /** The tray takes the keyboard's place, and opens behind it. */
  transitioningBehindKeyboard: boolean;
  startSurfaceHeight: number;
  isPicker: boolean;
}

export type ChatTrayTransition = Partial<Pick<ChatTrayState, 'startSurfaceHeight' | 'isPicker'>>;

const CLOSED: ChatTrayState = {
  open: false,
  transitioningBehindKeyboard: false,
  startSurfaceHeight: 0,
  isPicker: false,
};
const FIELDS = Object.keys(CLOSED) as (keyof ChatTrayState)[];

/** The tray that opens from the chat, as far as the stage must know of it. */
export function useTheatreChatTrayState() {
  const [chatTrayState, setState] = useState(CLOSED);
  const handleChatTrayChange = useCallback((open: boolean, transition?: ChatTrayTransition) => {
    const next: ChatTrayState = {
      open,
      transitioningBehindKeyboard: transition !== undefined,
      startSurfaceHeight: transition?.startSurfaceHeight ?? 0,
      isPicker: transition?.isPicker ?? false,
    };
    setState((last) => (FIELDS.every((field) => last[field] === next[field]) ? last : next));
  }, []);
  return useMemo(
    () => ({ chatTrayState, chatTrayOpen: chatTrayState.open, handleChatTrayChange }),
    [chatTrayState, handleChatTrayChange],
  );
}
