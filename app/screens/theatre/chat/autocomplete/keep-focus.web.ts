/** Props for a view with buttons used while typing: keeps a press from blurring the text field. */
export const KEEP_FOCUS = { onMouseDown: (event: Event) => event.preventDefault() };
