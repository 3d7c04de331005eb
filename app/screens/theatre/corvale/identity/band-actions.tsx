import { StyleSheet } from 'react-native';
import { LeaderboardButton } from '#app/community/leaderboards';
import { commonColors, spacing, ThemeRegion } from '#app/components';
import { type TheatreChannel, useChannel } from '#app/theatre-session';
import type { SupportButtonSpec } from '../../metadata';
import type { CorvaleLeaderboardPlacement } from './leaderboard-placement';
import { CorvaleSupportActionRow, useCorvaleSupportButtons } from './support';

/** Keeps the buttons legible on any frame. */
const CORVALE_BAND_BUTTON_FILLS = {
  backgroundButtonSecondary: commonColors.opacBlack7,
  backgroundAlt: commonColors.opacBlack7,
  backgroundButtonIconPrimary: commonColors.opacBlack7,
  backgroundButtonIconPrimaryPressed: commonColors.opacBlack7,
};

const LOAD_IN_BUTTONS: SupportButtonSpec[] = [{ kind: 'follow', variant: 'secondary' }];

interface CorvaleBandActionsProps {
  channel: TheatreChannel;
  /** Whether the band lies over a video that shows an ad. */
  isOverAd?: boolean;
  leaderboardPlacement?: CorvaleLeaderboardPlacement;
  /** Shows only a follower's follow button, which leads to the notification settings. */
  isLoadIn?: boolean;
  onOverlayOpenChange?: (isOpen: boolean) => void;
}

const CorvaleLeaderboardTrophy = () => (
  <LeaderboardButton variant="primary" testID="corvale-leaderboard-trophy" />
);

/** The band's support buttons. One component for both sets, so that the follow button survives the change. */
export function CorvaleBandActions(props: CorvaleBandActionsProps) {
  const { isLoadIn = false } = props;
  const { isFollowing } = useChannel().viewer;
  const offered = useCorvaleSupportButtons();
  const loadInButtons = isFollowing ? LOAD_IN_BUTTONS : [];
  return (
    <ThemeRegion
      theme="overlay"
      tokenOverrides={props.isOverAd && !isLoadIn ? undefined : CORVALE_BAND_BUTTON_FILLS}
      style={styles.row}
      testID={isLoadIn ? 'corvale-band-load-in-actions' : 'corvale-band-actions'}
    >
      <CorvaleSupportActionRow
        channel={props.channel}
        buttons={isLoadIn ? loadInButtons : offered}
        onOverlayOpenChange={props.onOverlayOpenChange}
        followIconGap={isLoadIn ? spacing.s0100 : undefined}
      />
      {!isLoadIn && props.leaderboardPlacement === 'metadata' && <CorvaleLeaderboardTrophy />}
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, backgroundColor: 'transparent' },
});
