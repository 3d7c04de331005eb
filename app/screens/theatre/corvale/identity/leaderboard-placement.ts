/** "metadata" is the button in the top bar, "underPlayer" the strip below the video. */
export type CorvaleLeaderboardPlacement = 'metadata' | 'underPlayer';

export const resolveCorvaleLeaderboardPlacement = (stage: {
  isSplitViewUi: boolean;
}): CorvaleLeaderboardPlacement => (stage.isSplitViewUi ? 'underPlayer' : 'metadata');
