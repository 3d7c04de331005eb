import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Animated, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, useTheme } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { ClipPicture } from '../art';
import type { CurationClip } from '../data';
import { STRIP_HEIGHT, THUMBNAIL } from './geometry';
import { messages } from './messages';
import { timing } from './motion';
import type { FilmstripView } from './use-view-transition';

function usePulse(pulseID: number): Animated.Value {
  const isMotionReduced = useReduceMotion();
  const [scale] = useState(() => new Animated.Value(1));
  const seenID = useRef(pulseID);
  useEffect(() => {
    if (seenID.current === pulseID) return;
    seenID.current = pulseID;
    if (isMotionReduced) return;
    const pulse = Animated.sequence([timing(scale, 1.08, 140), timing(scale, 1, 220)]);
    pulse.start();
    return () => {
      pulse.stop();
      scale.setValue(1);
    };
  }, [pulseID, isMotionReduced, scale]);
  return scale;
}

interface ViewToggleProps {
  /** The view that a press switches to, and its clips. */
  view: FilmstripView;
  clips: readonly CurationClip[];
  recapStackPulseID: number;
  disabled: boolean;
  onPress(): void;
}

/** The other view's clips as a stack of cards, with their count. */
export function FilmstripViewToggle({ view, clips, recapStackPulseID, disabled, onPress }: ViewToggleProps) {
  const { formatMessage, formatNumber } = useIntl();
  const { colors } = useTheme();
  const scale = usePulse(recapStackPulseID);
  const isRecap = view === 'recap';
  const count = clips.length;
  const hasSheets = count > 1;
  return (
    <CoreInteractive
      accessibilityRole="button"
      accessibilityLabel={formatMessage(isRecap ? messages.showRecap : messages.showAvailable, { count })}
      disabled={disabled}
      onPress={onPress}
      style={disabled && styles.disabled}
      testID="recaps-curation-view-toggle"
    >
      <Animated.View style={[styles.stack, { transform: [{ scale }] }]}>
        {count > 2 && (
          <View style={[styles.sheet, styles.outer, { backgroundColor: colors.backgroundRecapStackOuter }]} />
        )}
        {hasSheets && (
          <View style={[styles.sheet, styles.inner, { backgroundColor: colors.backgroundRecapStackInner }]} />
        )}
        <View
          style={[styles.sheet, styles.card, { top: hasSheets ? 10 : 6, borderColor: colors.borderRegion }]}
        >
          {count > 0 && (
            <View style={[StyleSheet.absoluteFill, styles.picture]}>
              <ClipPicture url={clips.at(isRecap ? -1 : 0)?.thumbnailURL} />
            </View>
          )}
          {isRecap && (
            <View style={[StyleSheet.absoluteFill, styles.tint, { backgroundColor: colors.fillBrand }]} />
          )}
          <CoreText bold color="overlay" overMediaShadow>
            {formatNumber(count)}
          </CoreText>
        </View>
      </Animated.View>
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  stack: { width: 56, height: STRIP_HEIGHT },
  disabled: { opacity: 0.4 },
  sheet: { position: 'absolute', height: THUMBNAIL.height, borderRadius: 4 },
  outer: { top: 2, left: 10, width: 36 },
  inner: { top: 6, left: 8, width: 40 },
  card: {
    left: 6,
    width: THUMBNAIL.width,
    borderWidth: 1,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000',
  },
  picture: { opacity: 0.5 },
  tint: { opacity: 0.3 },
});
