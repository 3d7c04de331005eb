import type { ChatEmoteRange, ChatGif } from '#app/chat';
import { type CodePointRange, codePointLength, isTouched, pointText } from './code-points';
import { validEmotes } from './segments';

export interface MarkedBody {
  body: string;
  emotes: readonly ChatEmoteRange[];
  /** The parts that the viewer's filters hide. */
  maskedRanges?: readonly CodePointRange[];
}

export interface GigantifiedSplit {
  gigantifiedEmoteId?: string;
  /** The emote as it was typed. */
  gigantifiedEmoteLabel: string;
  inlineBody: string;
  inlineEmotes: readonly ChatEmoteRange[];
}

/** Splits off a message's last emote, to render it large below the text. A masked one stays in the text. */
export function splitGigantifiedEmote(
  inlineBody: string,
  inlineEmotes: readonly ChatEmoteRange[],
  maskedRanges: readonly CodePointRange[] = [],
): GigantifiedSplit {
  const text = pointText(inlineBody);
  const valid = validEmotes(inlineEmotes, text);
  const last = valid.reduce<ChatEmoteRange | undefined>(
    (latest, emote) => (latest && latest.start >= emote.start ? latest : emote),
    undefined,
  );
  if (!last || isTouched(maskedRanges, last) || text.slice(last.end + 1).trim())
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
  maskedRanges?: readonly CodePointRange[],
): MarkedBody {
  const text = pointText(body);
  const next = start + codePointLength(placeholder);
  if (start < 0 || !placeholder || next > text.length || text.slice(start, next) !== placeholder) {
    return { body, emotes, maskedRanges };
  }
  const rest = text.slice(0, start) + text.slice(next);
  const withoutLead = rest.trimStart();
  const lead = codePointLength(rest) - codePointLength(withoutLead);
  const place = (at: number) => (at < next ? Math.min(at, start) : at - (next - start)) - lead;
  const move = <Range extends CodePointRange>(range: Range): Range => ({
    ...range,
    start: place(range.start),
    end: place(range.end + 1) - 1,
  });
  return {
    body: withoutLead.trimEnd(),
    emotes: emotes.filter((emote) => emote.end < start || emote.start >= next).map(move),
    // A mask may reach into the placeholder. One that lies within it becomes empty.
    maskedRanges: maskedRanges?.map(move),
  };
}
