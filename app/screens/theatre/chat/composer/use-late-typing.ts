import { useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { clock } from '#app/platform';

/** How long a new text is on its way into a phone's text field. A browser's has it at once. */
const DELIVERY_MS = Platform.OS === 'web' ? 0 : 50;

/**
 * After "Send", a phone's text field keeps the sent text until the script has emptied it, and ignores that if the viewer has
 * typed on by then. So a quick viewer's next letter is reported behind the sent text, which would stay in the field. Returns
 * a function that turns the reported text into the new draft: the latest one, and what was typed since.
 */
export function useLateTyping(draft: string, readDraft: () => string) {
  /** The text that the field has last reported. */
  const reported = useRef(draft);
  /** The last draft, the one `before` it, and when it was rendered. */
  const rendered = useRef({ draft, before: draft, atMs: Number.NEGATIVE_INFINITY });
  useLayoutEffect(() => {
    rendered.current = { draft, before: rendered.current.draft, atMs: clock().monotonic() };
  }, [draft]);

  return (text: string, typedAtMs: number): string => {
    const last = reported.current;
    reported.current = text;
    const latest = readDraft();
    if (latest.startsWith(last)) return text;
    const { draft: shown, before, atMs } = rendered.current;
    // What the field had: a text of the viewer's, or one that the script has put there, such as an emote.
    const [old = ''] = [last, shown, before]
      .filter((known) => text.startsWith(known))
      .sort((one, other) => other.length - one.length);
    // A letter behind the sent text makes it longer. The same text again was typed into the emptied field.
    const hasLatest = shown === latest && typedAtMs >= atMs + (text === old ? 0 : DELIVERY_MS);
    if (hasLatest) return text;
    // A keyboard that composes doesn't only add letters behind the sent text. It changes the whole word: "ㅎ" becomes "하".
    // A text that begins as the latest draft is left alone: after "gg", "gg" may be the next "g" and another letter.
    const sent = last.endsWith(latest) ? last.slice(0, last.length - latest.length) : '';
    if (sent !== '' && text.startsWith(sent) && !text.startsWith(latest)) return text.slice(sent.length);
    return latest.startsWith(old) ? text : latest + text.slice(old.length);
  };
}
