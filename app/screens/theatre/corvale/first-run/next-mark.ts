import { type DismissalLedger, isRefused } from '#app/platform';
import type { CorvaleFtueMark } from '../stores';

export interface CorvaleFtueLayout {
  chromeActive: boolean;
  stageHeight: number;
  adIsPlaying: boolean;
  videoSizeKnown: boolean;
  splitView: boolean;
}

/** Whether the stage's layout allows a new mark. */
export const corvaleFtueLayoutEligible = (layout: CorvaleFtueLayout): boolean =>
  layout.chromeActive &&
  layout.stageHeight > 0 &&
  !layout.adIsPlaying &&
  layout.videoSizeKnown &&
  !layout.splitView;

export interface NextMarkInput extends Record<`${CorvaleFtueMark}${'Anchored' | 'Seen'}`, boolean> {
  cardSeen: boolean;
  showing: CorvaleFtueMark | null;
  layoutEligible: boolean;
  controlsRevealed: boolean;
  retired: DismissalLedger;
}

const ORDER: readonly CorvaleFtueMark[] = ['chatHeight', 'switchToClassic', 'rotate'];

/** The mark to show. One that is showing outlives its own seen flag, and a layout that is no longer eligible. */
export function nextCorvaleFtueMark(input: NextMarkInput): CorvaleFtueMark | null {
  const { showing, controlsRevealed } = input;
  if (!input.cardSeen) return null;
  const isDue = {
    chatHeight: true,
    switchToClassic: controlsRevealed,
    rotate: controlsRevealed && input.switchToClassicSeen,
  };
  const isCandidate = (mark: CorvaleFtueMark) =>
    isDue[mark] &&
    input[`${mark}Anchored`] &&
    !isRefused(input.retired, mark) &&
    (mark === showing || (input.layoutEligible && !input[`${mark}Seen`]));
  return showing && isCandidate(showing) ? showing : (ORDER.find(isCandidate) ?? null);
}
