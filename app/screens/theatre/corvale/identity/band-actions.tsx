import { StyleSheet } from 'react-native';
import { commonColors, spacing, ThemeRegion, useIsLargeAccessibilityText } from '#app/components';
import type { TheatreChannel } from '#app/theatre-session';
import type { SupportButtonSpec } from '../../metadata';
import { type CorvaleLeaderboardPlacement, CorvaleLeaderboardTrophy } from './leaderboard-trophy';
import { CorvaleSupportActionRow, type CorvaleSupportInputs, resolveCorvaleSupportButtons } from './support';

/** Keeps the buttons legible on any frame. */
const CORVALE_BAND_BUTTON_FILLS = {
  backgroundButtonSecondary: commonColors.opacBlack7,
  backgroundAlt: commonColors.opacBlack7,
  backgroundButtonIconPrimary: commonColors.opacBlack7,
  backgroundButtonIconPrimaryPressed: commonColors.opacBlack7,
};

const corvaleBandButtonFills = (adIsPlaying: boolean) =>
  adIsPlaying ? undefined : CORVALE_BAND_BUTTON_FILLS;

const LOAD_IN_BUTTONS: SupportButtonSpec[] = [{ kind: 'follow', variant: 'secondary' }];

interface CorvaleBandActionsProps {
  channel: TheatreChannel;
  support: CorvaleSupportInputs;
  adIsPlaying?: boolean;
  leaderboardPlacement?: CorvaleLeaderboardPlacement;
  /** Shows only a follower's follow button, which leads to the notification settings. */
  isLoadIn?: boolean;
}

/** The band's support buttons. One component for both sets, so that the follow button survives the change. */
export function CorvaleBandActions(props: CorvaleBandActionsProps) {
  const { channel, support, adIsPlaying = false, isLoadIn = false } = props;
  const { isFollowing } = support;
  const isLargeAccessibilityText = useIsLargeAccessibilityText();
  const loadInButtons = isFollowing ? LOAD_IN_BUTTONS : [];
  const buttons = isLoadIn
    ? loadInButtons
    : resolveCorvaleSupportButtons(
        { ...support.supportButtonState, isFollowing },
        { isLargeAccessibilityText },
      );
  return (
    <ThemeRegion
      theme="overlay"
      tokenOverrides={corvaleBandButtonFills(adIsPlaying && !isLoadIn)}
      style={styles.row}
      testID={isLoadIn ? 'corvale-band-load-in-actions' : 'corvale-band-actions'}
    >
      <CorvaleSupportActionRow
        channel={channel}
        support={support}
        buttons={buttons}
        followIconGap={isLoadIn ? spacing.s0100 : undefined}
      />
      {!isLoadIn && props.leaderboardPlacement === 'metadata' && <CorvaleLeaderboardTrophy />}
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, backgroundColor: 'transparent' },
});
