import { type Dispatch, type SetStateAction, useCallback } from 'react';
import { useDraft, useLatestRef, type ViewerId } from '#app/platform';
import type { MessageTray } from '#app/theatre-session';
import { useChatDraftStore } from './draft-store';

/** The service's limit for one message. */
export const MAX_MESSAGE_LENGTH = 500;

/** An open message tray, with the text that the viewer has written for it. */
export interface ComposerMessageTray extends MessageTray {
  text: string;
  setText: Dispatch<SetStateAction<string>>;
  /** Gives the field to the viewer's own draft, until that is sent or deleted. */
  makeWayForCheer(): void;
}

/** Removes line breaks, such as pasted ones: a message is one line. */
export const toOneLine = (text: string): string => text.replace(/[\r\n]+/g, ' ');

/** The last character. A flag, or an emoji with a skin tone, consists of several code points. */
const LAST_CHARACTER =
  /(?:\p{RI}{2}|.(?:\u200d\p{Extended_Pictographic}|\p{Emoji_Modifier}|\ufe0f\u20e3?)*)$/su;

/** Removes an emote as a whole, since one tap in the picker has added it. Of any other text, removes a character. */
export function withoutEnd(text: string, emotesByToken?: ReadonlyMap<string, unknown>): string {
  const written = text.trimEnd();
  const before = written.slice(0, written.lastIndexOf(' ') + 1);
  return emotesByToken?.has(written.slice(before.length)) ? before : text.replace(LAST_CHARACTER, '');
}

/** Negative for a text that is too long for one message. */
export const charactersLeftIn = (text: string): number => MAX_MESSAGE_LENGTH - [...text].length;

/** The field's text: the viewer's draft, or while a message tray takes the sends, that tray's own text. */
export function useComposerDraft(
  channelLogin: string,
  viewerLogin: ViewerId,
  tray: Pick<ComposerMessageTray, 'text' | 'setText' | 'makeWayForCheer'> | null,
) {
  const [ownDraft, setOwnDraft] = useDraft(useChatDraftStore, channelLogin, viewerLogin);
  const draft = tray ? tray.text : ownDraft;
  const latestTray = useLatestRef(tray);
  const setter = useLatestRef(tray ? tray.setText : setOwnDraft);
  const setDraft = useCallback((next: SetStateAction<string>) => setter.current(next), [setter]);
  /** Returns the text by now. A phone can report the last letters together with the submit key, before they have rendered. */
  const readDraft = useCallback(() => {
    let text = '';
    setter.current((now) => (text = now));
    return text;
  }, [setter]);
  const append = useCallback(
    (text: string, isCheer: boolean) => {
      const set = isCheer ? setOwnDraft : setDraft;
      set((last) => (last === '' || last.endsWith(' ') ? last + text : `${last} ${text}`));
      // In a tray's text it would be mere words.
      if (isCheer) latestTray.current?.makeWayForCheer();
    },
    [latestTray, setOwnDraft, setDraft],
  );
  return { draft, setDraft, readDraft, append, charactersLeft: charactersLeftIn(draft) };
}
