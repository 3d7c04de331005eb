/*
 * Draws one throw of confetti as small views that fly out from the prize's body and fade. The
 * pieces are built once at mount, and one progress value drives them all. Two derived values turn
 * it into a position along the flight and a shared opacity, and each piece maps these to its own
 * path and turn.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type DerivedValue,
  Easing,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import { QUAD_EASE_OUT, useRunProgress } from '../../zelvane/motion';
import {
  buildTrovikConfettiField,
  CONFETTI_STYLES,
  type TrovikConfettiPiece,
  type TrovikConfettiSpec,
  type TrovikConfettiStyle,
} from './confetti-field';
import { ART_BODY_CENTRE_OFFSET_PX, ART_BODY_CONFETTI_ORIGIN_Y_PX } from './geometry';

const fireworkRise = Easing.bezierFn(0.12, 0.8, 0.3, 1);
/** The indexes of a piece's origin, middle point and end point. */
const LEGS = [0, 1, 2];

/** One throw of confetti from the prize. It plays once with its first props, so key it by what caused it. */
export function TrovikConfetti({ style, ...spec }: TrovikConfettiSpec & { style: TrovikConfettiStyle }) {
  const [{ pieces, durationMs }] = useState(() => buildTrovikConfettiField(spec, style));
  // Follows the current style, while the pieces stay those of the first render, so a new style
  // under the same key would mix the two.
  const { keyframes, middleAt, middleTurn } = CONFETTI_STYLES[style];
  const isFirework = style === 'firework';
  const progress = useRunProgress({ durationMs });
  // The curves are evaluated once a frame for the whole field, not for each piece.
  const travel = useDerivedValue(() => {
    // Runs from 0 to 1 up to the middle point and from 1 to 2 after it. A burst, with its middle
    // at 0.18, stands at 1.5 when progress is 0.59.
    const leg = interpolate(progress.get(), [0, middleAt, 1], LEGS);
    if (!isFirework) return leg;
    return leg <= 1 ? fireworkRise(leg) : 1 + QUAD_EASE_OUT(leg - 1);
  });
  const opacity = useDerivedValue(() =>
    interpolate(progress.get(), keyframes, [0, 1, isFirework ? 0.9 : 1, 0]),
  );
  // Must stay below the hooks, which have to run on every render. A hit on a HEALTHY prize has a
  // count of 0 and ends here.
  if (pieces.length === 0) return null;
  return (
    <View style={styles.origin} testID={`highlight-trovik-confetti-${style}`}>
      {pieces.map((piece, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a field never changes
        <Piece key={index} piece={piece} travel={travel} opacity={opacity} middleTurn={middleTurn} />
      ))}
    </View>
  );
}

interface PieceProps {
  piece: TrovikConfettiPiece;
  travel: DerivedValue<number>;
  opacity: DerivedValue<number>;
  middleTurn: number;
}

const Piece = memo(function Piece({ piece, travel, opacity, middleTurn }: PieceProps) {
  // With a middleTurn of 0.3, a piece that turns 400 degrees has turned 120 at its middle point.
  const flight = useAnimatedStyle(() => ({
    opacity: piece.opacity * opacity.get(),
    transform: [
      { translateX: interpolate(travel.get(), LEGS, piece.x) },
      { translateY: interpolate(travel.get(), LEGS, piece.y) },
      { rotate: `${piece.turnDeg * interpolate(travel.get(), LEGS, [0, middleTurn, 1])}deg` },
    ],
  }));
  const paper = { width: piece.sizePx, height: piece.sizePx * 0.6, backgroundColor: piece.color };
  return <Animated.View style={[styles.piece, paper, flight]} />;
});

const styles = StyleSheet.create({
  origin: {
    position: 'absolute',
    top: ART_BODY_CONFETTI_ORIGIN_Y_PX,
    start: '50%',
    marginStart: ART_BODY_CENTRE_OFFSET_PX,
  },
  piece: { position: 'absolute', borderRadius: 1 },
});
