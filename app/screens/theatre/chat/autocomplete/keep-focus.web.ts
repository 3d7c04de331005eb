/** For a view whose buttons are used while typing: a press would take the focus from the text field. */
export const KEEP_FOCUS = { onMouseDown: (event: Event) => event.preventDefault() };
