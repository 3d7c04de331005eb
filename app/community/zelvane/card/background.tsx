import { memo } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { isRightToLeft } from '#app/platform';
import { SHARED_SPRITE_SIZE, SharedSprite, Sparkle, ZELVANE_SPARKLE_ASPECT_RATIO } from '../art';
import { ZelvaneFillPaint } from '../paint';
import {
  progressFillOpacity,
  SHARED_ZELVANE_TITLE_FILL,
  type ZelvaneVariant,
  type ZelvaneVariantColors,
} from '../variants';
import { type BackgroundMode, useProgressScale } from './progress-scale';

const SUPPORTS_BLENDING = Platform.OS === 'android' && Platform.Version >= 29;
const SPARKLING: readonly ZelvaneVariant['theme'][] = ['golden_pelko', 'mythic', 'all_time_high'];

interface BackgroundProps {
  variant: ZelvaneVariant;
  colors: ZelvaneVariantColors;
  mode: BackgroundMode;
  /** The level's progress, from 0 to 1. */
  fraction: number;
  level: number;
}

/** The banner's background. Memoized, because the banner renders every second. */
export const ZelvaneBackground = memo(function ZelvaneBackground(props: BackgroundProps) {
  const { variant, colors, mode, fraction, level } = props;
  const scale = useProgressScale(mode, fraction, level);
  const growth = useAnimatedStyle(() => ({ transform: [{ scaleX: scale.get() }] }));
  const transformOrigin = (variant.direction === 'RTL') === isRightToLeft() ? 'left' : 'right';
  const opacity = progressFillOpacity(variant);
  return (
    <View style={styles.frame} aria-hidden testID="highlight-zelvane-background">
      <ZelvaneFillPaint fill={colors.base} />
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          { transformOrigin, opacity: mode === 'progress' ? opacity : 0 },
          growth,
        ]}
        testID="highlight-zelvane-fill"
      >
        <ZelvaneFillPaint fill={fraction >= 1 ? colors.progressFilled : colors.progress} />
      </Animated.View>
      {mode === 'filled' && (
        <View style={[StyleSheet.absoluteFill, { opacity }]}>
          <ZelvaneFillPaint fill={colors.progressFilled} />
        </View>
      )}
      {variant.sharedStyling && (
        <View style={[styles.sprite, styles.faint]}>
          <SharedSprite />
        </View>
      )}
      {SPARKLING.includes(variant.theme) && (
        <View style={[styles.sparkle, SUPPORTS_BLENDING ? styles.screened : styles.faint]}>
          <Sparkle />
        </View>
      )}
      <View style={styles.accent}>
        <ZelvaneFillPaint fill={variant.sharedStyling ? SHARED_ZELVANE_TITLE_FILL : colors.progress} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, overflow: 'hidden', isolation: 'isolate', pointerEvents: 'none' },
  sprite: { position: 'absolute', start: -142, top: '50%', marginTop: -118, ...SHARED_SPRITE_SIZE },
  sparkle: {
    position: 'absolute',
    start: 0,
    height: '100%',
    maxWidth: '100%',
    aspectRatio: ZELVANE_SPARKLE_ASPECT_RATIO,
  },
  screened: { mixBlendMode: 'screen' },
  faint: { opacity: 0.5 },
  accent: { position: 'absolute', start: 0, top: 0, bottom: 0, width: 5 },
});
