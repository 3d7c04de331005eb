/** Empty on phones, where pressing a button doesn't blur the text field. */
export const KEEP_FOCUS = {};
