export const RLM = '\u200f';
export const LRM = '\u200e';
/** Bidi isolates: wrap a name in them so that its direction can't reorder the sentence. */
export const FSI = '\u2068';
export const PDI = '\u2069';
/** Starts a bidi isolate, like `FSI`, for text that always runs left to right. */
export const LRI = '\u2066';

const RIGHT_TO_LEFT_LETTER = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

const RIGHT_TO_LEFT_LANGUAGE = /^(ar|fa|he|ur)\b/;

/** The direction in which a language is written, by its tag. */
export const directionOf = (tag: string): 'ltr' | 'rtl' => (RIGHT_TO_LEFT_LANGUAGE.test(tag) ? 'rtl' : 'ltr');

/**
 * Isolates the texts that a message is filled with, so that none can reorder the sentence. A sentence that runs left to
 * right only needs it for right-to-left names, so most texts stay free of marks.
 */
export function isolateValues<Value>(
  message: string,
  values: Record<string, Value> | undefined,
  direction: 'ltr' | 'rtl',
): Record<string, Value | string> | undefined {
  let isolated: Record<string, Value | string> | undefined;
  for (const name in values) {
    const value = values[name];
    if (typeof value !== 'string' || value === '') continue;
    if (direction === 'ltr') {
      if (!RIGHT_TO_LEFT_LETTER.test(value)) continue;
      // The message only chooses by such a value, as in "{period, select, …}".
    } else if (message.includes(`{${name},`)) continue;
    isolated ??= { ...values };
    isolated[name] = FSI + value + PDI;
  }
  return isolated ?? values;
}

/** A formatted text without its invisible marks, for where it is more than shown: a text field, the clipboard, a request. */
export const withoutBidiMarks = (text: string): string => text.replace(/[\u200e\u200f\u2066-\u2069]/g, '');
