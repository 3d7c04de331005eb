import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context';
import { hasCreativeSize, useLeftThirdSda } from '#app/ads/display';
import { useControllerState } from '#app/platform';
import { sdaState } from '#app/player';
import { type TheatreLayoutMode, useMaybeTheatreSelector } from '#app/theatre-session';
import { hasLowerThirdPushdownSlot } from '../../layout';
import { useStreamDisplayAdsEnabled } from './enabled';
import { TheatreSdaSurface } from './surface';
import { TheatreSdaUpsell } from './upsell';
import { resolveVideoInset } from './video-inset';

/** The classic stage's display ads and their insets. `hasRoom` is false while something else covers the video. */
export function useClassicDisplayAds(stageMode: TheatreLayoutMode, hasRoom: boolean) {
  const isSwitchedOn = useStreamDisplayAdsEnabled();
  const enabled = isSwitchedOn && hasRoom;
  const { left } = useSafeAreaInsets();
  const { isLeftThirdActive, leftThirdInset } = useLeftThirdSda({
    stageMode,
    streamDisplayAdsEnabled: enabled,
    safeAreaLeftInset: left,
    stageHeight: useSafeAreaFrame().height,
  });
  const pushdownSlotAvailable = hasLowerThirdPushdownSlot(stageMode);

  // Null for an ad outside the video's box: a pushdown doesn't re-render the theatre.
  const inVideoAd = useControllerState(sdaState, () => {
    const state = sdaState.getState();
    if (!enabled || isLeftThirdActive || !state.active) return null;
    const pushesDown = state.mode === 'pushdown' && pushdownSlotAvailable;
    return !pushesDown && hasCreativeSize(state.bid.width, state.bid.height) ? state : null;
  });
  const frame = useMaybeTheatreSelector((state) => inVideoAd && state.videoDisplaySize, null);

  return useMemo(() => {
    const surface = { placement: 'inVideo', pushdownSlotAvailable } as const;
    return {
      leftThirdInset,
      videoFrameStyle: inVideoAd && frame ? resolveVideoInset(inVideoAd, frame) : undefined,
      playerLeftStrip: isSwitchedOn && (
        <TheatreSdaSurface {...surface} enabled={isLeftThirdActive} leftOffset={left} />
      ),
      inVideo: isSwitchedOn && (
        <View
          style={[StyleSheet.absoluteFill, inVideoAd?.format === 'squeezeback' && styles.behindVideo]}
          pointerEvents="box-none"
        >
          <TheatreSdaSurface {...surface} enabled={inVideoAd !== null} />
        </View>
      ),
      belowPlayer: isSwitchedOn && (
        <TheatreSdaSurface {...surface} placement="belowPlayer" enabled={enabled} />
      ),
      upsell: isSwitchedOn && <TheatreSdaUpsell enabled={enabled} />,
    };
  }, [
    isSwitchedOn,
    enabled,
    isLeftThirdActive,
    leftThirdInset,
    left,
    pushdownSlotAvailable,
    inVideoAd,
    frame,
  ]);
}

const styles = StyleSheet.create({ behindVideo: { zIndex: -1 } });
