export type DisclosureKind = 'paidPromotion' | 'ccl';

/** The stage shows one disclosure tag at a time; the next waits for the exit of the last. */
export interface CorvaleDisclosureState {
  drawn: DisclosureKind | null;
  /** The tag whose exit animation is running. */
  exiting: DisclosureKind | null;
  /** Counts the exits that have started. */
  exitSerial: number;
}

export const IDLE_CORVALE_DISCLOSURES: CorvaleDisclosureState = { drawn: null, exiting: null, exitSerial: 0 };

export function planCorvaleDisclosures(
  { drawn, exiting }: CorvaleDisclosureState,
  { cclOwesDwell, animateExit }: { cclOwesDwell: boolean; animateExit: boolean },
) {
  const isInTheWay = (kind: DisclosureKind) => animateExit && (drawn === kind || exiting === kind);
  return {
    holdPaidPromotion: cclOwesDwell || isInTheWay('ccl'),
    showCcl: cclOwesDwell && !isInTheWay('paidPromotion'),
  };
}

/** Moves on to showing `kind`. Returns the same state when nothing changes. */
export function advanceCorvaleDisclosures(
  state: CorvaleDisclosureState,
  kind: DisclosureKind | null,
  animateExit: boolean,
): CorvaleDisclosureState {
  if (animateExit && state.drawn !== null && kind !== state.drawn) {
    return { drawn: kind, exiting: state.drawn, exitSerial: state.exitSerial + 1 };
  }
  const exiting = animateExit ? state.exiting : null;
  return kind === state.drawn && exiting === state.exiting ? state : { ...state, drawn: kind, exiting };
}

/** Ends the exit with this serial. A newer exit keeps running. */
export const finishCorvaleDisclosureExit = (
  state: CorvaleDisclosureState,
  serial: number,
): CorvaleDisclosureState =>
  state.exiting !== null && serial === state.exitSerial ? { ...state, exiting: null } : state;
