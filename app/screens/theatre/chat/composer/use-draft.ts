import { useCallback, useLayoutEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { useChatDraftStore } from './draft-store';

/** What the service takes in one message. */
export const MAX_MESSAGE_LENGTH = 500;

/** A message is one line: what is pasted is made one too. */
export const toOneLine = (text: string): string => text.replace(/[\r\n]+/g, ' ');

/** What the viewer has written and not sent. It is there again when they come back to the channel. */
export function useDraft(channelLogin: string) {
  const [draft, setDraft] = useState(() => useChatDraftStore.getState().peek(channelLogin));
  const latest = useLatestRef(draft);
  const park = useCallback(
    () => useChatDraftStore.getState().park(channelLogin, latest.current),
    [channelLogin, latest],
  );
  useLayoutEffect(() => {
    // A composer that takes another's place is drawn before the other has parked what it held.
    setDraft((drawn) => drawn || useChatDraftStore.getState().peek(channelLogin));
    return park;
  }, [channelLogin, park]);
  const append = useCallback(
    (text: string) =>
      setDraft((last) => (last === '' || last.endsWith(' ') ? last + text : `${last} ${text}`)),
    [],
  );
  return { draft, setDraft, append, park, rest: MAX_MESSAGE_LENGTH - [...draft].length };
}
