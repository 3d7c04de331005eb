/*
 * Splits a message body into segments and keeps the latest result for each source object, so that
 * rendering with the same inputs returns the same array. The ranges, emotes and lookup are
 * compared by identity: a caller must pass the same objects to get the kept result, and changing
 * one in place would go unnoticed.
 */
import type { ChatEmoteRange, CheerLookup } from '#app/chat';
import type { CodePointRange } from '../model/code-points';
import { type MentionContext, type MessageBodySegment, segmentMessageBody } from '../model/segments';

export interface SegmentInputs {
  body: string;
  emotes: readonly ChatEmoteRange[];
  mentionContext?: MentionContext;
  hasZibs: boolean;
  lookup: CheerLookup;
  moderatedRanges?: readonly CodePointRange[];
  maskedRanges?: readonly CodePointRange[];
}

/**
 * Weak keys let an entry disappear together with its source.
 */
const kept = new WeakMap<object, { inputs: SegmentInputs; segments: readonly MessageBodySegment[] }>();

/**
 * Compared by field, so that a context built anew with the same names still finds the kept
 * segments.
 */
const isSameMention = (a: MentionContext | undefined, b: MentionContext | undefined): boolean =>
  a === b ||
  (a?.currentUserLogin === b?.currentUserLogin &&
    a?.currentUserDisplayName === b?.currentUserDisplayName &&
    a?.senderLogin === b?.senderLogin);

const isSame = (a: SegmentInputs, b: SegmentInputs): boolean =>
  a.body === b.body &&
  a.emotes === b.emotes &&
  // Only messages with cheers depend on the lookup.
  a.hasZibs === b.hasZibs &&
  (!a.hasZibs || a.lookup === b.lookup) &&
  a.moderatedRanges === b.moderatedRanges &&
  a.maskedRanges === b.maskedRanges &&
  isSameMention(a.mentionContext, b.mentionContext);

/** A line's segments, cached for when it renders again in a thread or after scrolling back. */
export function segmentsOf(source: object | undefined, inputs: SegmentInputs): readonly MessageBodySegment[] {
  const known = source && kept.get(source);
  if (known && isSame(known.inputs, inputs)) return known.segments;
  const { body, emotes, mentionContext, hasZibs, lookup, moderatedRanges, maskedRanges } = inputs;
  // The lookup is passed on only for messages with cheers, which is what lets isSame ignore it for
  // the others.
  const cheers = hasZibs ? { hasZibs, lookup } : undefined;
  const segments = segmentMessageBody(body, emotes, mentionContext, cheers, moderatedRanges, maskedRanges);
  // New inputs replace the old entry. Without a source nothing is kept, and each call segments the
  // body again.
  if (source) kept.set(source, { inputs, segments });
  return segments;
}
