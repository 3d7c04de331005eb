import { memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ThemeRegion } from '#app/components';
import { useScreenReaderEnabled } from '#app/platform';
import type { TheatreChannel } from '#app/theatre-session';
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
import type { CorvaleLeaderboardPlacement } from './leaderboard-trophy';
import type { CorvaleSupportInputs } from './support';
import { useCorvaleTopBarState } from './top-bar-state';

interface CorvaleIdentityBandProps {
  /** The channel's data; null until it has loaded. */
  channel: TheatreChannel | null;
  channelLogin: string;
  isLive: boolean;
  adIsPlaying: boolean;
  controlsVisible: boolean;
  support: CorvaleSupportInputs;
  leaderboardPlacement?: CorvaleLeaderboardPlacement;
  onAvatarLoad?: () => void;
}

/** The top bar over the video. While the controls show, it gives up its buttons and fits between theirs. */
export const CorvaleIdentityBand = memo(function CorvaleIdentityBand(props: CorvaleIdentityBandProps) {
  const { channel, channelLogin, controlsVisible } = props;
  const insets = useSafeAreaInsets();
  const isCleared = useCorvaleHoldClearsScreen();
  // For a screen reader the controls never hide, and take a row of their own.
  const isPinned = !useScreenReaderEnabled() && controlsVisible;
  const { expanded, actionButtonSet } = useCorvaleTopBarState(isPinned, channelLogin);
  const hasCastButton = useHasCastDevices();
  const isNarrow = useIsNarrowStage();
  const [support, shownSet] = useSetHeldForOverlay(props.support, actionButtonSet);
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
          channel={channel}
          channelLogin={channelLogin}
          showText={expanded}
          showOnlyAvatar={isPinned && isNarrow}
          isLiveOverVideo={props.isLive}
          onAvatarLoad={props.onAvatarLoad}
        />
        {channel && (
          // Hidden, not unmounted: a follow in flight still has its result to show.
          <View style={shownSet === null && styles.hidden}>
            <CorvaleBandActions
              channel={channel}
              support={support}
              adIsPlaying={props.adIsPlaying}
              leaderboardPlacement={props.leaderboardPlacement}
              isLoadIn={shownSet === 'load-in'}
            />
          </View>
        )}
      </ThemeRegion>
    </View>
  );
});

/** Keeps the action set from changing while the follow button's menu is open, which would close the menu. */
function useSetHeldForOverlay<Set>(support: CorvaleSupportInputs, set: Set): [CorvaleSupportInputs, Set] {
  const [isOverlayOpen, setOverlayOpen] = useState(false);
  const [held, setHeld] = useState(set);
  if (!isOverlayOpen && held !== set) setHeld(set);
  const report = support.onOverlayOpenChange;
  const onOverlayOpenChange = useCallback(
    (isOpen: boolean) => {
      setOverlayOpen(isOpen);
      report?.(isOpen);
    },
    [report],
  );
  return [useMemo(() => ({ ...support, onOverlayOpenChange }), [support, onOverlayOpenChange]), held];
}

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
