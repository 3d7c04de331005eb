import { type CodePointRange, codePointLength } from './code-points';

interface Fragment {
  text?: string | null;
  content?: { __typename?: string; emoteID?: string | null } | null;
}

/** Joins a GraphQL message's fragments into the body and emote ranges that `MessageBody` takes. */
export function reconstructBody(
  content: { text?: string | null; fragments?: readonly Fragment[] | null } | null | undefined,
) {
  const emotes: (CodePointRange & { id: string })[] = [];
  if (!content?.fragments?.length) return { body: content?.text ?? '', emotes };
  let body = '';
  let start = 0;
  for (const fragment of content.fragments) {
    const text = fragment.text ?? '';
    const length = codePointLength(text);
    const id = fragment.content?.__typename === 'Emote' && fragment.content.emoteID;
    if (id && length > 0) emotes.push({ id, start, end: start + length - 1 });
    body += text;
    start += length;
  }
  return { body, emotes };
}
