import { useCallback, useLayoutEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { useChatDraftStore } from './draft-store';

/** The service's limit for one message. */
export const MAX_MESSAGE_LENGTH = 500;

/** Removes line breaks, such as pasted ones: a message is one line. */
export const toOneLine = (text: string): string => text.replace(/[\r\n]+/g, ' ');

/** The viewer's unsent draft, restored when they return to the channel. */
export function useDraft(channelLogin: string, viewerLogin: string | undefined) {
  const [draft, setDraft] = useState(() => useChatDraftStore.getState().peek(channelLogin, viewerLogin));
  // A draft keeps its author through a logout, and is discarded when somebody else logs in.
  const [author, setAuthor] = useState(viewerLogin);
  if (author !== viewerLogin && (viewerLogin || draft === '')) {
    setAuthor(viewerLogin);
    if (author && viewerLogin) setDraft('');
  }
  const latest = useLatestRef({ draft, author });
  const park = useCallback(
    () => useChatDraftStore.getState().park(channelLogin, latest.current.draft, latest.current.author),
    [channelLogin, latest],
  );
  useLayoutEffect(() => {
    // A composer that replaces another renders before the other has parked its draft.
    const parked = useChatDraftStore.getState().peek(channelLogin, latest.current.author);
    setDraft((rendered) => rendered || parked);
    return park;
  }, [channelLogin, latest, park]);
  const append = useCallback(
    (text: string) =>
      setDraft((last) => (last === '' || last.endsWith(' ') ? last + text : `${last} ${text}`)),
    [],
  );
  return { draft, setDraft, append, park, rest: MAX_MESSAGE_LENGTH - [...draft].length };
}
