export interface CollapseState {
  hidden: boolean;
  /** The scroll offset from which the next move is measured. */
  anchor: number;
}

export const INITIAL_COLLAPSE_STATE: CollapseState = { hidden: false, anchor: 0 };

/** The scroll offset up to which the chrome always shows. */
const TOP_REVEAL_ZONE = 24;
/** The shortest scroll movement that hides or shows the chrome. */
const SCROLL_DIRECTION_THRESHOLD = 8;

/** Hides the chrome on scrolling down and shows it on scrolling up. Returns the same state if nothing changes. */
export function nextCollapseState(state: CollapseState, offset: number): CollapseState {
  if (offset <= TOP_REVEAL_ZONE)
    return state.hidden || state.anchor > TOP_REVEAL_ZONE ? { hidden: false, anchor: offset } : state;
  const delta = offset - state.anchor;
  return Math.abs(delta) < SCROLL_DIRECTION_THRESHOLD ? state : { hidden: delta > 0, anchor: offset };
}
