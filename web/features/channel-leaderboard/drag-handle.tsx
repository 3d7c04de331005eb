import { LayoutBox } from '#web/core-ui/layout';

/** The grab bar at the bottom of the leaderboard's panel. The panel itself takes the gesture. */
export function LeaderboardDragHandle() {
  return (
    <LayoutBox
      position="absolute"
      attachBottom
      attachLeft
      fullWidth
      display="flex"
      justifyContent="center"
      style={{ pointerEvents: 'none' }}
    >
      <LayoutBox
        width="4rem"
        height="0.5rem"
        margin={{ bottom: '0.25rem' }}
        borderRadius="large"
        background="alt-2"
      />
    </LayoutBox>
  );
}
