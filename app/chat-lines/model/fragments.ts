/*
 * Builds one body from pieces of text and notes where the emotes among them lie. Positions count
 * code points, not UTF-16 units, and run on from piece to piece. Extension fragments are first
 * mapped to the same pieces, with a missing text read as empty.
 */
import type { ChatEmoteRange } from '#app/chat';
import { codePointLength } from './code-points';

/** Joins a text that came in pieces, and marks those that are emotes. */
export function joinFragments(pieces: Iterable<{ text: string; emoteId?: string | null }>): {
  body: string;
  emotes: ChatEmoteRange[];
} {
  const emotes: ChatEmoteRange[] = [];
  let body = '';
  let start = 0;
  for (const { text, emoteId } of pieces) {
    const length = codePointLength(text);
    // `end` is inclusive, so an emote without text would end before it starts and is skipped.
    // After `abc`, a single emoji gets start 3 and end 3.
    if (emoteId && length > 0) emotes.push({ id: emoteId, start, end: start + length - 1 });
    body += text;
    start += length;
  }
  return { body, emotes };
}

export interface ExtensionFragment {
  text?: string;
  emoticon?: { emoticonID: string };
}

export const extensionFragmentsToBody = (fragments: readonly ExtensionFragment[]) =>
  joinFragments(fragments.map(({ text = '', emoticon }) => ({ text, emoteId: emoticon?.emoticonID })));
