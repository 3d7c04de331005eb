import { type Dispatch, type SetStateAction, useCallback, useEffect, useLayoutEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { MessageTray } from '#app/theatre-session';
import { useChatDraftStore } from './draft-store';

/** The service's limit for one message. */
export const MAX_MESSAGE_LENGTH = 500;

/** An open message tray, with the text that the viewer has written for it. */
export interface ComposerMessageTray extends MessageTray {
  text: string;
  setText: Dispatch<SetStateAction<string>>;
}

/** Removes line breaks, such as pasted ones: a message is one line. */
export const toOneLine = (text: string): string => text.replace(/[\r\n]+/g, ' ');

/** The viewer's unsent draft, restored when they return to the channel. */
function useOwnDraft(channelLogin: string, viewerLogin: string | undefined) {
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
  useEffect(
    () =>
      useChatDraftStore.subscribe(({ discarded, parked, peek }, previous) => {
        // A message sent before a rotation has failed.
        if (parked && parked !== previous.parked) {
          setDraft((current) => current || peek(channelLogin, latest.current.author));
        }
        if (discarded === previous.discarded || discarded?.channelLogin !== channelLogin) return;
        setDraft((current) => (current === discarded.draft ? '' : current));
      }),
    [channelLogin, latest],
  );
  return { draft, setDraft, park };
}

/** The field's text: the viewer's draft, or while a message tray takes the sends, that tray's own text. */
export function useDraft(
  channelLogin: string,
  viewerLogin: string | undefined,
  tray: Pick<ComposerMessageTray, 'text' | 'setText'> | null,
) {
  const { draft: ownDraft, setDraft: setOwnDraft, park } = useOwnDraft(channelLogin, viewerLogin);
  const draft = tray ? tray.text : ownDraft;
  const setter = useLatestRef(tray ? tray.setText : setOwnDraft);
  const setDraft = useCallback((next: SetStateAction<string>) => setter.current(next), [setter]);
  const append = useCallback(
    (text: string) =>
      setDraft((last) => (last === '' || last.endsWith(' ') ? last + text : `${last} ${text}`)),
    [setDraft],
  );
  return { draft, setDraft, append, park, charactersLeft: MAX_MESSAGE_LENGTH - [...draft].length };
}
