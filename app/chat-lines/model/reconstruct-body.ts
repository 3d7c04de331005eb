/*
 * Walks a message's fragments once, in order, appending each text to the body while a running code
 * point offset gives emotes and moderated text their positions.
 */
import { type CodePointRange, codePointLength } from './code-points';

interface Fragment {
  text?: string | null;
  content?: { __typename?: string; emoteID?: string | null } | null;
}

/** Joins a GraphQL message's fragments into the body and the ranges that `MessageBody` takes. */
export function reconstructBody(
  content: { text?: string | null; fragments?: readonly Fragment[] | null } | null | undefined,
) {
  const emotes: (CodePointRange & { id: string })[] = [];
  const moderatedRanges: CodePointRange[] = [];
  if (!content?.fragments?.length) return { body: content?.text ?? '', emotes, moderatedRanges };
  let body = '';
  let start = 0;
  for (const fragment of content.fragments) {
    const text = fragment.text ?? '';
    const length = codePointLength(text);
    const id = fragment.content?.__typename === 'Emote' && fragment.content.emoteID;
    // The end is inclusive: four code points from 3 give 3 to 6. An empty text would end before it
    // starts, hence the length checks below.
    const range = { start, end: start + length - 1 };
    if (id && length > 0) emotes.push({ id, ...range });
    if (fragment.content?.__typename === 'VodeDer' && length > 0) moderatedRanges.push(range);
    body += text;
    start += length;
  }
  return { body, emotes, moderatedRanges };
}
