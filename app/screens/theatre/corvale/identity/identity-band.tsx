import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DoubleTapShield, ThemeRegion } from '#app/components';
import { useScreenReaderEnabled } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { useChannel, useChannelRecord } from '#app/theatre-session';
import { useHasCastDevices } from '../../cast';
import {
  CORVALE_BAR_HEIGHT,
  CORVALE_CAST_BUTTON_WIDTH,
  CORVALE_H_INSET,
  CORVALE_LEADING_CONTROL_INSET,
  CORVALE_ROW_GAP,
  CORVALE_TOP_OFFSET,
  CORVALE_TRAILING_CONTROL_INSET,
} from '../../dvr';
import { useIsNarrowStage } from '../../layout';
import { CorvaleBandActions } from './band-actions';
import { BandScrim } from './band-scrim';
import { CorvaleChannelMetadata } from './channel-metadata';
import { CORVALE_HOLD_CLEARED, useCorvaleHoldClearsScreen } from './hold-clears-screen';
import type { CorvaleLeaderboardPlacement } from './leaderboard-placement';
import { useCorvaleTopBarState } from './top-bar-state';

interface CorvaleIdentityBandProps {
  controlsVisible: boolean;
  leaderboardPlacement?: CorvaleLeaderboardPlacement;
}

/** The top bar over the video. While the controls show, it gives up its buttons and fits between theirs. */
export const CorvaleIdentityBand = memo(function CorvaleIdentityBand(props: CorvaleIdentityBandProps) {
  const { controlsVisible, leaderboardPlacement } = props;
  const { login, isLive } = useChannel();
  const channel = useChannelRecord();
  const adIsPlaying = useIsAdPlaying();
  const insets = useSafeAreaInsets();
  const isCleared = useCorvaleHoldClearsScreen();
  // For a screen reader the controls never hide, and take a row of their own.
  const isPinned = !useScreenReaderEnabled() && controlsVisible;
  const { expanded, actionButtonSet } = useCorvaleTopBarState(isPinned, login);
  const hasCastButton = useHasCastDevices();
  const isNarrow = useIsNarrowStage();
  // A change of the set would close the follow button's open menu.
  const [isOverlayOpen, setOverlayOpen] = useState(false);
  const [shownSet, setShownSet] = useState(actionButtonSet);
  if (!isOverlayOpen && shownSet !== actionButtonSet) setShownSet(actionButtonSet);
  const margins = {
    marginTop: insets.top + CORVALE_TOP_OFFSET,
    marginLeft: insets.left,
    marginRight: insets.right,
  };
  return (
    <View
      style={[styles.band, isCleared && CORVALE_HOLD_CLEARED]}
      pointerEvents={isCleared ? 'none' : 'box-none'}
      testID="corvale-identity-band"
    >
      <BandScrim />
      <ThemeRegion
        theme="overlay"
        style={[
          styles.row,
          margins,
          isPinned && styles.betweenControls,
          isPinned && hasCastButton && styles.besideCastButton,
        ]}
        pointerEvents="box-none"
        testID="corvale-top-bar"
      >
        <CorvaleChannelMetadata
          showText={expanded}
          showOnlyAvatar={isPinned && isNarrow}
          isLiveOverVideo={isLive}
        />
        {channel && (
          // Hidden, not unmounted: a follow in flight still has its result to show.
          <View style={shownSet === null && styles.hidden}>
            <CorvaleBandActions
              channel={channel}
              isOverAd={adIsPlaying}
              leaderboardPlacement={leaderboardPlacement}
              isLoadIn={shownSet === 'load-in'}
              onOverlayOpenChange={setOverlayOpen}
            />
            {/* The band's buttons take the place of the player's controls, which hide by themselves, and then of each other. */}
            <DoubleTapShield content={shownSet} />
          </View>
        )}
      </ThemeRegion>
    </View>
  );
});

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, right: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: CORVALE_ROW_GAP,
    minHeight: CORVALE_BAR_HEIGHT,
    paddingStart: CORVALE_H_INSET,
    paddingEnd: CORVALE_H_INSET,
    backgroundColor: 'transparent',
  },
  betweenControls: {
    paddingStart: CORVALE_LEADING_CONTROL_INSET + CORVALE_ROW_GAP,
    paddingEnd: CORVALE_TRAILING_CONTROL_INSET + CORVALE_H_INSET,
  },
  besideCastButton: {
    paddingEnd: CORVALE_TRAILING_CONTROL_INSET + CORVALE_CAST_BUTTON_WIDTH + CORVALE_H_INSET,
  },
  hidden: { display: 'none' },
});
