/** How long the chat column takes to become wide or narrow. */
export const COLUMN_TRANSITION_MS = 250;

/**
 * The width at which the column's content is laid out: the transition's final width, so that lines don't
 * rewrap.
 */
export const useColumnTrackWidth = (
  isExpanded: boolean,
  collapsedWidth: number,
  expandedWidth: number,
): number => (isExpanded ? expandedWidth : collapsedWidth);
