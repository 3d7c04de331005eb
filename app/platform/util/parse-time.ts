/** Epoch milliseconds of an ISO-8601 text; 0 when it is missing or unparsable. */
export const parseTimeOrZero = (text: string | null | undefined): number => Date.parse(text ?? '') || 0;
