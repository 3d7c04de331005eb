/** How long the chat column takes to become wide or narrow. */
export const COLUMN_TRANSITION_MS = 250;

/** The width at which the column's content is laid out: that of the end, so that no line wraps anew on the way. */
export const useColumnTrackWidth = (
  isExpanded: boolean,
  collapsedWidth: number,
  expandedWidth: number,
): number => (isExpanded ? expandedWidth : collapsedWidth);
