/*
 * Assembles what is drawn over a playing ad and connects it to the hooks that decide what shows.
 * From back to front lie the tap layer, the dimming scrim, the frame with the controls, link and
 * bottom row, and the double-tap shield. A touch that no control takes reaches the tap layer and
 * toggles the controls, and one shared opacity fades them together with the scrim. The countdown,
 * the info chip and the ad's link don't depend on the controls being shown.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { commonColors, DoubleTapShield, spacing, useCollapsableChurnyWrapper } from '#app/components';
import { type AdSkanController, adKey, adSkan as appAdSkan } from '#app/player';
import { useCrashLabeledRef } from '#app/telemetry';
import { fireAdBeacons } from '../../requests';
import { DsaChip } from '../../transparency';
import { AppAdCompanion, useAdSkanCompanion } from '../companion';
import {
  CONTROLS_TOP_ROW_HEIGHT,
  type CornerOptions,
  controlsEdgeInsets,
  controlsRowPadding,
  TheatreAdLearnMoreCta,
} from '../controls';
import { signalAdUserInteractionClick } from '../tracking';
import { AdRowControls, AdTopControls } from './ad-controls';
import { AdCountdown, AdProgress } from './countdown';
import { messages } from './messages';
import { AdTapLayer } from './tap-layer';
import { type AdClickOptions, useAdClicks } from './use-ad-clicks';
import { useAdControlsVisibility } from './use-controls-visibility';
import { useAdUnmutePrompt } from './use-unmute-prompt';

const SCRIM_OPACITY = 0.7;
/** On a narrower phone, the countdown and the buttons leave no room for the info chip's text. */
const ROOMY_WIDTH = 360;

/**
 * The overlay never changes `muted` or `paused` itself. It reports a press through the callbacks
 * and draws the new state once the parent passes it back.
 */
export interface TheatreAdOverlayProps extends AdClickOptions, CornerOptions {
  muted: boolean;
  paused: boolean;
  onMuteToggle(): void;
  onMinimize(): void;
  onRotate(): void;
  onDoubleTap?: () => void;
  /** Renders the play and pause button. Its press must call `onInteraction`, which keeps the controls up. */
  renderPlayControl?(onInteraction: () => void): ReactNode;
  /** Margins that keep the controls clear of what the stage lays over the video. */
  frameStyle?: ViewStyle;
  /**
   * Falls back to the app's shared controller.
   */
  adSkan?: AdSkanController;
}

/** Takes the place of the player's controls while an in-stream ad plays. Fills its parent. */
export function TheatreAdOverlay(props: TheatreAdOverlayProps) {
  const { ad, muted, paused, isLandscape, isLandscapeColumnChat, adSkan = appAdSkan } = props;
  const { formatMessage } = useIntl();
  const { width } = useWindowDimensions();
  const { ref } = useCrashLabeledRef('theatre.ad_overlay');
  const collapsable = useCollapsableChurnyWrapper();
  // Holds just the two layout flags, because it is spread into components that should get no other
  // overlay props.
  const corner = { isLandscape, isLandscapeColumnChat };
  // Insets belong to physical sides. The bottom row therefore applies them as left and right
  // margins, which don't swap in a right-to-left layout, while its padding uses start and end.
  const edges = controlsEdgeInsets(useSafeAreaInsets(), corner);

  // `controlsShown` changes at once with a tap, and the tap layer's label follows it.
  // `controlsMounted` stays true until the fade-out has ended, and the buttons follow that one;
  // otherwise they would vanish without fading.
  const {
    controls,
    controlsShown,
    controlsMounted,
    controlsOpacity,
    handleSurfaceTap,
    handleControlInteraction,
  } = useAdControlsVisibility(true);
  const fade = useAnimatedStyle(() => ({ opacity: controlsOpacity.get() }));
  // The scrim is black, so its opacity is scaled to keep the video visible: 0.7 with the controls
  // fully up, 0.5 * 0.7 = 0.35 halfway through a fade.
  const scrim = useAnimatedStyle(() => ({ opacity: controlsOpacity.get() * SCRIM_OPACITY }));
  // With `audioBlocked` false, only an overlay that mounted muted can prompt. The prompt also
  // needs `controlsShown`, so it goes as soon as the controls start to hide, ahead of the fading
  // buttons.
  const { showUnmuteTooltip, handleMutePress } = useAdUnmutePrompt({
    muted,
    audioBlocked: false,
    showInitialMutedOnVolumeButton: true,
    controlsShown,
    // Restarts the timeout before passing the toggle on. Otherwise a press at 4.9 seconds would be
    // followed by the controls hiding a tenth of a second later.
    onMuteToggle() {
      handleControlInteraction();
      props.onMuteToggle();
    },
  });

  function handleRotate(): void {
    handleControlInteraction();
    props.onRotate();
  }

  const { emitVideoAdClick, handleCtaPress, handleDsaPress } = useAdClicks(props);
  // A defined `appAdMetadata` makes the ad an app install, even if its fields are empty. Sharing
  // `emitVideoAdClick` gives companion clicks the same event as Learn more clicks.
  const { showCompanion, handleInstallClick } = useAdSkanCompanion({
    ad,
    adIdentity: adKey(ad),
    isAppInstall: ad.appAdMetadata !== undefined,
    adSkan,
    fireBeacons: fireAdBeacons,
    emitVideoAdClick,
    signalAdUserInteractionClick,
  });

  // Full-size containers use `box-none`, so touches between the controls still reach the tap
  // layer. The countdown and the bar are keyed by ad: the next ad mounts new ones, and its bar
  // doesn't start from the previous one's animated position. The bar is mounted only for a length
  // above 0, since it divides by it. The companion and Learn more exclude each other, so an ad
  // shows one of these links at a time.
  return (
    <View
      ref={ref}
      collapsable={collapsable}
      style={StyleSheet.absoluteFill}
      pointerEvents="box-none"
      testID="theatre-ad-overlay"
    >
      <AdTapLayer
        accessibilityLabel={formatMessage(controlsShown ? messages.hideControls : messages.showControls)}
        onToggle={handleSurfaceTap}
        onDoubleTap={props.onDoubleTap}
      />
      <Animated.View style={[styles.scrim, scrim]} pointerEvents="none" />
      <View
        ref={controls}
        collapsable={collapsable}
        style={[styles.frame, props.frameStyle]}
        pointerEvents="box-none"
      >
        {controlsMounted && (
          <Animated.View style={[StyleSheet.absoluteFill, fade]} pointerEvents="box-none">
            <AdTopControls
              {...corner}
              onMinimize={props.onMinimize}
              playControl={props.renderPlayControl?.(handleControlInteraction)}
            />
          </Animated.View>
        )}
        {showCompanion && ad.appAdMetadata && (
          <View style={styles.companion} pointerEvents="box-none">
            <AppAdCompanion
              app={ad.appAdMetadata}
              variant={isLandscape ? 'floating' : 'pinned'}
              onPress={handleInstallClick}
            />
          </View>
        )}
        {!showCompanion && Boolean(ad.clickThroughUrl) && (
          <TheatreAdLearnMoreCta
            {...corner}
            label={formatMessage(messages.learnMore)}
            onPress={handleCtaPress}
          />
        )}
        <View
          style={[
            styles.row,
            { marginLeft: edges.left, marginRight: edges.right, marginBottom: edges.bottom },
          ]}
          pointerEvents="box-none"
        >
          <AdCountdown key={adKey(ad)} ad={ad} paused={paused} />
          <DsaChip onPress={handleDsaPress} compact={width < ROOMY_WIDTH} testID="theatre-ad-dsa-chip" />
          {controlsMounted && (
            <Animated.View style={[styles.rowEnd, fade]}>
              <AdRowControls
                muted={muted}
                showUnmuteTooltip={showUnmuteTooltip}
                onMutePress={handleMutePress}
                onRotate={handleRotate}
              />
            </Animated.View>
          )}
        </View>
        {(ad.remainingSeconds ?? 0) > 0 && <AdProgress key={adKey(ad)} ad={ad} paused={paused} />}
      </View>
      {/* The ad's link comes by itself, to where the player's settings were. */}
      <DoubleTapShield isOpenedByTap />
    </View>
  );
}

/**
 * `minHeight` keeps the row from shrinking to the pill and the chip while the buttons are
 * unmounted. The automatic start margin of `rowEnd` pushes the buttons to the row's end.
 */
const styles = StyleSheet.create({
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black },
  frame: { flex: 1, justifyContent: 'flex-end' },
  companion: { alignItems: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: CONTROLS_TOP_ROW_HEIGHT,
    paddingStart: spacing.s0100,
    paddingEnd: controlsRowPadding(),
  },
  rowEnd: { marginStart: 'auto' },
});
