import { create } from 'zustand';
import { type DismissalLedger, EMPTY_LEDGER, isRefused, withRefusal } from '#app/platform';
import { type Owned, ownership, useOwnership } from './ownership';

export type CorvaleFtueMark = 'chatHeight' | 'switchToClassic' | 'rotate';
export type CorvaleFtueStep = 'card' | CorvaleFtueMark;

interface MarkSession {
  activeMark: CorvaleFtueMark | null;
  /** The steps dismissed on this stage. Keeps them away while their settings are still being written. */
  retired: DismissalLedger;
}

interface MarkState extends MarkSession, Owned {
  /** The chat band's height; zero until it has been measured. */
  chatBandHeight: number;
  /** Whether the stage has nothing more to introduce. Outlives the stage, so that a rotation closes no other hint. */
  isOnboarded: boolean;
  setActiveMark(mark: CorvaleFtueMark | null): void;
  retire(step: CorvaleFtueStep): void;
  setChatBandHeight(height: number): void;
}

const CLEAN_SESSION: MarkSession = { activeMark: null, retired: EMPTY_LEDGER };

/** The first-run state that the stage's pieces share. */
export const useCorvaleFtueMarkStore = create<MarkState>((set, get) => {
  function change<Key extends keyof MarkState>(key: Key, value: MarkState[Key]): void {
    if (get()[key] !== value) set({ [key]: value });
  }
  return {
    ...CLEAN_SESSION,
    ...ownership(set, get, CLEAN_SESSION),
    chatBandHeight: 0,
    isOnboarded: false,
    setActiveMark: (mark) => change('activeMark', mark),
    retire: (step) => change('retired', withRefusal(get().retired, step)),
    setChatBandHeight: (height) => change('chatBandHeight', height),
  };
});

/** Whether a mark points at the player's controls, which must then stay up. */
export const corvaleFtueMarkPinsControls = (mark: CorvaleFtueMark | null): boolean =>
  mark === 'rotate' || mark === 'switchToClassic';

export const useCorvaleFtueMarkLifetime = (): void => useOwnership(useCorvaleFtueMarkStore);
export const resetCorvaleFtueMarkSession = (): void => useCorvaleFtueMarkStore.setState(CLEAN_SESSION);

export const useCorvaleChatBandHeight = (): number =>
  useCorvaleFtueMarkStore((state) => state.chatBandHeight);
export const useCorvaleChatBandMeasured = (): boolean =>
  useCorvaleFtueMarkStore((state) => state.chatBandHeight > 0);
export const useCorvaleFtueCardRetired = (): boolean =>
  useCorvaleFtueMarkStore((state) => isRefused(state.retired, 'card'));
export const useCorvaleFtueControlsPinned = (): boolean =>
  useCorvaleFtueMarkStore((state) => corvaleFtueMarkPinsControls(state.activeMark));

/** Whether the card or a mark is still to come. True from the stage's first render, before its pieces have loaded. */
export const useCorvaleOnboardingPending = (ownsStage: boolean): boolean =>
  useCorvaleFtueMarkStore((state) => ownsStage && !state.isOnboarded);
