/** On a phone a tap on a button leaves the text field its focus. */
export const KEEP_FOCUS = {};
