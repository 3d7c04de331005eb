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
  const delivered = useRef({ draft, atMs: Number.NEGATIVE_INFINITY });
  useLayoutEffect(() => {
    delivered.current = { draft, atMs: clock().monotonic() + DELIVERY_MS };
  }, [draft]);

  return (text: string, typedAtMs: number): string => {
    const old = reported.current;
    reported.current = text;
    const latest = readDraft();
    const hasLatest = delivered.current.draft === latest && typedAtMs >= delivered.current.atMs;
    if (hasLatest || latest.startsWith(old) || !text.startsWith(old)) return text;
    return latest + text.slice(old.length);
  };
}
