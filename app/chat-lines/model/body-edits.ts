import type { ChatEmoteRange, ChatGif } from '#app/chat';
import { codePointLength, pointText } from './code-points';
import { validEmotes } from './segments';

export interface BodyWithEmotes {
  body: string;
  emotes: readonly ChatEmoteRange[];
}

export interface GigantifiedSplit {
  gigantifiedEmoteId?: string;
  /** The emote as it was typed. */
  gigantifiedEmoteLabel: string;
  inlineBody: string;
  inlineEmotes: readonly ChatEmoteRange[];
}

/** Splits off a message's last emote, to render it large below the text. */
export function splitGigantifiedEmote(
  inlineBody: string,
  inlineEmotes: readonly ChatEmoteRange[],
): GigantifiedSplit {
  const text = pointText(inlineBody);
  const valid = validEmotes(inlineEmotes, text);
  const last = valid.reduce<ChatEmoteRange | undefined>(
    (latest, emote) => (latest && latest.start >= emote.start ? latest : emote),
    undefined,
  );
  if (!last || text.slice(last.end + 1).trim())
    return { gigantifiedEmoteLabel: '', inlineBody, inlineEmotes };
  return {
    gigantifiedEmoteId: last.id,
    gigantifiedEmoteLabel: text.slice(last.start, last.end + 1),
    inlineBody: text.slice(0, last.start).trimEnd(),
    inlineEmotes: valid.filter((emote) => emote !== last),
  };
}

/** Removes a GIF's placeholder text; the GIF renders separately. */
export function stripGifPlaceholder(
  body: string,
  emotes: readonly ChatEmoteRange[],
  { start, text: placeholder }: Pick<ChatGif, 'start' | 'text'>,
): BodyWithEmotes {
  const text = pointText(body);
  const next = start + codePointLength(placeholder);
  if (start < 0 || !placeholder || next > text.length || text.slice(start, next) !== placeholder) {
    return { body, emotes };
  }
  const rest = text.slice(0, start) + text.slice(next);
  const withoutLead = rest.trimStart();
  const lead = codePointLength(rest) - codePointLength(withoutLead);
  const moved = emotes.flatMap((emote) => {
    if (emote.end < start) return [{ ...emote, start: emote.start - lead, end: emote.end - lead }];
    if (emote.start < next) return [];
    const shift = next - start + lead;
    return [{ ...emote, start: emote.start - shift, end: emote.end - shift }];
  });
  return { body: withoutLead.trimEnd(), emotes: moved };
}
