import { useEffect } from 'react';
import { useMaybeTheatreStoreApi } from '#app/theatre-session';

/** Tells the theatre that the input is in use, so that pieces outside the panel can make way. */
export function useReportChatInput(isChatInputFocused: boolean, isAnyChatTrayOpen: boolean): void {
  const report = useMaybeTheatreStoreApi()?.getState().setChatInputFacts;
  useEffect(() => {
    report?.({ isChatInputFocused, isAnyChatTrayOpen });
    return () => report?.({ isChatInputFocused: false, isAnyChatTrayOpen: false });
  }, [report, isChatInputFocused, isAnyChatTrayOpen]);
}
