/** The bidi control characters: embeddings, overrides and isolates. */
const BIDI_CONTROLS = /[\u202a-\u202e\u2066-\u2069]/g;
// Eight marks are more than any script puts on one letter.
const STACKED_MARKS = /((?:\p{M}|\u200c|\u200d){8})(?:\p{M}|\u200c|\u200d)+/gu;

/** Shortens runs of combining marks: a line can't break inside one, so a long run overflows its row. */
export const limitStackedMarks = (text: string): string => text.replace(STACKED_MARKS, '$1');

/** A chatter's name that can neither reorder nor overflow the row around it. */
export const safeName = (name: string): string => limitStackedMarks(name.replace(BIDI_CONTROLS, ''));
