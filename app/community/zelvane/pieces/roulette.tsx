import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useTheme } from '#app/components';
import type { ZelvaneEmote } from '../../kernel';
import { emoteImageUrl } from '../art';
import { EASE, mirrored, useRunProgress } from '../motion';
import { useZelvaneBandContentHeightPx } from './band';
import { Picture } from './picture';

export const ROULETTE_ICON_SIZE = 24;
export const ROULETTE_EMOTE_SIZE = 30;
export const ROULETTE_ASSET_GAP = 10;
export const ROULETTE_MIN_EMOTES = 2;
export const ROULETTE_MAX_EMOTES = 5;
export const ROULETTE_WRAP_STYLE: ViewStyle = {
  width: '100%',
  alignItems: 'center',
  justifyContent: 'center',
};

const STEP_PX = ROULETTE_EMOTE_SIZE + ROULETTE_ASSET_GAP;
/** The time that the cursor spends on one emote: it waits there for the first half, and moves on in the second. */
const STEP_MS = 1000;
const POP_MS = 700;
const OFFSETS: Record<number, number> = { 3: -28, 4: -35 };

/** The cursor's stops, in px from the centre. */
export function cursorPositions(count: number, hideIcon = false): number[] {
  const iconShift = hideIcon ? (ROULETTE_ICON_SIZE + ROULETTE_ASSET_GAP) / 2 : 0;
  const first = (OFFSETS[count] ?? -30) * Math.ceil(count / 2) + 30 - iconShift;
  return Array.from({ length: count }, (_, index) => first + STEP_PX * index);
}

interface CursorProps {
  emoteCount: number;
  hideIcon?: boolean;
  animationKey: string;
  testID?: string;
}

function RunningCursor({ emoteCount, hideIcon = false, animationKey, testID }: CursorProps) {
  const color = useTheme().colors.textBase;
  const progress = useRunProgress({ durationMs: emoteCount * STEP_MS }, `${animationKey}:${hideIcon}`);
  const first = mirrored(cursorPositions(emoteCount, hideIcon)[0] ?? 0);
  const stride = mirrored(STEP_PX);
  const style = useAnimatedStyle(() => {
    const steps = progress.get() * emoteCount;
    const stop = Math.min(Math.floor(steps), emoteCount - 1);
    const departure = EASE(Math.max(0, 2 * (steps - stop) - 1));
    const isLast = stop === emoteCount - 1;
    return {
      opacity: isLast ? 1 - departure : 1,
      transform: [{ translateX: first + stride * (isLast ? stop : stop + departure) }],
    };
  });
  return (
    <View style={styles.track}>
      <Animated.View style={[styles.cursor, style]} testID={testID}>
        <View style={[styles.triangle, { borderTopWidth: 6, borderTopColor: color }]} />
        <View style={[styles.triangle, { borderBottomWidth: 6, borderBottomColor: color }]} />
      </Animated.View>
    </View>
  );
}

export const ZelvaneRouletteCursor = (props: CursorProps) =>
  props.emoteCount >= ROULETTE_MIN_EMOTES && <RunningCursor {...props} />;

interface PopProps {
  index: number;
  enabled: boolean;
  animationKey: string;
  children?: ReactNode;
}

/** Swells its content as the cursor arrives. */
export function ZelvaneRoulettePop({ index, enabled, animationKey, children }: PopProps) {
  const progress = useRunProgress(
    { durationMs: enabled ? POP_MS : 0, delayMs: index * STEP_MS },
    animationKey,
  );
  const style = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(progress.get(), [0, 0.5, 1], [1, 1.35, 1]) }],
  }));
  return <Animated.View style={style}>{children}</Animated.View>;
}

interface RouletteProps {
  emotes: readonly ZelvaneEmote[];
  animationKey: string;
  testID?: string;
}

/** Runs a cursor along up to five emotes, one a second. */
export function ZelvaneMythicRoulette({ emotes, animationKey, testID }: RouletteProps) {
  const height = useZelvaneBandContentHeightPx();
  const shown = emotes.slice(0, ROULETTE_MAX_EMOTES);
  if (shown.length === 0) return null;
  const pops = shown.length >= ROULETTE_MIN_EMOTES;
  return (
    <View style={[ROULETTE_WRAP_STYLE, { height }]} testID={testID}>
      <ZelvaneRouletteCursor
        emoteCount={shown.length}
        hideIcon
        animationKey={animationKey}
        testID="highlight-zelvane-cta-roulette-cursor"
      />
      <View style={styles.row}>
        {shown.map(({ id, token }, index) => (
          <ZelvaneRoulettePop key={id} index={index} enabled={pops} animationKey={animationKey}>
            <Picture uri={emoteImageUrl(id)} size={ROULETTE_EMOTE_SIZE} alt={token} />
          </ZelvaneRoulettePop>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: ROULETTE_ASSET_GAP },
  track: { ...StyleSheet.absoluteFill, zIndex: 1, alignItems: 'center', pointerEvents: 'none' },
  cursor: { flex: 1, justifyContent: 'space-between', paddingVertical: 5 },
  triangle: {
    borderLeftWidth: 6,
    borderRightWidth: 6,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
});
