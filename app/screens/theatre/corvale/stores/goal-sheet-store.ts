import { create } from 'zustand';
import { type Owned, ownership, useOwnership } from './ownership';

export interface CorvaleCreatorGoal {
  contributionType: string;
  currentContributions: number;
  targetContributions: number;
  description?: string;
}

interface GoalSheetState extends Owned {
  isOpen: boolean;
  /** Kept after `close`, so that the sheet has its content while it slides away. */
  goal: CorvaleCreatorGoal | null;
  open(goal: CorvaleCreatorGoal): void;
  close(): void;
}

const EMPTY = { isOpen: false, goal: null };

export const useCorvaleCreatorGoalSheetStore = create<GoalSheetState>((set, get) => ({
  ...EMPTY,
  open: (goal) => set({ isOpen: true, goal }),
  close() {
    if (get().isOpen) set({ isOpen: false });
  },
  ...ownership(set, get, EMPTY),
}));

export const useCorvaleCreatorGoalSheetLifetime = (): void => useOwnership(useCorvaleCreatorGoalSheetStore);
