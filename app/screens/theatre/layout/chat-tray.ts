import { useCallback, useMemo, useState } from 'react';

export interface ChatTrayState {
  open: boolean;
  /** Whether the tray opens behind the keyboard, whose place it takes. */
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

/** The state of the chat's open tray that the stage's layout depends on. */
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
